// The evidence that each kind of review takes on site. The same numbers mean different things in different kinds.

import type { ReviewDetail } from '@/api/reviews/records'
import { settings } from '@/settings'
import { paper, type Paper } from '../files'
import { notes } from './notes'

/**
 * One photo slot together with its rule. The same object finds the stored files and sets how many
 * are needed.
 */
export interface Photos extends Paper {
  /** The fewest that pass; without it they aren't counted. */
  least?: number
}
/**
 * The order of groups, and of photos within them, is also the order of the check: the first slot
 * that is short is the one the user is told about.
 */
export interface Group {
  title: string
  note: string
  photos: Photos[]
}
export interface Video extends Paper {
  /** Its stored files come with the detail, under this name. */
  listedAs: keyof ReviewDetail & `files${number}`
  /**
   * The whole sentence that is shown while this video has no file.
   */
  missing: string
}
export interface Scene {
  groups: Group[]
  /** What a general or a subcontractor hands in about its project. */
  project?: Photos[]
  /**
   * Gives the whole refusal. `count` is what is there already, so that a first photo can be asked
   * for in other words than a second.
   */
  tooFew: (photos: Photos, count: number) => string
  /** By `selectMethod`. */
  videos: Record<1 | 2, Video[]>
  /**
   * Carriers, plants and warehouses set none.
   */
  exampleVideo?: string
  /**
   * Without it the check falls back on its own general sentence.
   */
  noStatement?: string
}

/** A table and a node. */
type Place = [number, number]

/**
 * Leaving out `least` lets the slot pass when empty, as a `least` of 0 does.
 */
const plain = (name: string, place: Place, least?: number): Photos => ({ ...paper(name, ...place), least })
/**
 * A slot given no examples gets an empty list, not undefined.
 */
const stamped = (name: string, place: Place, least?: number, ...examples: string[]): Photos => ({
  ...plain(name, place, least),
  stamp: true,
  examples,
})
const group = (title: string, note: string, ...photos: Photos[]): Group => ({ title, note, photos })
/** A group of one, which the photos' own caption heads. */
const alone = (photos: Photos, note: string) => group(photos.caption ?? photos.name, note, photos)

/**
 * `place` and `listedAs` have to name the same video, and one can't be derived from the other:
 * 62/0 comes as `files620`, but 12/0 as `files12`. The default text is built from the name, so
 * 加工产线视频 gives 请上传加工产线视频!
 */
const video = (name: string, place: Place, listedAs: Video['listedAs'], missing = `请上传${name}!`): Video => ({
  ...paper(name, ...place, { takes: 'video' }),
  listedAs,
  missing,
})
/**
 * The one film that replaces the separate ones. Its name would make no sensible request, so the
 * text is given in full.
 */
const wholeVideo = (place: Place, listedAs: Video['listedAs']) => ({
  ...video('一次性', place, listedAs, '请上传视频!'),
  caption: '现场视频',
})
const officeVideo = (place: Place, listedAs: Video['listedAs']) => video('办公环境及工作人员视频', place, listedAs)
const productionVideo = (place: Place, listedAs: Video['listedAs']) =>
  video('生产环境视频', place, listedAs, '请上传办生产环境视频!')

const vipOffice = group(
  '办公场所照片',
  notes.officeOrCanteen,
  stamped('办公楼外观', [1, 0], 2, '1.jpg'),
  stamped('内部办公环境', [1, 1], 2, '2.jpg'),
  stamped('办公人员/食堂就餐人员', [1, 2], 2, '3.jpg'),
)
const vipLetterhead = alone(stamped('公司抬头照片', [3, 0], 1, '8.jpg'), `公司抬头(${notes.letterhead})`)

/**
 * The nodes of table 2 don't follow the order on screen: the workshop, second in its group, is
 * node 5. Take a node from its entry, never from its position.
 */
const vip: Scene = {
  groups: [
    vipOffice,
    group(
      '生产现场照片',
      notes.production,
      stamped('厂区', [2, 0], 2, '10.jpg'),
      stamped('车间', [2, 5], 2, '4.jpg'),
      stamped('机器设备', [2, 2], 2, '6.jpg'),
      stamped('原料', [2, 3], 2, '7.jpg'),
      stamped('成品', [2, 4], 2, '5.jpg'),
    ),
    vipLetterhead,
  ],
  // Takes the number from the slot, so 办公楼外观 with a `least` of 2 reads 办公楼外观照片不少于2张!
  tooFew: ({ name, least }) => `${name}照片不少于${least}张!`,
  videos: {
    1: [wholeVideo([62, 0], 'files620')],
    2: [officeVideo([61, 0], 'files610'), productionVideo([63, 0], 'files630')],
  },
  exampleVideo: settings.reviewExampleVideos.vip,
  noStatement: '情况说明不能为空.',
}

/**
 * Shares the office, the letterhead, the videos and the wording with `vip`. The building-site
 * photos have a `least` of 0 and never hold up a review; what a subcontractor must add stands in
 * `project`, which is checked after the photos.
 */
