/*
 * Checks how the company-information service's answers are read and how a review's business types
 * are worded. Handmade answers go straight into the readers, so nothing is fetched.
 */
import { expect, test } from 'vitest'
import { readAdmission, readCompanyData } from './companyData'
import { companyFacts } from './companyFacts'
import { newDraft } from './draft'

/**
 * Each source is a JSON text inside the answer, hence the nested `stringify`. Without `result` the
 * second source becomes "{}".
 */
const answer = (Result: object | null, result?: object) => ({
  condition: 1,
  GetBasicDetailsByName: JSON.stringify({ Status: '200', Result }),
  baseinfo: JSON.stringify({ result }),
})

// A tie keeps the first source, so 500万美元 beats 500万人民币. "-" is no number and loses to the second
// source. With no capital at all the amount is "0" and the currency is left out.
test.each([
  ['1000万元人民币', '1200万人民币', 'both', '1200', '人民币'],
  ['1000万元人民币', '1200万人民币', 'first', '1000', '人民币'],
  ['500万美元', undefined, 'both', '500', '美元'],
  ['500万美元', '500万人民币', 'both', '500', '美元'],
  ['0', '300万人民币', 'both', '300', '人民币'],
  ['-', '300万人民币', 'both', '300', '人民币'],
  [null, undefined, 'both', '0', undefined],
] as const)('the capitals %s and %s, with %s read, give %s %s', (first, second, capitals, amount, currency) => {
  const given = answer({ RegistCapi: first, RecCap: first }, { regCapital: second, actualCapital: second })
  const company = readCompanyData(given, { capitals })
  expect([company.regCapital, company.alreadyPaidMoney, company.currency]).toEqual([amount, amount, currency])
})

test('broken or missing parts leave the others readable', () => {
  // `TeamEnd` is null, so the term below ends in a bare hyphen.
  const dates = { StartDate: '2018-03-01 00:00:00', TermStart: '2018-03-01 00:00:00', TeamEnd: null }
  const given = { ...answer(dates), GetInfo: '<html>', SuspectedActualControl: 'null' }
  expect(readCompanyData(given, { capitals: 'both' })).toMatchObject({
    regDate: '2018-03-01',
    businessTime: '2018-03-01-',
    webSite: '',
    actualPerson: '',
  })
  // A status other than 200 ends the reading, and only `isGoodcompany` is left.
  const unknown = { condition: 0, GetBasicDetailsByName: '{"Status":"201"}' }
  expect(readCompanyData(unknown, { capitals: 'both' })).toEqual({ isGoodcompany: 0 })
})

test.each([
  ['2,', '欠款'],
  ['1,3,', '现款,款到卸货'],
  ['2', '欠款'],
  [null, ''],
])('the business types %j read "%s"', (conType, text) => {
  // `trade[1]` is found by position, so a row put before it in that block breaks this test.
  const { trade } = companyFacts(newDraft({ kind: 'vip', mode: 'view', realName: { conType } }))
  expect(trade[1]!.value).toBe(text)
})

test('an answer without a grade is M, and only a plain no clears a risk', () => {
  // The text "0", the 2 and the missing `relationShip` all become 1, while an empty text stays
  // empty.
  expect(readAdmission({ isBreakPromise: 0, isLitigation: '', isPersonChange: '0', isSamePerson: 2 })).toMatchObject({
    taxGrade: 'M',
    isBreakPromise: 0,
    isLitigation: '',
    isPersonChange: 1,
    isSamePerson: 1,
    relationShip: 1,
  })
})
