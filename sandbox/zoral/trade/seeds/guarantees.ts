/*
 * Gives the accounts their guarantees and files applications in the waiting, refused, approved and
 * signed states. seedStanding runs first and writes straight into trade.guarantees, because the
 * loop over that map and the merchant's later change both need it filled. applied then takes an
 * application through add and on to refuse, approve, awaitSigning or sign, as far as its state
 * asks.
 */
import { accounts, type Account } from '../../../accounts.ts'
import { daysAgo, dayText } from '../../../days.ts'
import { seededHolders } from '../../../pavex/holders.ts'
import { suppliers } from '../../suppliers.ts'
import { live } from '../bills.ts'
import { attachSample, slots } from '../goods/files.ts'
import { add, approve, awaitSigning, refuse, sign } from '../guarantees/applications.ts'
import { newcomer } from '../guarantees/rows.ts'
import { purchase } from '../kinds/purchase.ts'
import { sale } from '../kinds/sale.ts'
import type { Trade } from '../model.ts'
import { merchant } from './story.ts'

/** One that is left waiting, or approved for signing on site, stays so. */
type State = 'waiting' | 'refused' | 'approved' | 'signed'
interface Seed {
  by?: Account
  corp?: string
  asked: number
  granted?: number
  isRemotely?: 1
}

const unguaranteed = '南通昱泽船舶配套有限公司'
const expired = '澜江钢材现货有限公司'
const longestName = '内蒙古呼伦贝尔澜沣昱衡重型装备制造与钢结构工程集团有限责任公司'
const daysValid = 3 * 365

/** Guarantees from before the records began: all but the newcomer answer for nearly every company. */
function seedStanding(trade: Trade) {
  const names = [
    ...trade.customers.map(({ corpName }) => corpName),
    ...suppliers.map(({ name }) => name),
    ...trade.orders.flatMap((order) => live(order, purchase).map(({ corp }) => corp)),
  ].filter((name) => name !== unguaranteed)
  // One array shared by all owners: the orders of the company left out above that have a live
  // sale.
  const uncovered = trade.orders.filter((order) => order.customer.corpName === unguaranteed && live(order, sale).length)

  for (const owner of accounts.filter(({ mobile }) => mobile !== newcomer)) {
    const granted =
      owner.classify === '1111'
        ? { maxMoney: 150_000, limits: { credit: 50_000, joint: 40_000 } }
        : { maxMoney: 50_000_000, stock: { totalBHMoney: 2_000_000, leftBHMoney: 1_650_000 } }
    // Each owner gets a map of its own, so that taking a company out of the merchant's leaves the
    // others alone. A name that occurs twice makes one entry.
    const companies = new Map(names.map((name) => [name, granted.maxMoney]))
    trade.guarantees.set(owner, { ...granted, floatRate: 0.05, companies, uncovered })
  }
}

export function seedGuarantees(trade: Trade) {
  const holders = seededHolders()

  function applied(id: number, age: number, state: State, { by = merchant, corp, asked, granted, isRemotely }: Seed) {
    // A shallow copy with its clock set back, so what is filed lands in the same maps and lists as
    // in trade. The decision is dated one day after the filing.
    const then = (days: number) => ({ ...trade, now: () => daysAgo(days) })
    // No company, no period. An age of 1150 days against 1095 valid ones puts the end 55 days ago,
    // while an age of 300 leaves 795 days to run.
    const period = corp ? { startDate: dayText(-age), endDate: dayText(daysValid - age) } : {}
    const form = { maxMoney: asked, cardNo: holders.get(by)!.cardNo, signZoneName: '上海', isRemotely, ...period }
    const application = add(then(age), id, by, corp, form)
    if (state === 'refused') refuse(then(age - 1), application)
    if (state === 'approved' || state === 'signed') approve(then(age - 1), application, granted)
    if (state === 'approved' && isRemotely) awaitSigning(trade, application)
    if (state !== 'signed') return
    if (isRemotely) {
      attachSample(trade, application, slots.signingVideo, '核保视频.mp4')
      attachSample(trade, application, slots.guaranteeLetter, '担保函.jpg')
    }
    sign(trade, application)
  }

  seedStanding(trade)
  // The spread takes a snapshot, so signing may write to the map during the loop. Numbers follow
  // the place in the map, with a gap for the merchant, and stay within the lastID of 122,100 for
  // up to 51 guarantees.
  for (const [at, [by, { maxMoney }]] of [...trade.guarantees].entries()) {
    if (by !== merchant) applied(122_050 + at, 400, 'signed', { by, asked: maxMoney })
  }
  applied(122_001, 1230, 'refused', { asked: 80_000_000 })
  applied(122_002, 1210, 'signed', { asked: 60_000_000, granted: 50_000_000 })

  applied(122_011, 1150, 'signed', { corp: expired, asked: 500_000 })
  // Done after the signing, so that the name is gone whether seedStanding or sign had entered it.
  trade.guarantees.get(merchant)!.companies.delete(expired)
  applied(122_012, 300, 'signed', { corp: '江苏澜沣金属材料有限公司', asked: 35_000_000, granted: 30_000_000 })
  applied(122_013, 210, 'signed', { corp: '岑北钢铁销售有限公司', asked: 10_000_000 })
  applied(122_014, 45, 'refused', { corp: '安徽祁门塔吊制造有限公司', asked: 3_000_000 })
  applied(122_015, 20, 'approved', { corp: '常州稷安汽车零部件有限公司', asked: 1_000_000 })
  applied(122_016, 14, 'approved', { corp: '山东沣泰石油装备有限公司', asked: 1_500_000, isRemotely: 1 })
  applied(122_017, 11, 'approved', { corp: '宁波岑海集装箱有限公司', asked: 1_200_000, isRemotely: 1 })
  applied(122_018, 8, 'signed', { corp: longestName, asked: 20_000_000, isRemotely: 1 })
  applied(122_019, 1, 'waiting', { corp: '昆山沣南精密机械有限公司', asked: 800_000 })
}
