/*
 * Answers what a merchant's purchase pages ask about suppliers: who they are, whom to contact,
 * where to pay and whether the platform objects. The seeds are expanded once into suppliers with
 * two contacts each, while companies approved during the run are read from `world.partners` at
 * each request and appended. Requests name a supplier by `corpID` or one of its contacts by
 * `custMapID`. Checks that an approved review can lift go through `standingOf`; lawsuits, missing
 * agents and debts are read straight from the supplier. The routes change nothing in the world.
 */
import { Hono } from 'hono'
import { minus } from '../exact.ts'
import { byID } from '../forms.ts'
import type { World } from '../world.ts'
import { boughtFrom } from './trade/purchase.ts'

/** What the platform holds against a supplier, or grants it. */
interface Standing {
  /**
   * The flags are strings because replies carry them so; `row` sends '0' for one that is absent.
   */
  supplierBanned?: '1'
  /** 1: reviewed for a single deal, which is running; 2: that review is over. */
  onlyOne?: '1' | '2'
  isOverDate?: '1'
  /**
   * Absent means 0 in replies.
   */
  pavexPercent?: number
  needsReview?: true
  isSued?: true
  hasNoAgent?: true
  /** Goods that were paid and haven't come, and invoices that haven't. */
  noPay?: number
  noVoice?: number
  /** What its site visit is answered with, where it isn't in order. */
  scene?: '2' | '3'
  /**
   * The total granted for purchases, of which `checkSupSceneType` also tells what is left. It
   * takes the place of the usual 20,000,000, and 0 counts as a value.
   */
  reviewMoney?: number
  hasNoLetter?: true
  /**
   * Replaces the id that would follow from the place in the list.
   */
  corpID?: number
}
/**
 * The order matters: the place gives each supplier its ids, telephone number and contacts, and the
 * first six make up the top list. An entry put in the middle would renumber those after it, so add
 * new ones at the end.
 */
const seeds: [name: string, levelType: number, standing?: Standing][] = [
  ['岑北钢铁销售有限公司', 1],
  ['沣南钢铁贸易有限公司', 2, { reviewMoney: 80_000_000 }],
  ['昱衡金属材料(无锡)有限公司', 3],
  ['稷山特钢物资有限公司', 4, { reviewMoney: 30_000 }],
  ['岱北不锈钢有限公司', 2, { pavexPercent: 5 }],
  ['祁门钢管有限公司', 2, { hasNoAgent: true, hasNoLetter: true }],
  ['澜江钢材现货有限公司', 3, { supplierBanned: '1' }],
  ['衡川板材有限公司', 3, { onlyOne: '1' }],
  ['岑东型钢有限公司', 3, { isOverDate: '1' }],
  ['沣北物资有限公司', 4, { needsReview: true }],
  ['昱海金属有限公司', 3, { isSued: true }],
  ['稷南钢贸有限公司', 3, { noPay: 186_420.5 }],
  ['祁北涂镀板有限公司', 2, { noVoice: 92_300 }],
  ['岱川建材有限公司', 3, { scene: '2' }],
  ['澜南线材有限公司', 3, { scene: '3' }],
  ['Tevrin集采中心有限公司', 0, { corpID: 77700, reviewMoney: 0, hasNoLetter: true }],
]
/**
 * The standing is spread last so that it can override `corpID` and `reviewMoney`. The third seed
 * gets id 803 and corpID 5003; the last one keeps its own 77700 instead of 5016.
 */
export const suppliers = seeds.map(([name, levelType, standing], at) => ({
  id: 801 + at,
  corpID: 5001 + at,
  name,
  levelType,
  contactTel: `0510-8300${1001 + at}`,
  reviewMoney: 20_000_000,
  ...standing,
}))
type Supplier = (typeof suppliers)[number]

/**
 * Six names serve all the contacts, two to a supplier, so the fourth supplier starts again with
 * the first name.
 */
