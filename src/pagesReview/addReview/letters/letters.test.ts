/*
 * Checks the letters that are opened with data in their address, and the texts of the registration
 * rules. The letters are read through their underlined blanks, in the order of the page. The
 * contract letter is judged by the address it gives to its embedded page, which is also requested
 * from the sandbox.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { settings } from '@/settings'
import { createSandbox } from '../../../../sandbox/app'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'
import carrier from '../rules/carrier'
import plant from '../rules/plant'
import supplier from '../rules/supplier'
import vip from '../rules/vip'

/**
 * The tags in the name must appear as plain characters. Were they taken as markup, `textContent`
 * would lose them and no longer equal `cust`.
 */
const company = { cust: '无锡<b>恒达</b>机械有限公司', mobile: '13900001111' }
const blanks = (app: OpenedApp) => [...app.top().querySelectorAll('u')].map((blank) => blank.textContent)

test('the authorisation names company, account and agent, and is dated today', async () => {
  const app = await openSystem('zoral')
  // Months count from 0, so this is 9 January, expected below as 01月09. The clock is set before
  // the letter opens, as the letter takes its date from it.
  vi.setSystemTime(new Date(2021, 0, 9))
  // Registered at once, so the real clock returns even when an assertion below fails.
  onTestFinished(() => void vi.useRealTimers())
  const agent = { contact: '周敏', cardNO: '32020419880612002X', contactTel: '13900002222' }
  await app.open('/pagesReview/addReview/authCertificate', { ...company, ...agent })

  const sites = settings.platformWebAddresses.join('、')
  expect(blanks(app)).toEqual([settings.platformCorpName, company.cust, sites, company.mobile])
  expect(app.text()).toContain('姓名：周敏身份证号：32020419880612002X代理人联系方式：13900002222')
  expect(app.text()).toMatch(/单位盖章：盖公章2021年01月09$/)
})

test('the e-mail letter leaves a blank for what is missing', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesReview/addReview/toEmailFile', company)
  // The missing value keeps its place as an empty text, so the values after it don't move up.
  expect(blanks(app)).toEqual([company.cust, '', settings.contractEmail, company.mobile])
})

async function contractAddress(isAdd?: string | boolean) {
  const app = await openSystem('zoral')
  // The address holds characters that mean something in a URL: unescaped, `#` would end the query
  // and `&` would start another parameter.
  const record = { corp: 'A&B', address: '钢城路8号#2&3=仓', mobile: '13800000001', oldID: 41103, applyRealNameID: 7 }
  await app.open('/pagesReview/addReview/toContractFile', { isAdd, ...record })
  return new URL(app.top().querySelector('object')!.getAttribute('src')!)
}

test.each([true, 'true'])('isAdd %j: the contract page gets all data of the new supplier intact', async (isAdd) => {
  const address = await contractAddress(isAdd)
  // Reading `searchParams` undoes the escaping, so the values must equal the originals. Fields
  // that weren't given are still sent, as empty texts, and the order counts too.
  expect([...address.searchParams]).toEqual([
    ['supplier.corp', 'A&B'],
    ['supplier.corpAddress', '钢城路8号#2&3=仓'],
    ['supplier.custFaxNo', ''],
    ['supplier.bankAccount', ''],
    ['supplier.accountNo', ''],
    ['supplier.custTelNum', ''],
    ['applyRealName.agentUserName', ''],
    ['applyRealName.agentMobile', ''],
    ['custMap.email', ''],
    ['custMap.taxNo', ''],
    ['user.userName', ''],
    ['user.mobile', '13800000001'],
  ])
  expect(await (await createSandbox().request(address.href)).text()).toContain('钢城路8号#2&amp;3=仓')
})

// The value may come as text from the page's address, so 'false', which JavaScript takes as true,
// must count as no.
test.each([false, 'false', '', undefined])('isAdd %j: the contract page gets only the ids', async (isAdd) => {
  const { href } = await contractAddress(isAdd)
  expect(href).toBe(`${settings.webHostBase}customer/toContractFile.html?supplier.id=41103&applyRealName.ID=7`)
})

test.each([
  { text: vip, entries: 17, headings: 7 },
  { text: supplier, entries: 28, headings: 10 },
  { text: carrier, entries: 31, headings: 10 },
  { text: plant, entries: 41, headings: 5 },
])('$text.title is whole and names the operator', ({ text: { data }, entries, headings }) => {
  // An `id` of 1 marks a heading. The counts guard against lost paragraphs, so adding or removing
  // one in the rules means changing its number in the table.
  expect(data).toHaveLength(entries)
  expect(data.filter(({ id }) => id === 1)).toHaveLength(headings)
  expect(data.some(({ info }) => info.includes(settings.platformCorpName))).toBe(true)
})
