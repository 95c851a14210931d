/*
 * Creates a sandbox and wraps its `request` in helpers that act for one account. `ask` is the
 * base: it sends the account's header and parses the JSON answer, and the readers of orders and
 * wallet go through it. `upload` and `staff` call the sandbox directly, without that header.
 */
import { createSandbox } from '../../app.ts'

export type Form = { [field: string]: unknown }
/**
 * Flattens lines into indexed names: `{ weight: '10.3' }` as the first line of `orderDetails`
 * becomes `orderDetails[0].weight`.
 */
export const rows = (list: string, lines: Form[]): Form =>
  Object.fromEntries(
    lines.flatMap((line, at) => Object.entries(line).map(([name, value]) => [`${list}[${at}].${name}`, value])),
  )

/** For tests: a fresh merchants' back-end, asked as the screens ask it. */
export function asMerchant(account = '13800000001') {
  const sandbox = createSandbox()
  async function ask(path: string, form?: Form): Promise<any> {
    // An empty form is truthy, so `{}` still makes a POST; only leaving the form out makes a GET.
    const request = { method: form ? 'POST' : 'GET', body: form && JSON.stringify(form) }
    const headers = { Authorization: `zoral.${account}.a` }
    return (await sandbox.request(`/sandbox/zoral/${path}`, { ...request, headers })).json()
  }
  const data = async (path: string, form?: Form) => (await ask(path, form)).data

  return {
    ask,
    data,
    /** A form that goes as the query of a GET. */
    send(path: string, form: Form) {
      // An array repeats its name: `{ a: [1, 2] }` goes out as `a=1&a=2`.
      const pairs = Object.entries(form).flatMap(([name, value]) => [value].flat().map((one) => [name, String(one)]))
      return ask(`${path}?${new URLSearchParams(pairs)}`)
    },
    upload(applyID: number, tabletdID: number, nodeID: number) {
      const body = new FormData()
      body.set('file', new File(['x'], '凭证.jpg'))
      for (const [name, value] of Object.entries({ applyID, tabletdID, nodeID })) body.set(name, String(value))
      return sandbox.request('/sandbox/upload/upload/uploadMultipartFileList', { method: 'POST', body })
    },
    staff: (decide: string) =>
      sandbox.request('/sandbox/control/staff', { method: 'POST', body: JSON.stringify({ decide }) }),
    hub: (orderID: number) => data(`wechat/order/orderInfo?orderID=${orderID}`),
    wallet: async () => (await data('wechat/sale/saleIndex?orderID=90201')).availablePavexMoney,
    cancel: async (id: number) => (await ask(`cancel?vID=${id}`)).message,
  }
}
