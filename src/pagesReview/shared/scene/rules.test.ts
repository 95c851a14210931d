/*
 * Checks `sceneLack` and `putVideos` by doing what each refusal asks. `refusals` takes the first
 * lack, adds one file to its paper and checks again, until nothing is missing or the lack names no
 * paper. The number that ends an expected line is therefore how many files were added before that
 * text stopped coming. The walk changes the draft it is given, so each case has a draft of its
 * own.
 */
import { expect, test } from 'vitest'
import { newDraft, type Draft } from '../draft'
import { paper } from '../files'
import type { Kind } from '../kinds'
import { putVideos, sceneLack } from './rules'

const files = (count: number) => Array.from({ length: count }, (_, id) => ({ id, filePath: `${id}.jpg` }))
/**
 * The name is left empty because a slot is found by table and node alone; a file put here counts
 * for the screen's own paper in that place.
 */
function fill(draft: Draft, place: string, count: number) {
  const [table, node] = place.split('/')
  draft.files.put(paper('', table!, node!), files(count))
}
/**
 * `more` replaces `record` as a whole, so a case that passes one has to repeat the `id` and
 * `annexType`.
 */
const review = (kind: Kind, more?: Partial<Draft>) =>
  newDraft({ kind, mode: 'upload', record: { id: 1, annexType: '1' }, ...more })
const builder = (projectType?: number) =>
  review('vip', { record: { id: 1, annexType: 1, projectType }, realName: { companyType: '工程建筑类企业' } })

/** Adds one file after another where the check leads, and gives each refusal with its place and how often it came. */
function refusals(draft: Draft) {
  const met = new Map<string, number>()
  for (let lack = sceneLack(draft); lack; lack = sceneLack(draft)) {
    // No file can mend a lack without a paper, so its bare text ends the list.
    if (!lack.paper) return [...[...met].map((each) => each.join(' ')), lack.text]
    const told = `${lack.paper.tabletdID}/${lack.paper.nodeID} ${lack.text}`
    met.set(told, (met.get(told) ?? 0) + 1)
    draft.files.put(lack.paper, files(draft.files.count(lack.paper) + 1))
  }
  return [...met].map((each) => each.join(' '))
}

const vipOffice = [
  '1/0 办公楼外观照片不少于2张! 2',
  '1/1 内部办公环境照片不少于2张! 2',
  '1/2 办公人员/食堂就餐人员照片不少于2张! 2',
]
const vipLetterhead = '3/0 公司抬头照片照片不少于1张! 1'

test.for<[string, Draft, string[]]>([
  ['a construction company', builder(), [...vipOffice, vipLetterhead, '请选择工程项目资料']],
  ['a general contractor', builder(1), [...vipOffice, vipLetterhead, '情况说明不能为空.']],
  [
    'a supplier',
    review('supplier'),
    [
      '3/1 请上传公司抬头照片! 1',
      '3/1 请上传不少于2张公司抬头照片! 1',
      '2/1 请上传不少于2张办公楼外观照片! 2',
      '2/2 请上传不少于2张内部办公环境照片! 2',
      '2/3 请上传不少于2张办公人员/食堂就餐人员照片! 2',
      '情况说明不能为空',
    ],
  ],
  [
    'a supplier on the simplified path, even by video',
    review('supplier', { simplified: true, record: { id: 1, annexType: 2 } }),
    ['3/1 请上传公司抬头照片! 1'],
  ],
  [
    'a carrier',
    review('carrier', { line: { remark: '属实' } }),
    [
      '11/0 办公楼外观照片不少于2张! 2',
      '7/0 内部办公环境照片不少于2张! 2',
      '8/0 办公人员照片不少于2张! 2',
      '3/0 车辆考察照片照片至少上传5张! 5',
    ],
  ],
])('the photos of %s', ([, draft, expected]) => expect(refusals(draft)).toEqual(expected))

test('a warehouse needs one, two or five photos of a subject', () => {
  const told = refusals(review('warehouse'))
  // Twelve papers and then the missing statement, which comes without a count.
  expect(told).toHaveLength(13)
  expect(told.slice(0, 2)).toEqual(['1/0 请上传公司抬头照片照片! 1', '2/0 请上传不少于2张办公楼外观照片! 2'])
  expect(told.slice(8, 10)).toEqual(['4/0 请上传加工产线照片! 1', '5/0 请上传不少于5张不同的存货堆放! 5'])
})

test('a subcontractor needs a letter of the guarantee that is chosen, then its project documents', () => {
  const draft = builder(2)
  const letter = paper('担保函', 43, 1)
  // The file in 7/1 lies in a letter table, but that letter isn't among the papers passed in, so
  // it must not count as the guarantee.
  for (const place of ['1/0', '1/1', '1/2', '3/0', '7/1']) fill(draft, place, 2)
  expect(sceneLack(draft, [letter])).toMatchObject({ text: '请上传实控人或项目负责担保 担保函!', paper: letter })
  fill(draft, '43/1', 1)
  expect(sceneLack(draft, [letter])?.text).toBe('在建工程合同原件照片不少于1张!')
})

test.for<[Kind, Parameters<typeof putVideos>[1], number, string[]]>([
  ['vip', { files610: null }, 1, ['62/0 请上传视频! 1']],
  ['vip', { files610: files(1) }, 2, ['63/0 请上传办生产环境视频! 1']],
  ['vip', { files610: files(1), files620: files(1) }, 1, []],
  ['supplier', { files610: files(1) }, 1, []],
  ['supplier', { files631: files(1) }, 2, ['61/1 请上传办公环境及工作人员视频! 1']],
  ['carrier', { files9: files(1) }, 2, ['10/0 请上传在用车辆、停车现场视频! 1']],
  ['plant', { files610: files(1) }, 2, ['63/0 请上传加工产线视频! 1']],
])('the stored videos of a %s choose the method (%#)', ([kind, detail, method, expected]) => {
  // Type 2 leads the check to the videos, and the remark keeps the statement from ending each
  // list.
  const draft = review(kind, { record: { id: 1, annexType: 2 }, line: { remark: '属实' } })
  putVideos(draft, detail)
  expect(draft.selectMethod).toBe(method)
  expect(refusals(draft)).toEqual(expected)
})