const people = ['钱思远', '孙若岚', '吴启航', '冯嘉木', '褚云帆', '卫知秋']
/** A supplier's second contact has no fax; that of the third has the number of another company's agent. */
const contacts = suppliers.flatMap((supplier, at) =>
  [0, 1].map((second) => ({
    supplier,
    id: supplier.corpID * 10 + second + 1,
    contact: people[(at * 2 + second) % people.length]!,
    mobile: `1370000${1001 + at * 2 + second}`,
    bank: second ? '中国建设银行无锡惠山支行' : '中国工商银行无锡分行',
    accountNo: `1103020109${supplier.id}00${second ? 2875 : 6014}`,
    fax: second ? '' : `0510-8300${2001 + at}`,
    isAgentElsewhere: Boolean(second) && at === 2,
  })),
)

/** Those whom an approved review has added. Each has its agent for a contact. */
const newcomers = ({ partners }: World): typeof contacts =>
  partners
    .filter(({ kind, corpID }) => kind === 'supplier' && !suppliers.some((one) => one.corpID === corpID))
    .map(({ corp, corpID, telNo, contact, mobile, bank, accountNo, fax }) => ({
      supplier: { id: corpID, corpID, name: corp, levelType: 3, contactTel: telNo, reviewMoney: 20_000_000 },
      id: corpID * 10 + 1,
      contact,
      mobile,
      bank,
      accountNo,
      fax,
      isAgentElsewhere: false,
    }))
/**
 * Worked out at each call, so a company shows up as soon as its review is approved. Seeded
 * suppliers are left out of the newcomers by `corpID`; an approval reaches them through
 * `standingOf` instead, and they aren't listed twice.
 */
const suppliersIn = (world: World) => [...suppliers, ...newcomers(world).map(({ supplier }) => supplier)]
const contactsIn = (world: World) => [...contacts, ...newcomers(world)]

/**
 * Takes the id of a contact, not of a company: `corpID` times ten plus 1 or 2, so 5001 has the
 * contacts 50011 and 50012. A newcomer has just the one ending in 1.
 */
const contactOf = (world: World, custMapID: unknown) => byID(contactsIn(world), custMapID)
/** The contact that a contract names, or the supplier's first one, with the bank account. */
export const supplierAccountOf = (world: World, corpID?: number, custMapID?: unknown) =>
  contactOf(world, custMapID) ?? contactsIn(world).find(({ supplier }) => supplier.corpID === corpID)
/**
 * Query values are text, hence the comparison as strings. An unknown or missing id gives
 * undefined, and each route decides what that means.
 */
const supplierOf = (world: World, corpID?: string) => suppliersIn(world).find((one) => String(one.corpID) === corpID)
/** Its sealed letter of authority has come back. */
export const hasLetter = (corpID?: number) => !suppliers.find((one) => one.corpID === corpID)?.hasNoLetter

/**
 * Leaves out the name, which the two lists send under different keys, and such standing as has a
 * route of its own.
 */
const row = ({ id, corpID, levelType, contactTel, ...standing }: Supplier) => ({
  id,
  corpID,
  levelType,
  contactTel,
  supplierBanned: standing.supplierBanned ?? '0',
  onlyOne: standing.onlyOne ?? '0',
  isOverDate: standing.isOverDate ?? '0',
  pavexPercent: standing.pavexPercent ?? 0,
})

/** An approved review makes up for one that was missing, over or without a site visit. */
function standingOf({ passed }: World, supplier: Supplier): Supplier {
  // The key has to be built like the entries of `Passed`, kind, space and number, as in `supplier
  // 5010`.
  if (!passed.has(`supplier ${supplier.corpID}`)) return supplier
  // A copy, because the seeds are shared by all worlds in the process. The undefined fields fall
  // back to '0' in `row`. A ban, a lawsuit or a debt outlasts the review.
  return { ...supplier, needsReview: undefined, isOverDate: undefined, onlyOne: undefined, scene: undefined }
}
function vetted(world: World, corpID?: string) {
  const supplier = supplierOf(world, corpID)
  return supplier && standingOf(world, supplier)
}

