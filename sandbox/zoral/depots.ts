/*
 * Keeps the fixed depots and the bundles stored in one of them, and answers the look-ups for both.
 * The depots offered are put together on each request from the fixed list, passed reviews and new
 * partners, without changing the fixed list. Registering a company is separate: it only remembers
 * the names that wait, and doesn't add to the depots listed.
 */
import { Hono } from 'hono'
import { accounts } from '../accounts.ts'
import type { World } from '../world.ts'

/**
 * The optional last part replaces defaults such as `transporterBanned`.
 */
const seeds: [depotID: number, depot: string, corp: string, depotAddress: string, more?: object][] = [
  [801, '昱衡仓储园3号库', '无锡昱衡仓储有限公司', '江苏省无锡市惠山区澜沣路18号'],
  [802, '沣南库', '上海沣南仓储有限公司', '上海市宝山区蕴川路2000号'],
  [204, '吴淞码头三号库', '上海淞浦港务有限公司', '上海市宝山区淞浦路18号'],
  [
    803,
    '内蒙古呼伦贝尔澜沣昱衡重型装备制造集团北区仓库',
    '呼伦贝尔昱衡仓储有限责任公司',
    '内蒙古呼伦贝尔市昱衡大道1号',
  ],
  [804, '祁衡加工库', '苏州祁衡剪切配送有限公司', '江苏省苏州市相城区祁衡路66号', { isProcJoinDepot: 1 }],
  [805, '岱北货场', '天津岱北储运有限公司', '天津市东丽区岱北路9号', { transporterBanned: 1 }],
  [806, 'A&B联合仓库#2', '常州稷安联合仓储有限公司', '江苏省常州市武进区稷安路2号'],
]
const keepers = ['邵文斌', '贺春来', '丁晓岚']
/**
 * The company ID is derived from the depot ID, 801 giving 6801. The bank accounts name 6802 and
 * 6803 outright, so a depot that is renumbered loses its exception there.
 */
export const depots = seeds.map(([depotID, depot, corp, depotAddress, more], at) => ({
  depotID,
  depot,
  corpID: 6000 + depotID,
  corp,
  depotAddress,
  contract: keepers[at % keepers.length]!,
  telNum: `13500000${depotID}`,
  isProcJoinDepot: 0,
  transporterBanned: 0,
  ...more,
}))
export type Depot = (typeof depots)[number]
export const findDepot = (id: unknown) => depots.find(({ depotID }) => depotID === Number(id))

/**
 * Spread before a bundle's own fields, so that a bundle can differ in one of them, as WS005 does
 * in its mill.
 */
const coil = { steName: '热轧卷板', steQuality: 'Q235B', steArea: '岑北钢厂', steSpec: '4.75*1500*C', quantity: 1 }
const ofMill = { steQuality: 'Q355B', steArea: '沣南钢铁', quantity: 2, weight: 10 }
/** What has arrived at the one depot that keeps books of its own. */
const bundles = [
  { ...coil, bagCode: 'WS001', weight: 9.98 },
  { ...coil, bagCode: 'WS002', weight: 10.02 },
  { ...ofMill, bagCode: 'WS003', steName: 'H型钢', steSpec: '300*300*10*15' },
  { ...coil, bagCode: 'WS004', weight: 9.87 },
  { ...coil, bagCode: 'WS004', weight: 10.135 },
  { ...coil, bagCode: 'WS005', weight: 10.06, steArea: '昱衡钢铁' },
  { ...coil, bagCode: 'WS006', weight: 9.94, steArea: '不限' },
  { ...coil, bagCode: 'WS007', weight: 10.11, steQuality: 'SPHC' },
  { ...ofMill, bagCode: 'WS008', steName: '中厚板', steSpec: '16*2200*12000', weight: 6.632 },
].map((bundle, at) => ({ id: 44001 + at, depotID: 204, measureName: '过磅', ...bundle }))

export const bundlesAt = (depotID: unknown) => bundles.filter((bundle) => bundle.depotID === Number(depotID))

/** Typed texts come escaped once more than others. */
export const hasTyped = (name: string, typed = '') => name.toUpperCase().includes(decodeURI(typed).toUpperCase())

/** An approved review lifts a warehouse's ban, and lists a new company with each depot in which it works. */
export function listedDepots({ passed, partners }: World): Depot[] {
  // Reviews go by the company's ID, not the depot's: 'warehouse 6805' lifts the ban of depot 805.
  // The depot is copied, since `depots` is shared by every world.
  const seeded = depots.map((depot) =>
    passed.has(`warehouse ${depot.corpID}`) ? { ...depot, transporterBanned: 0 } : depot,
  )
  // A partner gets one row for each of its depots, with the depot's name and address but its own
  // contact. The IDs must be those of known depots, or the row would lack these details. A partner
  // without depots adds no row.
  const added = partners
    .filter(({ kind, corpID }) => kind === 'warehouse' && !depots.some((depot) => depot.corpID === corpID))
    .flatMap(({ corp, corpID, contact, mobile, depotIDs }) =>
      depotIDs.map((id) => ({
        ...findDepot(id)!,
        corp,
        corpID,
        contract: contact,
        telNum: mobile,
        transporterBanned: 0,
      })),
    )
  return [...seeded, ...added]
}

export const depotLookUps = (world: World) =>
  new Hono()
    .on('GET', ['/depot/procDepotTop', '/depot/procCorpTop'], (c) => c.json(listedDepots(world)))
    .get('/depot/procCorp', (c) => {
      const { 'depotCorp.depot': depot, 'depotCorp.corp': corp } = c.req.query()
      // Both texts must fit; one that is missing counts as empty and fits every name.
      return c.json(listedDepots(world).filter((one) => hasTyped(one.depot, depot) && hasTyped(one.corp, corp)))
    })
    .get('/storage/searchWareHouseInLine', (c) => {
      const { 'inLine.depotID': depotID, 'inLine.bagCode': code } = c.req.query()
      // Answers with a list because a code needn't be unique: WS004 stands on two bundles, of 9.87
      // and 10.135.
      return c.json(bundlesAt(depotID).filter(({ bagCode }) => bagCode === code))
    })

/** A warehouse company that a merchant adds waits for the platform's confirmation. */
export function depotRegistration(isKnown: (name: string) => boolean) {
  // Lives as long as the app that this call returns, so a second call starts with nobody waiting.
  const waiting = new Set<string>()

  // The first check that fails decides the answer: a name already waiting gives '-3' even if its
  // phone belongs to an account. Only a name that passes all four is remembered, so a refused one
  // can be sent again.
  function add({ 'custMap.cust': name, 'custMap.contactTel': phone }: { [field: string]: string }) {
    if (!name) return '-1'
    if (isKnown(name)) return '-2'
    if (waiting.has(name)) return '-3'
    if (accounts.some(({ mobile }) => mobile === phone)) return '-4'
    waiting.add(name)
    return '1'
  }

  return new Hono().get('/depot/addCorp', (c) => c.json(add(c.req.query())))
}
