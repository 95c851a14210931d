import { expect, test } from 'vitest'

const modules = import.meta.glob<string>('./**/*.ts', { query: '?raw', import: 'default', eager: true })

/** By the last part of a path: what files, pays, changes or withdraws something. */
const binds =
  /^(add|agency|apply[A-Z]|automatic|cancel|change|confirm|create|del|edit|frontRegist|insert|pavexCash|save|set[A-Z]|submit|sure|to(Delete|Pay)|tz|update|upload|voiceAdd)/
/** These only read, or hand out an id or a code; a payment's order binds nobody before it is paid. */
const only = new Set(
  `addressList addReviews addStock cancelPayment createNewID createPick createPickForZT createOutInit createSignInfo
  addBankinfo additional applyBackMoney applySaleSearch changeOwner editWareHouseOutMainCarForWareHouseOutMain
  insertApplyMoneyMSG surePickLineDetail uploadMultipartFileList`.split(/\s+/),
)
/** An endpoint's text, from its name to the next one. */
const endpoints = Object.entries(modules)
  .filter(([file]) => !file.includes('.test.'))
  .flatMap(([file, text]) =>
    text.split(/^(?=export (?:const|function|async function) )/m).map((code) => ({ file, code })),
  )

test('an endpoint whose path says that it binds says so itself', () => {
  const unmarked = endpoints.flatMap(({ file, code }) => {
    if (/\b(binding|lasting|filing|paying)\w*\(/.test(code)) return []
    const paths = [...code.matchAll(/['`][^'`\s]*\/(\w+)(?:\.html)?(?:\?[^'`]*)?['`]/g)].map(([, name]) => name!)
    return paths.filter((name) => binds.test(name) && !only.has(name)).map((name) => `${file}: ${name}`)
  })
  expect(unmarked).toEqual([])
})
