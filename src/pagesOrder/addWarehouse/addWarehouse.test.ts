/*
 * Files a new company with its warehouse through the opened page, and checks the rules on single
 * fields by calling problemOf directly. Leaving the name field starts two look-ups, one for a
 * company that exists already and one in the register, whose answer fills other fields; a submit
 * waits for them too. Several tests hold an answer while the user types, changes the name or goes
 * back, because a late answer must neither overwrite input nor file anything.
 */
import { expect, test } from 'vitest'
import { back } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../tests/openApp'
import { newCompany, problemOf, type CompanyForm } from './rules'

/**
 * Keyed by label so that fillIn can type them in a loop. The phone number has a space after the
 * brackets, which the landline pattern in the rules does not admit, so it must be gone before the
 * check.
 */
const typed = {
  公司税号: '91320200MA00000001',
  开户银行: '沣南银行',
  银行账号: '6200001',
  手机号码: '(021) 66001234',
  固定电话: '021-66001234',
  传真号码: '021-66001235',
  注册地址: '上海市宝山区1号',
}

async function openForm(system?: OpenedApp) {
  const app = system ?? (await openSystem('zoral'))
  await app.open('/pagesOrder/addWarehouse/addWarehouse')
  return {
    ...app,
    register: (body: object) => app.steer({ backend: 'zoral', path: 'depot/searchCorpInfoByName.html', body }),
    async name(text: string) {
      await app.type('公司名称', text)
      // The look-ups hang on leaving the field, and the event stands in for that; tests that skip
      // it leave the name unchecked.
      app.field('公司名称').dispatchEvent(new Event('blur'))
      await app.settle()
    },
    async fillIn() {
      await app.tap('企业性质')
      await app.tap('民营')
      for (const [label, text] of Object.entries(typed)) await app.type(label, text)
    },
  }
}

test('a company is looked into under its cleaned name and filed as shown, and the form stays', async () => {
  const app = await openForm()
  await app.register({ statusCd: 200, taxNo: '9'.repeat(18), bankName: '岑北银行', bankCard: null })
  await app.name('澜川（上海） 123仓储')
  // Full-width brackets become plain ones, and the space and the digits 123 are dropped. The bank
  // card that came as null shows as an empty field.
  expect(['公司名称', '开户银行', '银行账号'].map((label) => app.field(label).value)).toEqual([
    '澜川(上海)仓储',
    '岑北银行',
    '',
  ])

  await app.fillIn()
  await app.type('仓库名称', 'A&B库')
  await app.tap('提交')
  expect(app.toast()).toBe('添加成功，等待确认')
  // Three requests in all: two look-ups and the filing. A name that was checked on leaving its
  // field isn't looked up again by the submit, and the typed bank replaces the one from the
  // register.
  expect(await app.sent(/^depot\//)).toMatchObject([
    { body: { 'custMap.cust': '澜川(上海)仓储' } },
    { query: { corpname: '澜川(上海)仓储' } },
    {
      query: {
        'corp.corpType': '101006',
        'corp.corpTypeName': '民营',
        'custMap.cust': '澜川(上海)仓储',
        'custMap.bankofposit': '沣南银行',
        'custMap.contact': '',
        'custMap.reg_Addr': '上海市宝山区1号',
        'depot.depotName': 'A&B库',
      },
    },
  ])
  await app.tap('提交')
  expect(app.toast()).toBe('该仓库尚待审核')
})

// A failed check bars the filing as a refusal does. In the last row the register accepts the
// company but changes fields, so the user has to see them before anything is sent.
test.each([
  ['depot/checkCorpExists.html', { body: { status: '2' } }, '公司名称已存在，不能提交!'],
  ['depot/checkCorpExists.html', { status: 500 }, '服务器内部错误!'],
  ['depot/searchCorpInfoByName.html', { body: { statusCd: 201 } }, '你的公司名称尚未在工商局注册，不能提交!'],
  ['depot/searchCorpInfoByName.html', { body: { statusCd: 1, status: '注销' } }, '你的公司经营状态:注销，不能提交!'],
  [
    'depot/searchCorpInfoByName.html',
    {
      body: {
        statusCd: 200,
        taxNo: '9'.repeat(18),
        bankName: '岑北银行',
        bankCard: '1',
        address: '某路',
        fixedTel: '66001234',
      },
    },
    '已按工商信息更新，请核对后再提交',
  ],
])('the button waits for the check of a name that is still being typed: %s %j', async (path, reply, told) => {
  const app = await openForm()
  await app.fillIn()
  await app.type('公司名称', '澜川仓储有限公司')
  await app.steer({ backend: 'zoral', path, ...reply })
  await app.tap('提交')
  expect([app.toast(), await app.sent('addCorp')]).toEqual([told, []])
})