/** Whom a merchant buys from, and how the platform vets them. */
export const vettedSuppliers = (world: World) =>
  new Hono()
    .post('/data/selectSupplierListTop', (c) =>
      c.json(suppliers.slice(0, 6).map((one) => ({ ...row(standingOf(world, one)), corpName: one.name }))),
    )
    .get('/data/listSupplier', (c) => {
      // Without a search text everyone is listed, newcomers included; the top list above holds
      // seeded suppliers alone.
      const found = suppliersIn(world).filter(({ name }) => name.includes(c.req.query('supplier.memoCode') ?? ''))
      return c.json(found.map((one) => ({ ...row(standingOf(world, one)), corp: one.name })))
    })
    .post('/pur/testIsNeedReview', (c) =>
      c.json({ msg: vetted(world, c.req.query('corpID'))?.needsReview ? '2' : '1' }),
    )
    .post('/pur/testIsHavaSuSong', (c) => c.json({ msg: supplierOf(world, c.req.query('corpID'))?.isSued ? '2' : '1' }))
    .post('/pur/testIsAuthZfb', (c) =>
      c.json({ msg: supplierOf(world, c.req.query('corpID'))?.hasNoAgent ? '2' : '1' }),
    )
    .get('/resource/checkIsVoice', (c) => {
      // The empty object lets an unknown supplier pass with '1'. Where both debts exist, unpaid
      // goods are reported and the invoices are not.
      const { noPay, noVoice } = supplierOf(world, c.req.query('tempPurContractMain.supID')) ?? {}
      if (noPay) return c.json({ msg: '-7', noPay })
      return c.json(noVoice ? { msg: '-6', noVoice } : { msg: '1' })
    })
    .get('/data/searchCustMap', (c) =>
      c.json(
        contactsIn(world)
          .filter(({ supplier }) => String(supplier.corpID) === c.req.query('custMap.corpID'))
          .map(({ id, contact, mobile, supplier: { contactTel } }) => ({
            id,
            contact,
            mobile,
            supTel: contactTel,
            telNo: contactTel,
            contactTel: mobile,
          })),
      ),
    )
    .get('/pur/searchDefaultBank', (c) => {
      const found = contactOf(world, c.req.query('custMapID'))
      if (!found) return c.json({})
      const { bank, accountNo, fax, id } = found
      return c.json({ BankAccount: bank, AccountNo: accountNo, supEmail: `sales${id}@steel.example`, supfaxNo: fax })
    })
    .post('/customer/checkMobileIsAgentedByCustMapID', async (c, next) => {
      const found = contactOf(world, (await c.req.json())['applyRealName.custMapID'])
      // `tradeTerms` answers the same path for customers. Calling `next` hands the request on, so
      // these routes have to be mounted before those. Of the seeded contacts 50032 alone is caught
      // here.
      if (!found?.isAgentElsewhere) return next()
      return c.json({ count: 1, realName: { corp: '衡川板材有限公司', agentUserName: found.contact } })
    })
    .get('/pur/checkSupSceneType', (c) => {
      const found = vetted(world, c.req.query('corpID'))
      // An unknown supplier is answered like one whose visit has the result '2'. After an approved
      // review `scene` is gone and the amounts are sent.
      if (!found || found.scene) return c.json({ msg: found?.scene ?? '2' })
      const { corpID, reviewMoney } = found
      // With 30,000 granted and 12,000 bought, 18,000 is left.
      return c.json({ msg: '1', reviewMoney, leftReviewMoney: minus(reviewMoney, boughtFrom(world, corpID)) })
    })
    .post('/pur/searchPermit', async (c) => {
      const found = contactOf(world, (await c.req.json()).custMapId)
      // A contact that isn't found counts as having no letter.
      return c.json({ sqsTakeBack: found && !found.supplier.hasNoLetter ? 1 : 0, sealConfirmation: 0 })
    })
