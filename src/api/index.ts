import { GET, POST } from '@/shell/request'

// The platform passes a signed-in user on to one of the systems, with an id that is good once.
export const searchPersonalRoleToken = () => POST<string>('api/basic/searchPersonalRoleToken')
/** Merchants and wallet; a refusal has its text in place of the user. */
export const isPavex = <Entered>(loginGuid: string) =>
  POST<Entered>('wechat/login/loginByGuid', undefined, { loginGuid })
export const isDispatch = (loginGUID: string) => POST<string>('wechat/login/checkLoginToken', undefined, { loginGUID })
export const isLogistic = (loginGUID: string) => POST<string>('trans/checkLoginToken', { loginGUID })

interface PrintedDocument {
  id: number | string
  /** 1 sales contract, 2 purchase contract, 3 transport instruction, 4 processing order, 5 bill of lading, 6 piece and
   * weight list, 7 pick-up authorisation, 8 transfer of goods title. */
  type: number | string
  orderID: number | string
  purID?: number | string
}
/** Where a document can be seen and printed. */
export const goPrintDanJuByID = (document: PrintedDocument) =>
  GET<{ url?: string }>('wechat/index/goPrintDanJuByID', { ...document, wid: document.id })