const construction: Scene = {
  ...vip,
  groups: [
    vipOffice,
    group(
      '工程建筑类现场照片',
      notes.buildingSite,
      stamped('建设打桩机', [95, 1], 0, 'expReview_p1.jpg'),
      { ...stamped('工程项目现场办公地', [96, 1], 0, 'expReview_p2.jpg'), info: '活动板房中要有建设单位的名称' },
      stamped('货物堆放区及现场加工区', [97, 1], 0, 'expReview_p3a.jpg', 'expReview_p3b.jpg'),
      {
        ...stamped('项目建设介绍公示板', [98, 1], 0, 'expReview_p4a.jpg', 'expReview_p4b.jpg'),
        info: '项目整体规划建设介绍，内容中要有客户单位名称',
      },
    ),
    vipLetterhead,
  ],
  project: [
    plain('在建工程合同原件', [4, 0], 1),
    plain('工程合同发票', [4, 1], 1),
    plain('工程业务往来流水', [4, 2], 1),
  ],
  exampleVideo: settings.reviewExampleVideos.construction,
}

/**
 * Exported because the simplified path checks this slot alone, as a copy with a `least` of 1.
 */
export const supplierLetterhead: Photos = {
  ...stamped('公司抬头', [3, 1], 2, '8.jpg'),
  caption: '公司抬头照片',
  olderTables: [8, 26, 21, 22, 23, 24, 25],
}

/**
 * The depot sign and the goods have a `least` of 0, so the check passes over them. The letterhead
 * comes first and is therefore asked for before the offices.
 */
const supplier: Scene = {
  groups: [
    alone(supplierLetterhead, notes.letterhead),
    group(
      '办公场所照片',
      notes.officeOrCanteen,
      stamped('办公楼外观', [2, 1], 2, '1.jpg'),
      stamped('内部办公环境', [2, 2], 2, '2.jpg'),
      stamped('办公人员/食堂就餐人员', [2, 3], 2, '3.jpg'),
    ),
    alone({ ...stamped('仓库抬头照片', [4, 1], 0, '12.jpg'), optional: true }, notes.depotSign),
    alone({ ...stamped('货物照片', [10, 1], 0, '11.jpg'), optional: true }, notes.goods),
  ],
  // The letterhead is known by its name, which the simplified path's copy keeps. With no photo it
  // gets the first text, with one the second. The fixed 2 fits because the other counted slots
  // here also need two.
  tooFew: ({ name }, count) =>
    name === supplierLetterhead.name && !count ? '请上传公司抬头照片!' : `请上传不少于2张${name}照片!`,
  videos: {
    1: [wholeVideo([61, 0], 'files610')],
    2: [officeVideo([61, 1], 'files611'), productionVideo([63, 1], 'files631')],
  },
  exampleVideo: settings.reviewExampleVideos.supplier,
}

const carrier: Scene = {
  groups: [
    group(
      '办公场所照片',
      notes.office,
      stamped('办公楼外观', [11, 0], 2, '8.jpg'),
      stamped('内部办公环境', [7, 0], 2),
      stamped('办公人员', [8, 0], 2),
    ),
    alone(stamped('车辆考察照片', [3, 0], 5), notes.vehicles),
  ],
  // Five is the vehicles' minimum and two the offices'. Both texts carry their number themselves,
  // so a changed `least` needs a changed text.
  tooFew: ({ name, least }) => name + (least === 5 ? '照片至少上传5张!' : '照片不少于2张!'),
  videos: {
    1: [wholeVideo([12, 0], 'files12')],
    2: [officeVideo([9, 0], 'files9'), video('在用车辆、停车现场视频', [10, 0], 'files10')],
  },
}

/**
 * The second film keeps its slot 10/0 and its `files10`, and differs from a later upload's in name
 * and request only. Method 1 is taken over unchanged.
 */
const newCarrier: Scene = {
  ...carrier,
  videos: { ...carrier.videos, 2: [officeVideo([9, 0], 'files9'), productionVideo([10, 0], 'files10')] },
}

/**
 * Serves warehouses as well, so a change here reaches both kinds.
 */
const plant: Scene = {
  groups: [
    alone(stamped('公司抬头照片', [1, 0], 1), `公司抬头照片(${notes.letterhead})`),
    group(
      '办公场所照片',
      notes.office,
      stamped('办公楼外观', [2, 0], 2),
      stamped('内部办公环境', [2, 1], 2),
      stamped('办公人员', [2, 2], 2),
    ),
    group(
      '生产现场照片',
      notes.production,
      plain('厂区', [3, 0], 2),
      plain('车间', [3, 1], 2),
      plain('原料', [3, 2], 2),
      plain('成品', [3, 3], 2),
    ),
    alone(plain('加工产线', [4, 0], 1), notes.lines),
    alone(plain('存货堆放', [5, 0], 5), notes.stock),
    alone(plain('新货标签', [6, 0], 5), notes.labels),
    alone(plain('提货车辆', [7, 0], 5), notes.pickups),
  ],
  // The minimum chooses the sentence: 1 for the letterhead and the production line, 5 for stock,
  // labels and pickups. Whatever else is counted reads as two, so a new minimum needs a branch of
  // its own.
  tooFew({ name, least }) {
    if (least === 1) return `请上传${name}照片!`
    return least === 5 ? `请上传不少于5张不同的${name}!` : `请上传不少于2张${name}照片!`
  },
  videos: {
    1: [wholeVideo([62, 0], 'files620')],
    2: [officeVideo([61, 0], 'files610'), video('加工产线视频', [63, 0], 'files630')],
  },
}

/**
 * Keyed by kind, with two more entries, `construction` and `newCarrier`, that `sceneOf` picks by
 * company type and by mode.
 */
export const scenes = { vip, construction, supplier, carrier, newCarrier, plant, warehouse: plant }
