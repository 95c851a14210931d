/*
 * Builds the books that a plant starts with, from fees with fixed ids and dates counted back from
 * today. Past fees go through `settle` one by one, oldest first, and that fills the account
 * entries. The newest entries then go in front, and the opening ones are worked out from
 * everything listed so far. Invoices come last, because they look their fees up in `plant.fees`
 * and read `books.settled`. The order of steps in `seededBooks` therefore matters: most of them
 * read what an earlier one left in the plant or the books.
 */
import { dayText, daysAgo } from '../../days.ts'
import { minus } from '../../exact.ts'
import { byID } from '../../forms.ts'
import { companies } from '../companies.ts'
import { feeType, inStock, numbered, type Fee, type Party, type Plant } from '../state.ts'
import { entryKind, fundOf, review, settle, withdrawalFrom, type Books, type Entry, type Split } from './books.ts'

const { processing, storage, scrap } = feeType
/**
 * A kind of fee used in a seed needs a prefix here, as `feeMaker` builds the bill number from it.
 */
const prefixes = { [processing]: 'JG', [storage]: 'TD', [scrap]: 'FL' }
const registered = byID(companies, 701)!
const agent = byID(companies, 703)!

type Particulars = Partial<Fee> & { depotID?: number; payType?: number; weight?: number; days?: number }

/** Makes fees for papers that are on no list of their own. */
function feeMaker(plant: Plant) {
  // Read once, so the fees of one maker draw on the same list of goods.
  const goods = inStock(plant)
  return (id: number, feeSum: number, particulars: Particulars = {}): Fee => {
    // What a seed leaves out follows from its id, so it is the same on each run: 88001 is odd and
    // gets payType 1, and 88001 % 13 is 4, which makes the weight 8.
    const { depotID = 21, payType = id % 2, weight = 4 + (id % 13), days = 0, ...more } = particulars
    const kind = more.feeType ?? processing
    const bizDate = daysAgo(days)
    const bundles = goods.filter((bundle) => bundle.depotID === depotID)
    // Fee 88001 gets paper 8001. The depot must have at least one bundle in stock, or the
    // remainder is NaN and the line has no bundle.
    const paper = {
      id: id - 80000,
      billNo: numbered(prefixes[kind]!, id - 80000),
      depotID,
      payType,
      createDate: bizDate,
      lines: [{ id, bundle: bundles[id % bundles.length]!, quantity: 1, weight }],
      procTypeName: kind === processing ? '纵剪' : undefined,
    }
    // `more` is spread last, so a seed can replace the name or `isSettled` and add a payer; the
    // keys meant for the paper were taken out above.
    return { id, paper, feeType: kind, feeTypeName: '加工费', feeSum, bizDate, isSettled: false, ...more }
  }
}
type MakeFee = ReturnType<typeof feeMaker>
const stored = (feeTypeName: string, more?: Particulars) => ({ feeType: storage, feeTypeName, ...more })

/**
 * These are dated today and do not pass through `settle`, so they start out unpaid.
 */
const openSeeds = (fee: MakeFee) => [
  fee(88001, 1860),
  fee(88002, 742.5),
  fee(88003, 145.1, stored('仓储费')),
  fee(88004, 580.2, stored('吊费')),
  fee(88005, 2315.8, { depotID: 22 }),
  fee(88006, 96, { feeTypeName: '包装费' }),
  fee(88007, 58, stored('过磅费用', { payType: 2 })),
  fee(88008, 210.35, stored('仓储费', { depotID: 22 })),
  fee(88009, 120, stored('加班费')),
  fee(88010, 1288.4),
  fee(88011, 640, { payType: 0 }),
  fee(88012, 930, { payType: 0 }),
  fee(88013, 415, { payType: 0 }),
  fee(88014, 520, { payer: agent }),
  fee(88015, 310, { payer: agent }),
  fee(88016, 72000, { weight: 600 }),
  fee(88017, 480, { payType: 1 }),
  fee(88018, 350, { payType: 0 }),
]

