/*
 * Checks the order and the conditions of the real-name step's questions without opening a screen.
 * A draft is built for one kind of review and one verdict, then each reported lack is filled until
 * none is left, and the sequence of labels is compared. The last test covers further agents, both
 * for what they lack and for what is sent.
 */
import { expect, test } from 'vitest'
import { newDraft, type Agent, type Draft } from '../../shared/draft'
import type { Kind } from '../../shared/kinds'
import { furtherAgentFields, realNameLack } from './rules'

/** By the label of the field that a lack points to. */
const places: Record<string, ['custMap' | 'realName', string]> = {
  手机号码: ['custMap', 'mobile'],
  企业性质: ['realName', 'corpTypeName'],
  企业类别: ['realName', 'custSort'],
  公司税号: ['custMap', 'taxNo'],
  开户银行: ['custMap', 'bankofposit'],
  银行账号: ['custMap', 'accountNo'],
  固定电话: ['custMap', 'telNo'],
  固定电话所属部门: ['realName', 'telNoDepartment'],
  公司传真: ['custMap', 'custfax'],
  无固定电话原因: ['realName', 'noTelNoReason'],
  无公司传真原因: ['realName', 'noFaxReason'],
  固定电话与传真一致原因: ['realName', 'telFaxSameReason'],
  'E-mail': ['custMap', 'email'],
  行业分类: ['realName', 'companyType'],
  业务类型: ['realName', 'conType'],
  注册地址: ['custMap', 'reg_Addr'],
  联系地址: ['custMap', 'detailAreas'],
  业务代理人: ['realName', 'agentUserName'],
  代理人手机号: ['realName', 'agentMobile'],
  代理人职务: ['realName', 'agentJob'],
  业务跟踪人: ['realName', 'businessDirector'],
  业务跟踪人职位: ['realName', 'directorPosition'],
  业务跟踪人手机号: ['realName', 'directorPhone'],
  实控人手机号: ['realName', 'realControlPhone'],
}

/**
 * The company name is set here because its lack names no field, so fillIn would have no place to
 * write it.
 */
function draftOf(kind: Kind, isGoodcompany: number | '') {
  const draft = newDraft({ kind, mode: 'new' })
  draft.custMap.cust = '无锡澜岳机械制造有限公司'
  draft.company.isGoodcompany = isGoodcompany
  return draft
}
/** Fills in whatever is asked for, always with the same text, and tells what that was. */
function fillIn(draft: Draft) {
  // One text serves all fields: it passes as a mobile number, and it makes landline and fax equal.
  // The limit of 40 ends the loop if an entry fails to clear its lack.
  const asked: string[] = []
  for (let lack = realNameLack(draft); lack && asked.length < 40; lack = realNameLack(draft)) {
    asked.push(lack.field!)
    const [record, name] = places[lack.field!]!
    Object.assign(draft[record], { [name]: '13900000001' })
  }
  return asked.join(' ')
}

const company = '手机号码 企业性质 企业类别 公司税号 开户银行 银行账号'
/**
 * The reason for equal numbers is checked before both lines, yet asked last: it arises only once
 * the fax has received the same text as the landline.
 */
const lines = '固定电话 固定电话所属部门 公司传真 固定电话与传真一致原因'
const rest = '业务类型 注册地址 联系地址 业务代理人 代理人手机号'
const all = `${company} ${lines} E-mail 行业分类 ${rest}`

// Tracker and controller are asked for a vip alone, by verdict 1 and 0. The blank verdict asks for
// neither.
test.each([
  ['carrier', 1, all],
  ['plant', 0, all],
  ['supplier', 0, `${company} ${lines} ${rest} 代理人职务`],
  ['vip', 0, `${all} 实控人手机号`],
  ['vip', 1, `${all} 业务跟踪人 业务跟踪人职位 业务跟踪人手机号`],
  ['vip', '', all],
] as const)('what a %s with the verdict "%s" is asked for, in order', (kind, verdict, asked) => {
  expect(fillIn(draftOf(kind, verdict))).toBe(asked)
})

test('without landline and fax their reasons are asked for', () => {
  const draft = draftOf('warehouse', 0)
  // Without the lines, their numbers, the department and the reason for equal numbers drop out.
  draft.hasLine = { telNo: false, custfax: false }
  expect(fillIn(draft)).toBe(`${company} 无固定电话原因 无公司传真原因 E-mail 行业分类 ${rest}`)
})

test('further agents need and send a tracker only where the company has one', () => {
  const agent = (key: number, agentUserName: string): Agent => ({
    key,
    agentUserName,
    agentUserPhone: `1390000001${key}`,
    directorName: '周敏',
    directorJob: '',
    directorPhone: '',
  })
  const draft = draftOf('vip', 1)
  fillIn(draft)
  draft.realName.realControlPhone = '13900000002'
  draft.agents = [agent(1, ''), agent(3, '何川')]
  // Both agents are incomplete, and the last one is reported. Its part uses the key 3, while the
  // form below counts positions and files it as [1].
  expect(realNameLack(draft)).toMatchObject({ text: '请输入跟踪人职位', part: 'agent3' })
  expect(furtherAgentFields(draft)).toMatchObject({ 'agentUserList[1].directorName': '周敏' })

  // Without a tracker the second agent is complete, so the first one's missing name surfaces. The
  // controller's mobile was filled in beforehand because this verdict demands it.
  draft.company.isGoodcompany = 0
  expect(realNameLack(draft)).toMatchObject({ text: '请输入代理人姓名', part: 'agent1' })
  draft.agents.shift()
  expect(realNameLack(draft)).toBeUndefined()
  expect(furtherAgentFields(draft)).toEqual({
    'agentUserList[0].agentUserName': '何川',
    'agentUserList[0].agentUserPhone': '13900000013',
  })
})
