import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { POST, type Values } from '@/shell/request'

export type CrewRole = 'receiver' | 'craneDriver' | 'unpackingWorker' | 'craneWorker'
/** A bill's crew. A role holds its persons' names with "," between them, and their ids with ";". */
export type PersonChoose = Received<Record<CrewRole, string> & Record<`${CrewRole}ID`, Id>>

export type Person = Received<{ id: Id; custName: string; imagePathBig: string }>

const setUrlAjax = <T>(path: string, body: Values) => POST<T>(path, body)
/** The first fifty of that name. */
export const searchPersons = (userNameTemp: string) =>
  setUrlAjax<Person[]>('wechat/person/searchProcCommonPersonMore', { userNameTemp, firstNum: 0, secondNum: 50 })
