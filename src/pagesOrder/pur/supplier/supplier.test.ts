/*
 * Plays the choice of a supplier through the opened page: the name is searched, the supplier is
 * vetted by one request after another, a contact and its bank account follow, and 确定 puts the
 * result into three storage keys. Many tests look at the last request, which tells where the
 * vetting has ended. The later ones hold answers back to settle which choice counts when they
 * arrive late. A hold or a steered answer has to be in place before the tap that causes its
 * request.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../../tests/openApp'

const path = '/pagesOrder/pur/supplierInfo'
/**
 * Reads what 确定 leaves behind, in a fixed order: the supplier, its contact, its wallet share. A
 * key without a value gives undefined.
 */
const stored = () => (['purCorpName', 'purCustInfo', 'purUsedPavex'] as const).map((key) => storage.get(key))

async function openChoice() {
  const app = await openSystem('zoral')
  // Both parameters come back in the requests: `permit` as `supplier.selectUserID`, `sum` in the
  // review check.
  const open = () => app.open(path, { permit: 1, sum: 38000.5 })
  await open()
  return {
    ...app,
    reopen: open,
    supplier: () => app.field('请选择').value,
    async choose(name: string) {
      await app.type('请选择', name)
      // The list may still show the suppliers of before, so the click waits until its first entry
      // bears the name.
      await vi.waitFor(() => expect(app.top().querySelector('li')?.textContent).toContain(name))
      app.top().querySelector('li')!.click()
      await app.settle()
    },
    async chooseContact(mobile: string) {
      await app.tap('联系人及账号')
      await app.tap(mobile)
    },
  }
}

test('the suppliers are listed on arrival while none is chosen, and cost no step back', async () => {
  const app = await openChoice()
  await vi.waitFor(() => expect(app.text()).toContain('岑北钢铁销售有限公司'))
  // A single 返回 has to leave the page, even with the list open.
  await app.tap('返回')
  await vi.waitFor(() => expect(stack.at(-1)!.path).not.toBe(path))
})

test('a vetted supplier is stored with its contact and wallet share, and is whole when confirmed a second time', async () => {
  const app = await openChoice()
  await app.choose('岱北')
  expect(app.toast()).toBe('大侠你好，该供应商风险等级较高，采购付款时需使用5%Pavex进行采购，请谨慎合作')
  // The array has to match in length too, so these seven requests are all there are. Their order
  // is that of the checks, with the contacts asked for only after the last one has passed.
  expect((await app.sent()).map((request) => [request.path, request.query])).toMatchObject([
    ['data/selectSupplierListTop', {}],
    ['data/listSupplier', { 'supplier.memoCode': '岱北', 'supplier.selectUserID': '1' }],
    ['pur/testIsNeedReview', { corpID: '5005', sum: '38000.5' }],
    ['pur/testIsHavaSuSong', { corpID: '5005' }],
    ['pur/testIsAuthZfb', { corpID: '5005' }],
    ['resource/checkIsVoice', { 'tempPurContractMain.supID': '5005' }],
    ['data/searchCustMap', { 'custMap.corpID': '5005' }],
  ])
  await app.tap('确定')
  expect(app.toast()).toBe('请选择联系人')

  await app.chooseContact('13700001009')
  await app.tap('确定')
  const chosen = stored()
  expect(chosen).toMatchObject([
    { supName: '岱北不锈钢有限公司', purSupId: 5005, levelType: 2, contactTel: '0510-83001005' },
    { custMapID: 50051, gongFangTelNo: '0510-83001005', accountNo: '1103020109805006014', contactTel: '13700001009' },
    { supUsedPavex: 1, supPavexPercent: 5 },
  ])

  // The page is filled from storage this time. Confirming without a new choice must not lose any
  // field that only the look-ups had supplied.
  await app.reopen()
  expect(app.text()).toContain('1103020109805006014')
  await app.tap('确定')
  expect(stored()).toEqual(chosen)

  // An emptied name is a valid answer and clears all three keys, unlike a name that was typed but
  // not chosen.
  await app.reopen()
  await app.type('请选择', '')
  await app.tap('确定')
  expect(stored()).toEqual([undefined, undefined, undefined])
})