/** The newest first, each with what paid it besides the balance. */
const paidSeeds = (fee: MakeFee): [Fee, Split?][] => [
  [fee(88101, 1200, { days: 2, weight: 1.1 })],
  [fee(88102, 860.5, { days: 2, weight: 2.2 }), { coupons: 20 }],
  [fee(88103, 100, { days: 2, realMoney: 120 }), { oddments: 100 }],
  [fee(88121, 326.5, stored('仓储费', { days: 3 })), { coupons: 50, oddments: 276.5 }],
  [fee(88104, 430, { days: 3 }), { balance: 0, online: 430 }],
  ...[1575.6, 268, 912.4, 655, 2040, 318.9].map((feeSum, at): [Fee] => [
    fee(88105 + at, feeSum, { days: 4 + at, depotID: 21 + (at % 2) }),
  ]),
  [fee(88113, 100, { days: 10, gatherType: 2 })],
  [fee(88115, 113000, { days: 11, weight: 940 })],
  [fee(88122, 106000, stored('运输费', { days: 12, weight: 2350 }))],
  [fee(88131, 540, { days: 12, feeType: scrap, feeTypeName: '废料处理费' })],
  [fee(88132, 275.5, { days: 13, feeType: scrap, feeTypeName: '废料处理费' })],
  ...Array.from({ length: 32 }, (_, at): [Fee, Split] => [
    fee(88201 + at, 380.5 + ((at * 437) % 1900), { days: 14 + at * 2, depotID: 21 + (at % 2) }),
    { coupons: at % 3 ? 0 : 40 },
  ]),
]

/** Fees that never touched the account. */
const paidByOthers = (fee: MakeFee) => [
  fee(88111, 260, { days: 9, isSettled: true, payer: { corpName: '私人（周建平）' } }),
  fee(88112, 780, { days: 9, isSettled: true, payer: registered }),
  fee(88114, 0, { days: 10, isSettled: true, couponSum: 50 }),
]

function latestEntries(): Entry[] {
  const createDate = daysAgo(1)
  // The entry and its line take their sum from this one object, so they cannot differ.
  const sold = { feeTypeName: '余料代售', feeSum: 1234.56, oddments: 1234.56 }
  const lines = [{ id: 1, ...sold, mainBillNo: numbered('YL', 9305), weight: 0.386 }]
  const returned = { permit: review.returned, remark: '收款账户户名不符' }
  return [
    { id: 9301, ...withdrawalFrom.balance, createDate, balance: -2000, permit: review.pending },
    { id: 9302, ...withdrawalFrom.oddments, createDate, oddments: -800, ...returned },
    { id: 9303, ...withdrawalFrom.scrap, createDate, scrap: -600, permit: review.approved },
    { id: 9304, ...entryKind.recharge, createDate, balance: 5000 },
    { id: 9305, ...entryKind.remnantSale, createDate, oddments: sold.oddments, lines },
  ]
}

/** The account is opened with whatever leaves these funds today. */
function openingEntries(entries: Entry[]): Entry[] {
  // `entries` must already hold everything but the opening. If `fundOf` gives -1000 for the
  // balance, the account opens with 58620.5 + 1000 = 59620.5.
  const createDate = daysAgo(400)
  return (
    [
      ['scrap', 1480, '废料款结转'],
      ['oddments', 3260.8, '余料款结转'],
      ['balance', 58620.5, '余额结转'],
    ] as const
  ).map(([fund, today, billTypeName], at) => ({
    id: 9291 + at,
    billType: '101',
    billTypeName,
    createDate,
    [fund]: minus(today, fundOf(entries, fund)),
  }))
}

