/*
 * Plays a merchant who applies for guarantees and then uses them up with sales and payments,
 * checking the answer codes and the records read back. Staff act only when `decide` is called, one
 * step at a time: the first call grants or refuses an application, the next one signs what was
 * granted. Within a test the order of calls matters, since each expectation rests on the
 * applications, sales and payments before it.
 */
import { expect, test } from 'vitest'
import { asMerchant, rows, type Form } from './testing.ts'

function open(account?: string) {
  const zoral = asMerchant(account)
  const record = () => zoral.data('wechat/guarantee/dbsq', {})
  async function apply(fields: Form) {
    // Each application takes the id that the record offers for the next one. Fields given by a
    // test come later, so it can send a used id on purpose.
    const form = Object.entries({ id: (await record()).applyID, ...fields })
    const named = form.map(([name, value]) => [`applyGuarantee.${name}`, value])
    return zoral.send('guarantee/insertApplyGuprantee', Object.fromEntries(named))
  }
  const decide = () => zoral.staff('now')
  return {
    ...zoral,
    record,
    apply,
    decide,
    // Checks only that the application is accepted, not how it is decided, so it also serves for
    // one that gets refused.
    async obtain(fields: Form) {
      expect(await apply(fields)).toBe(1)
      await decide()
      await decide()
    },
    withdraw: (id: number) => zoral.ask(`guarantee/cancelApplyGuarantee?vID=${id}`),
    async sell(orderID: number) {
      const { orderDetails } = await zoral.data(`wechat/sale/saleIndex?orderID=${orderID}`)
      // Fixed prices make the money of a sale depend on its weights alone.
      const lines = orderDetails.map((line: Form) => ({ ...line, salePrice: '4000', purPrice: '3800' }))
      return (await zoral.ask('sale/apply?isShowon', rows('orderDetails', lines))).code
    },
    async pay(id: number) {
      const { purContractMain, conMoney } = await zoral.data(`wechat/pay/purPay?tempPurContractMain.id=${id}`)
      // The whole contract sum goes into `bckced` too, so all of the payment is deducted from the
      // guarantees.
      const { code } = await zoral.ask('pay/savePurPay', {
        'purContractMain.id': id,
        'applyPayMain.applyMoney': conMoney,
        'applyPayMain.bckced': conMoney,
        'applyPayMain.payAccountNo': purContractMain.supAccountNo,
      })
      return code
    },
  }
}
const total = (maxMoney: number, more?: Form) => ({ recordType: 1, maxMoney, valuationAmount: 2_000_000, ...more })
const company = (corpID: number, maxMoney: number, more?: Form) => ({ recordType: 2, corpID, maxMoney, ...more })

test('a total is granted up to its valuation, and counts once it is signed', async () => {
  const zoral = open('13800000004')
  const { applyID } = await zoral.record()
  // The file is uploaded under the offered id before the application exists, and shows up with it
  // later.
  await zoral.upload(applyID, 30, 1)
  // Asking for 3,000,000 on a valuation of 2,000,000 is accepted, and the grant below is cut to
  // the valuation. A second total is turned down while the first is waiting.
  expect([await zoral.apply(total(3_000_000)), await zoral.apply(total(1))]).toEqual([1, -4])
  expect(await zoral.apply(total(1, { id: applyID }))).toBe(-1)

  await zoral.decide()
  expect(await zoral.record()).toMatchObject({
    guarantee: null,
    ZEList: [{ id: applyID, permit: 1, isPermit: 0, grantAmount: 2_000_000, leftMoney: 0, files: [{}] }],
  })
  // Granted but unsigned, the total has nothing left to use, so the sale fails. Being decided, it
  // can't be withdrawn either.
  expect([await zoral.sell(90202), await zoral.withdraw(applyID)]).toEqual(['-7', -1])

  await zoral.decide()
  expect(await zoral.record()).toMatchObject({
    guarantee: { maxMoney: 2_000_000, leftMoney: 2_000_000 },
    ZEList: [{ isPermit: 1, files: [{}, { fileName: '保证函.pdf' }] }],
  })
  // The same sale now fails with another code: the total counts, but no guarantee for the customer
  // has been obtained.
  expect([await zoral.sell(90202), await zoral.sell(90204)]).toEqual(['-5', '-8'])
})

test("a sale needs enough of its customer's guarantee, and then uses it", async () => {
  const zoral = open()
  // The sale takes 40,000, so this grant is one cent short.
  await zoral.obtain(company(3008, 39_999.99))
  expect(await zoral.sell(90208)).toBe('-6')
  await zoral.obtain(company(3008, 50_000))
  expect(await zoral.sell(90208)).toBe('1')
  // The newer grant comes first and replaces the older, which has nothing left: 50,000 - 40,000 =
  // 10,000.
  expect((await zoral.record()).KHList.slice(0, 2)).toMatchObject([{ leftMoney: 10_000 }, { leftMoney: 0 }])
  expect((await zoral.data('wechat/sale/saleIndex?orderID=90208')).leftMoney).toBe(10_000)
  // A new limit may not lie below the 40,000 already in use.
  expect(await zoral.apply(company(3008, 39_999))).toBe(-3)
})

test("a payment needs the supplier's guarantee beside the total", async () => {
  const zoral = open('13800000004')
  await zoral.obtain(total(1_000_000))
  expect(await zoral.pay(9015052)).toBe(-1)
  await zoral.obtain(company(5002, 100_000))
  expect([await zoral.pay(9015052), await zoral.pay(9015053)]).toEqual([200, -1])
  // What is left drops only once the payment is approved. Its 38,000 then comes off both the total
  // and the supplier's guarantee.
  await zoral.decide()
  expect(await zoral.record()).toMatchObject({ guarantee: { leftMoney: 962_000 }, KHList: [{ leftMoney: 62_000 }] })
})

test('a cancelled application is never decided, and a refused one has its opinion', async () => {
  const zoral = open()
  const { applyID } = await zoral.record()
  // A second application for the same company is refused while the first is waiting.
  expect([await zoral.apply(company(3008, 50_000)), await zoral.apply(company(3008, 60_000))]).toEqual([1, -2])
  expect(await zoral.withdraw(applyID)).toBe(1)
  // This address makes the staff refuse the application.
  await zoral.obtain(company(3008, 50_000, { selfAddress: '拒绝路1号' }))

  const [refused, seeded] = (await zoral.record()).KHList
  expect([refused.permit, seeded.id, seeded.permit, await zoral.sell(90208)]).toEqual([-1, 122019, 0, '-5'])
  const log = await zoral.data(`public/showBillLogsForWeChat?billFlowLog.billID=${refused.id}&billFlowLog.modelID=122`)
  expect(log.billFlowLogNew).toMatchObject({ permitType: 2, remarkToOperator: expect.stringContaining('重新申请') })
})

test('a remote signing waits for the video and the letter', async () => {
  const zoral = open()
  async function afterUpload(slot: number) {
    await zoral.upload(122017, slot, 1)
    await zoral.decide()
    return (await zoral.record()).KHList.find(({ id }: Form) => id === 122017)
  }
  await zoral.record()
  // Slot 62 holds the video and slot 6 the letter. Staff had their turn after the video alone, and
  // the guarantee stayed unsigned.
  expect(await afterUpload(62)).toMatchObject({ isPermit: 0 })
  expect(await afterUpload(6)).toMatchObject({ isPermit: 1, leftMoney: 1_200_000 })
})