// The last column is where the vetting stops. The first two are refused by their record in the
// list, before any check is sent; a lawsuit ends it at the second check, and goods or invoices
// still owed at the last.
test.for([
  ['澜江', '该客户为异常客户，无法与其进行交易。详情请咨询风控部！', 'data/listSupplier'],
  ['衡川', '该单位评审为“单笔单议”，存在执行中的采购合同，现无法再次选择此单位！', 'data/listSupplier'],
  ['昱海', '该供应商已涉诉，禁止向其采购，请选择其他供应商', 'pur/testIsHavaSuSong'],
  ['稷南', '该供应商还存在186420.5元货物未入库，待货物入库后再进行交易。！', 'resource/checkIsVoice'],
  ['祁北', '该供应商还存在92300元采购发票未收回，待发票回收后再进行交易。！', 'resource/checkIsVoice'],
])('%s is refused, and takes the earlier choice with it', async ([name, reason, lastAsked]) => {
  const app = await openChoice()
  // A complete choice comes first, so that the refusal has a supplier, a contact and an account to
  // clear.
  await app.choose('岑北')
  await app.chooseContact('13700001001')
  await app.choose(name!)
  expect(app.toast()).toBe(reason)
  expect((await app.sent()).at(-1)!.path).toBe(lastAsked)
  expect([app.supplier(), app.field('联系人及账号').value]).toEqual(['', ''])
  expect(app.text()).not.toContain('工商银行')
})

// The first is stopped by its record in the list, the second by the verdict 2 of the review check.
// Each has its own question and its own destination.
test.for([
  ['岑东', '该单位评审已过期', '确定', '/pages/resource/resource', '评审中心'],
  ['沣北', '该单位需进行单位评审', '去评审', '/pagesReview/review/reviewList', '沣北物资有限公司流程节点现场资料上传'],
])('%s has to be reviewed first', async ([name, question, button, place, shown]) => {
  const app = await openChoice()
  await app.choose(name!)
  expect(app.text()).toContain(question)
  await app.tap('取消')
  expect(app.supplier()).toBe('')
  await app.choose(name!)
  await app.tap(button!)
  expect(stack.at(-1)!.path).toBe(place)
  expect(app.text()).toContain(shown)
})

test('a supplier whose review was for a single deal that is over has to be reviewed again', async () => {
  const app = await openChoice()
  // `isOverDate` is 0, so only `onlyOne` can be the reason here. The codes are strings, which must
  // count like numbers.
  const body = [{ corpID: 5009, corp: '岑东型钢有限公司', onlyOne: '2', isOverDate: '0' }]
  await app.steer({ backend: 'zoral', path: 'data/listSupplier', body })
  await app.choose('岑东')
  expect(app.text()).toContain('该单位评审已过期')
  await app.tap('取消')
  expect([app.supplier(), (await app.sent()).at(-1)!.path]).toEqual(['', 'data/listSupplier'])
})

test('a name that was typed but not chosen is told, and leaves the supplier of before', async () => {
  const app = await openChoice()
  await app.choose('岑北')
  await app.chooseContact('13700001001')
  await app.tap('确定')
  const chosen = stored()
  await app.reopen()
  await app.enter('请选择', '沣南')
  await app.tap('确定')
  // The typed text stays in the field and the page stays open, while storage still holds the
  // earlier supplier.
  expect([app.toast(), app.supplier(), stack.at(-1)!.path]).toEqual(['请从列表中选择', '沣南', path])
  expect(stored()).toEqual(chosen)
})

test('a missing agent and a shared number are warned of, and stop nothing', async () => {
  const app = await openChoice()
  await app.choose('祁门')
  expect(app.text()).toContain('该供应商单位代理人需按系统要求重新评审核实')
  // The contacts are asked for only after the vetting has passed, so this request shows that the
  // notice did not stop it.
  expect(await app.sent('searchCustMap')).toHaveLength(1)
  await app.tap('确定')

  await app.choose('昱衡')
  await app.chooseContact('13700001006')
  expect(app.toast()).toBe('该手机号和衡川板材有限公司代理人卫知秋的一样，请及时核查！')
  await app.tap('确定')
  expect(storage.get('purCorpName')?.supName).toBe('昱衡金属材料(无锡)有限公司')
})

// A failed request gives no reply at all, which must not count as a pass. The checks after it are
// not sent.
test.for(['pur/testIsNeedReview', 'pur/testIsHavaSuSong', 'pur/testIsAuthZfb', 'resource/checkIsVoice'])(
  'without an answer to %s nobody is chosen',
  async (check) => {
    const app = await openChoice()
    await app.steer({ backend: 'zoral', path: check, status: 502 })
    await app.choose('岑北')
    expect([app.toast(), app.supplier()]).toEqual(['网关错误!', ''])
    expect((await app.sent()).at(-1)!.path).toBe(check)
  },
)