function seedInvoices(books: Books, { fees }: Plant) {
  // Fee ids with the title they are invoiced to, if one is given. The generated rows run from
  // 88212 to 88232, the last of the paid seeds.
  const invoiced: [number[], Party?][] = [
    [[88011]],
    [[88012], registered],
    [[88013], { corpName: '常熟市锦帆五金厂' }],
    [[88210, 88211]],
    ...Array.from({ length: 21 }, (_, at): [number[]] => [[88212 + at]]),
  ]
  // The first invoice has no number yet; the second gets 32109500 and later ones count down. From
  // the fifth on, the date is six days after the fee's: 88212 was paid 36 days ago and invoiced 30
  // days ago.
  books.invoices = invoiced.map(([ids, title], at) => ({
    id: 9501 + at,
    title,
    voiceNo: at ? String(32109501 - at) : '',
    createDate: daysAgo(at < 3 ? 0 : 22 + at * 2),
    fees: ids.map((id) => byID(fees, id)!),
  }))

  // Fees are told apart by reference here, not by id.
  const done = new Set(books.invoices.flatMap((invoice) => invoice.fees))
  // These head the list in the order written. The set below keeps a fee's first place, so
  // `books.settled` adds only fees not named here.
  const first = [88101, 88102, 88103, 88104, 88105, 88106, 88107, 88108, 88109, 88110]
  const second = [88017, 88018, 88111, 88112, 88113, 88114, 88115]
  const leading = [...first, ...second].map((id) => byID(fees, id)!)
  books.toInvoice = [...new Set([...leading, ...books.settled])].filter((fee) => !done.has(fee))
}

/**
 * Only the day is compared. Fees of one day tie, and the stable sort leaves them in the order they
 * had.
 */
const newerFirst = (a: Fee, b: Fee) => b.bizDate.slice(0, 10).localeCompare(a.bizDate.slice(0, 10))

/** Adds to the plant's fees one of every kind, and pays the older ones by the same steps as later on. */
export function seededBooks(plant: Plant) {
  const coupon = (id: number, isgx: number, moneySum: number, leftMoney: number, days: number) => ({
    id,
    isgx,
    moneySum,
    leftMoney,
    endDate: dayText(days),
  })
  const books: Books = {
    entries: [],
    coupons: [
      coupon(9201, 1, 50, 50, 20),
      coupon(9202, 1, 100, 30, 45),
      coupon(9203, 0, 200, 200, 60),
      coupon(9204, 0, 2000, 2000, 180),
      coupon(9211, 1, 300, 80, -3),
      coupon(9212, 0, 340, 120, -10),
    ],
    settled: [],
    toInvoice: [],
    invoices: [],
    agents: [registered, agent],
    tokenID: crypto.randomUUID(),
    lastEntryID: 10000,
  }

  const fee = feeMaker(plant)
  const [open, paid, others] = [openSeeds(fee), paidSeeds(fee), paidByOthers(fee)]
  // Dates compare as text. A fee dated exactly at this limit is not yet due and stays open.
  const paidUntil = daysAgo(30)
  const due = plant.fees.filter(({ bizDate }) => bizDate < paidUntil).map((one): [Fee, Split?] => [one])
  const past = [...paid, ...due].toSorted(([a], [b]) => newerFirst(a, b))
  // Reversing puts the oldest first and also turns each day round: 88103 is settled before 88102,
  // then 88101. The balance is offered the full sum unless `means` says otherwise, as for 88104,
  // where it is 0 and 430 was paid online.
  for (const [one, means] of past.toReversed()) settle(books, [one], { balance: one.feeSum, ...means }, one.bizDate)
  // Must run before the latest and opening entries join the list, since those bring ids of their
  // own.
  for (const [at, entry] of books.entries.entries()) entry.id = 9401 + at

  // `due` was picked from the old list above, so the open seeds added here are not paid. The
  // result runs from oldest to newest.
  plant.fees = [...open, ...paid.map(([one]) => one), ...others, ...plant.fees].toSorted(newerFirst).toReversed()
  books.settled = [...books.settled, ...others].toSorted(newerFirst)
  // These have to be in before the next line, which subtracts what the list holds from today's
  // figures.
  books.entries.unshift(...latestEntries())
  books.entries.push(...openingEntries(books.entries))
  seedInvoices(books, plant)
  return books
}
