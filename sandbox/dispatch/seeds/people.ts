/*
 * Supplies the people and companies that the other seeds refer to. Ids follow from the position in
 * the list of names, and crews are built from such ids, so a name put in the middle would shift
 * everyone after it.
 */
import type { Crew, Role } from '../state.ts'

/**
 * Five names, then nine family names with six given names each, then one more: 60 people with ids
 * 801 to 860.
 */
const names = [
  ...'王建国 李志强 张海涛 刘永刚 陈卫东'.split(' '),
  ...[...'杨黄吴徐孙马朱胡郭'].flatMap((family) =>
    '春生 国庆 晓峰 德明 磊 秀兰'.split(' ').map((given) => family + given),
  ),
  '欧阳明远',
]
export const persons = names.map((custName, at) => ({ id: 801 + at, custName }))

/**
 * Ids 802 and 803 give two names joined by a comma and the text "802;803". An id that is not in
 * persons throws.
 */
export function crewOf(members: { [role in Role]?: number[] }): Crew {
  const crew: Crew = {}
  for (const [role, ids] of Object.entries(members) as [Role, number[]][]) {
    crew[role] = ids.map((id) => persons.find((person) => person.id === id)!.custName).join()
    crew[`${role}ID`] = ids.join(';')
  }
  return crew
}
/**
 * Many bills share this one object, so a bill's crew has to be replaced, not changed in place.
 */
export const usualCrew = crewOf({ receiver: [801], craneDriver: [802, 803] })
export const fullCrew = { ...usualCrew, ...crewOf({ unpackingWorker: [804], craneWorker: [805] }) }

/**
 * Without a contact the spread adds nothing, so the phone numbers and the signedID and custMapID
 * keys are absent, not empty.
 */
const owner = (id: number, corpName: string, initials: string, contact?: string) => ({
  id,
  corpName,
  initials,
  isRealName: 1,
  ...(contact && {
    contact,
    mobileTel: `13900000${id}`,
    contactTel: `021-56000${id}`,
    signedID: 7000 + id,
    custMapID: 8000 + id,
  }),
})
export const owners = [
  owner(501, '江苏澜沣金属材料有限公司', 'JSLFJSCLYXGS', '周志远'),
  owner(502, '上海岑海钢铁贸易有限公司', 'SHCHGTMYYXGS', '钱慧敏'),
  owner(503, '无锡昱衡机械制造有限公司', 'WXYHJXZZYXGS', '陆振华'),
  owner(504, '苏州稷禾汽车部件有限公司', 'SZJHQCBJYXGS', '宋佳宁'),
  { ...owner(505, '常州祁门五金制品有限公司', 'CZQMWJZPYXGS', '丁守成'), isRealName: 0 },
  owner(506, '南通岱北钢结构有限公司', 'NTDBGJGYXGS'),
  owner(500, 'Tevrin供应链管理有限公司', 'TEVRINGYLGLYXGS', '平台客服'),
]
/** The first four keep goods here. */
export const ownerAt = (at: number) => owners[at % 4]!