test("a late answer of the register brings no other company's data, and leaves what was typed meanwhile", async () => {
  const app = await openForm()
  await app.register({ statusCd: 200, bankName: '旧银行', taxNo: '旧税号' })
  const answerFirst = app.hold('searchCorpInfoByName')
  await app.name('澜川仓储有限公司')
  await app.register({ statusCd: 200, bankName: '新银行', taxNo: '新税号' })
  const answerSecond = app.hold('searchCorpInfoByName')
  await app.name('岱川仓储有限公司')
  await app.type('开户银行', '沣南银行')
  // The answers arrive in reverse order. The first belongs to a name that has been replaced and
  // must be dropped, while the second may fill the tax number but not the bank typed in the
  // meantime.
  await answerSecond()
  await answerFirst()
  expect([app.field('公司税号').value, app.field('开户银行').value]).toEqual(['新税号', '沣南银行'])
})

test("what the register told of one company doesn't stay under the name of the next", async () => {
  const app = await openForm()
  await app.register({ statusCd: 200, taxNo: '旧税号', bankName: '旧银行', bankCard: '62', address: '旧路' })
  await app.name('澜川仓储有限公司')
  await app.type('注册地址', '新路')
  // This answer brings no data and is no refusal. The three values that came from the register are
  // emptied, and the address typed over the register's stays.
  await app.register({ statusCd: 115 })
  await app.name('岱川仓储有限公司')
  const labels = ['公司税号', '开户银行', '银行账号', '注册地址']
  expect(labels.map((label) => app.field(label).value)).toEqual(['', '', '', '新路'])
})

// Each row changes a form that is otherwise sound. With a tax number of 17 digits and no fax
// number, the fax is told first, since empty fields come before lengths.
test.each<readonly [Partial<CompanyForm>, string | undefined]>([
  [{ corpType: undefined, cust: '' }, '请选择企业类型!'],
  [{ bankofposit: '123', accountNo: '' }, '开户银行只允许输入汉字.'],
  [{ accountNo: '62 00' }, '银行账号只允许输入数字.'],
  [{ taxNo: '1'.repeat(17), custfax: '' }, '请填写传真号码!'],
  [{ taxNo: '1'.repeat(19) }, '请填写18位税号。'],
  [{ cust: '澜川仓储库' }, '公司名称只能输入汉字或英文,且必须大于5个字符'],
  [{ cust: 'Tevrin仓储' }, '大侠，您好！您填写的公司名称含有“Tevrin”二字，请重新填写!'],
  ...['1234', '234567890', '138000000012'].map((contactTel) => [{ contactTel }, '请填写正确的手机号码'] as const),
  ...['13800000001', '021-66001234', '66001-12'].map((contactTel) => [{ contactTel }, undefined] as const),
])('%j is told: %s', (change, told) => {
  const sound = {
    corpType: 101006,
    cust: '澜川仓储公司',
    taxNo: '1'.repeat(18),
    bankofposit: '沣南1行',
    accountNo: '1',
  }
  const rest = { contactTel: '66001', telNo: '1', custfax: '1', reg_Addr: '某路' }
  expect(problemOf({ ...newCompany(), ...sound, ...rest, ...change })?.text).toBe(told)
})

test('whoever goes back during the look-up has called the filing off', async () => {
  const system = await openSystem('zoral')
  // A page underneath gives the later step back somewhere to go.
  await system.open('/pages/order/order')
  const app = await openForm(system)
  await app.fillIn()
  const answer = app.hold('checkCorpExists')
  await app.type('公司名称', '澜川仓储')
  await app.tap('提交')
  // Not awaited, so the held check is answered right after the leaving has begun.
  void back()
  await answer()
  expect([await app.sent('addCorp'), app.toast()]).toEqual([[], expect.stringContaining('已离开页面，操作没有完成')])
})