/**
 * The code alone doesn't make a failure: a reply whose `msg` is a whole number is still read as a
 * verdict. This one has a text there.
 */
const wentWrong = { code: 500, msg: '系统异常' }
test.for<[string, unknown]>([
  ['pur/testIsNeedReview', wentWrong],
  ['pur/testIsHavaSuSong', wentWrong],
  ['pur/testIsHavaSuSong', '<html>'],
  ['pur/testIsAuthZfb', ''],
  ['resource/checkIsVoice', wentWrong],
  ['data/searchCustMap', wentWrong],
])('%s answering %j has not checked anybody', async ([check, body]) => {
  const app = await openChoice()
  await app.steer({ backend: 'zoral', path: check, body })
  await app.choose('岑北')
  expect([app.toast(), app.supplier()]).toEqual(['查询失败，请重新选择', ''])
  expect((await app.sent()).at(-1)!.path).toBe(check)
})

test('a bank look-up that went wrong is not taken for a contact without an account', async () => {
  const app = await openChoice()
  await app.choose('岑北')
  await app.steer({ backend: 'zoral', path: 'pur/searchDefaultBank', body: wentWrong })
  await app.chooseContact('13700001001')
  expect([app.toast(), app.field('联系人及账号').value]).toEqual(['查询失败，请重新选择', ''])

  // An empty answer here means that the contact has no account, and it may still be chosen. For a
  // check of the supplier the same empty answer is a failure.
  await app.steer({ backend: 'zoral', path: 'pur/searchDefaultBank', body: '' })
  await app.chooseContact('13700001001')
  await app.tap('确定')
  expect(storage.get('purCustInfo')?.custMapID).toBe(50011)
})

test('a refusal that comes after the page was left is not told over the supplier of the purchase', async () => {
  const app = await openChoice()
  // The verdict is held until the page is gone. Vetting asks whether the choice still stands
  // before it reads a reply, so the refusal is dropped.
  const refuse = app.hold('testIsHavaSuSong')
  await app.choose('昱海')
  await back()
  await refuse()
  expect(app.toast()).toBe('')
})

test('what is typed while a choice is being checked stays', async () => {
  const app = await openChoice()
  const vetted = app.hold('testIsHavaSuSong')
  await app.choose('岑北')
  // Typing withdraws the choice under way, so the late verdict may not write its supplier over the
  // new text.
  await app.enter('请选择', '沣南')
  await vetted()
  expect(app.supplier()).toBe('沣南')
})

test('only the newest choice counts, and 确定 waits for its bank account', async () => {
  const app = await openChoice()
  const vetFirst = app.hold('testIsHavaSuSong')
  await app.choose('昱海')
  await app.choose('岑北')
  // The refusal of the first supplier arrives once the second has been chosen, and must neither be
  // told nor clear the field.
  await vetFirst()
  expect([app.toast(), app.supplier()]).toEqual(['', '岑北钢铁销售有限公司'])

  await app.steer({ backend: 'zoral', path: 'pur/searchDefaultBank', status: 500 })
  await app.chooseContact('13700001001')
  expect(app.field('联系人及账号').value).toBe('')

  // Each look-up gets its own hold, so that the two answers can be released one by one.
  const tellFirstBank = app.hold('searchDefaultBank')
  await app.chooseContact('13700001001')
  const tellSecondBank = app.hold('searchDefaultBank')
  await app.chooseContact('13700001002')
  // Tapped while both look-ups are open. The answer for the first contact must not complete it;
  // only that for the second stores the choice and its account.
  await app.tap('确定')
  await tellFirstBank()
  expect(stack.at(-1)!.path).toBe(path)
  expect(app.text()).not.toContain('工商银行')
  await tellSecondBank()
  expect(storage.get('purCustInfo')).toMatchObject({ custMapID: 50012, bankAccount: '中国建设银行无锡惠山支行' })
})

test('a contact keeps its own bank account when news of the one chosen before comes late', async () => {
  const app = await openChoice()
  await app.choose('昱衡')
  // Both answers belong to the first contact, whose number is one that brings the warning of a
  // shared number. Released late, they may neither warn nor replace the account of the second
  // contact.
  const late = [app.hold('searchDefaultBank'), app.hold('checkMobileIsAgentedByCustMapID')]
  await app.chooseContact('13700001006')
  await app.chooseContact('13700001005')
  for (const answer of late) await answer()
  expect(app.toast()).toBe('')
  await app.tap('确定')
  expect(storage.get('purCustInfo')).toMatchObject({ custMapID: 50031, bankAccount: '中国工商银行无锡分行' })
})
