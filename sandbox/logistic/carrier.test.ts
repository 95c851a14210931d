/*
 * Follows a carrier's bills from quote to payment through requests to the sandbox. openCarrier
 * opens a sandbox for one company and gives helpers to ask, upload and download. What others do,
 * such as awarding a quote or signing an order, shows up only after decide, so the tests check the
 * state before and after it. The sums of feeList serve as a ledger: each step must move the same
 * amount from one sum to another.
 */
import { expect, test } from 'vitest'
import { createSandbox } from '../app.ts'
import { minus, plus, sum, times } from '../exact.ts'

/**
 * An empty text makes an empty picture, which the upload must refuse.
 */
const photo = (text = 'photo') => ({ fileName: '001.jpg', content: `data:image/jpeg;base64,${btoa(text)}` })

function openCarrier(corpID = 501) {
  const sandbox = createSandbox()
  async function post(path: string, body: object): Promise<any> {
    const headers = { Authorization: 'logistic.13800000001.a' }
    return (await sandbox.request(`/sandbox/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }
  // The company goes along under both names, since some paths read transCorpID and others corpID.
  // Fields of the body come last and win.
  const ask = (path: string, body = {}) => post(`logistic/trans/${path}`, { transCorpID: corpID, corpID, ...body })
  /** All pages of a list. */
  async function all(path: string, filter = {}) {
    const rows = []
    for (let pageNo = 1; ; pageNo++) {
      const { data } = await ask(path, { ...filter, pageNo })
      rows.push(...data.transBillMains)
      // Comparing with >= also ends the loop for an empty list, whatever small page count it
      // reports.
      if (pageNo >= data.pageCount) return rows
    }
  }
  return {
    ask,
    all,
    /** A step is taken, and refused the second time. */
    async once(path: string, body: object) {
      expect(await ask(path, body)).toMatchObject({ code: 200 })
      expect(await ask(path, body)).toMatchObject({ code: 400 })
    },
    decide: () => post('control/staff', { decide: 'now' }),
    upload: (applyID: unknown, ...imgList: object[]) => post('images/upload/uploadImage', { applyID, imgList }),
    download: async (url: string) => (await sandbox.request(url)).text(),
    order: async (id: number) => (await ask('queryLine', { id })).data?.[0],
    sums: async () => (await ask('feeList')).data,
  }
}

test('a bill goes from its quote to its payment, each step once, and the sums follow it', async () => {
  const { ask, all, once, decide, upload, download, order, sums } = openCarrier()
  const id = 7101
  let before = await sums()
  // Gives just the sums that changed since the last call and then makes the new ones the base, so
  // each call covers the steps since the one before.
  async function movedSums() {
    const after = await sums()
    const changes = Object.keys(after).map((key) => [key, minus(after[key], before[key])])
    before = after
    return Object.fromEntries(changes.filter(([, change]) => change))
  }

  const quote = { id, transPrice: '35', transType: 5002, transTypeName: '配车', totalMoney: '1001.00' }
  // The total must equal price times weight to the cent: one cent more than 1001.00 is refused.
  expect(await ask('saveQuote', { ...quote, totalMoney: '1001.01' })).toMatchObject({ code: 400 })
  await once('saveQuote', quote)
  expect(await order(id)).toBeUndefined()
  await decide()
  expect((await all('quote', { permit: 1 }))[0]).toMatchObject({ id, transTypeName: '配车', transMoneySum: 1001 })

  // Picking up needs vehicles first; the same call goes through after saveCarList.
  expect(await ask('savePickType', { id })).toMatchObject({ code: 400 })
  await once('saveCarList', { id, transCarIDs: '801,803' })
  await once('savePickType', { id })
  // Driving moves no money. The 1001 appears in moneySum1 once the order is signed.
  expect(await movedSums()).toEqual({})
  await decide()
  expect(await order(id)).toMatchObject({
    orderTransType: 4,
    transCars: [{ cartNo: '苏E52K18' }, { cartNo: '沪D83261' }],
  })
  expect(await movedSums()).toEqual({ moneySum1: 1001 })

  await once('insertClearApplyMng', { id: `${id}` })
  await decide()
  // Reconciling takes the amount out of moneySum1 and into moneySum2, of which moneySum3 is the
  // part still without an invoice.
  expect(await movedSums()).toEqual({ moneySum1: -1001, moneySum2: 1001, moneySum3: 1001 })

  // The answer's msg carries the key that ties the pictures to the invoice: they are uploaded
  // under it, and the invoice names it as fileApplyID.
  const key = (await ask('voiceList')).msg
  const invoice = { id: `${id}`, fileApplyID: key, invoiceNo: '77', applyMoney: '1001.00', voiceDate: '2000/3/5' }
  // One empty picture spoils the whole upload. The good one beside it isn't kept either, as the
  // invoice is still refused for want of a picture.
  expect(await upload(key, photo(), photo(''))).toMatchObject({ code: 500 })
  expect(await ask('insertVoice', invoice)).toMatchObject({ code: 400 })
  await upload(key, photo('first try'))
  // A second upload under the same key replaces the first, so a single file is found at the end.
  await upload(key, photo('second try'))
  await once('insertVoice', invoice)
  expect(await movedSums()).toEqual({ moneySum3: -1001, moneySum4: 1001, moneySum5: 1001 })
  await decide()
  // Payment moves the amount from moneySum5 to moneySum6; moneySum2 stays, as it spans both.
  expect(await movedSums()).toEqual({ moneySum5: -1001, moneySum6: 1001 })

  const [newest] = await all('voiceListTd')
  expect(newest).toMatchObject({
    realMoney: 1,
    voiceMain: { voiceNo: '77', corpbizDate: '2000-03-05', voiceSum: 1001 },
  })
  expect(newest.billFlowFiles).toHaveLength(1)
  expect(await download(newest.billFlowFiles[0].fileUrl)).toBe('second try')
})

test('the sums are those of the lists, and seeded records wait for the carrier', async () => {
  const { ask, all, decide, sums } = openCarrier()
  const seeded = await sums()
  // The sums were read before this and the lists are read after it, so they agree only if the
  // seeded records don't move by themselves.
  await decide()
  const freight = async (isMachining: number) =>
    sum(await all('clearApplyMng', { isMachining }), (bill) => times(bill.transPrice, bill.weight))
  expect(seeded).toMatchObject({
    moneySum1: await freight(0),
    moneySum7: await freight(1),
    moneySum3: sum<any>((await ask('voiceList')).data, (bill) => bill.applyMoney),
    moneySum4: sum(await all('voiceListTd'), (invoice) => invoice.voiceMain.voiceSum),
  })
  // What is reconciled is either without an invoice, invoiced and unpaid, or paid.
  expect(seeded.moneySum2).toBe(plus(seeded.moneySum3, seeded.moneySum5, seeded.moneySum6))
})

test('processing bills are reconciled once, with their pictures, unless a plant hinders it', async () => {
  const { ask, upload } = openCarrier()
  const { fileGUID } = (await ask('uPVoiceFileJG', { id: '7501' })).data
  const invoice = { fileGUID, invoiceNo: '1,2', procRate: '34001', procRateDate: '2026-01-05' }
  // The verdict is a number in msg: 0 is success, and the others are reasons to refuse. The
  // refused lists leave 7501 untouched, since it still goes through together with 7502.
  const verdict = async (id: string) => (await ask('insertClearApplyMngJGNew', { ...invoice, id })).msg
  expect(await verdict('7501')).toBe(1)
  await upload(fileGUID, photo())
  expect(await verdict('7501,7511')).toBe(-1)
  expect(await verdict('7501,7512')).toBe(2)
  expect(await verdict('7501,7502')).toBe(0)
  expect(await verdict('7501')).toBe(1)
})

test('an order is signed when all its bills of lading have their documents, however large', async () => {
  const { upload, decide, order } = openCarrier()
  // Ten million characters grow to over 13 million in base64, and two such pictures go in one
  // request.
  const large = photo('x'.repeat(10_000_000))
  expect(await upload(73211, large, large)).toMatchObject({ code: 201 })
  await upload(73212, photo())
  await decide()
  // Two of the three bills of lading have documents, so the order stays in state 3 even after
  // decide.
  expect(await order(7321)).toMatchObject({ orderTransType: 3 })
  await upload(73213, photo())
  await decide()
  expect(await order(7321)).toMatchObject({ orderTransType: 4 })
})

// Company 502 gets empty lists rather than errors, while steps on bills that exist for 501 are
// refused.
test('another company sees nothing and changes nothing', async () => {
  const { ask, all } = openCarrier(502)
  for (const list of ['quote', 'orderList', 'clearApplyMng', 'clearApplyMnged', 'voiceListTd']) {
    expect(await all(list, { permit: 0 })).toEqual([])
  }
  for (const list of ['myCar', 'myTransLine', 'voiceList']) expect((await ask(list)).data).toEqual([])
  expect(await ask('savePickType', { id: 7311 })).toMatchObject({ code: 400 })
  expect(await ask('insertClearApplyMng', { id: '7401' })).toMatchObject({ code: 400 })
})
