/*
 * Builds the parts of the sent form that don't depend on one column. `sharedForm` gives the keys
 * common to all kinds, and a column's own form is spread over it. `fieldsOf` turns chosen fields
 * of an object into prefixed keys, so nothing else in a draft goes out by accident.
 */
import { formFields, pick } from '@/common/formMap'
import { storage } from '@/shell/storage'
import type { Draft } from '../shared/draft'
import { applications, kinds } from '../shared/kinds'
import { isByPhotos } from '../shared/scene/rules'

/** The named fields of a record, under its prefix. */
export const fieldsOf = <Of extends object>(prefix: string, record: Of, ...names: (keyof Of)[][]) =>
  formFields(prefix, pick(record, names.flat()))

/** The keys that applications of all kinds send. */
export function sharedForm(draft: Draft) {
  // The kind decides both the `type` that is sent and which of the draft's ids becomes the real
  // name's `ID`. In the company's fields below, `draft.custMap` is spread last and wins over
  // `draft.company`.
  const { type, realNameID } = applications[draft.kind]
  const user = storage.get('userInfo')
  return {
    type,
    ...fieldsOf(
      'custMap',
      { ...draft.company, ...draft.custMap },
      ['cust', 'mobile', 'isList', 'taxNo', 'legalPerson', 'actualPerson', 'cardNO'],
      ['bankofposit', 'accountNo', 'usdBankAddress', 'usdSwiftCode'],
      ['currency', 'regCapital', 'regDate', 'alreadyPaidMoney', 'businessTime', 'checkMoney'],
      ['telNo', 'email', 'custfax', 'webSite', 'detailAreas', 'reg_Addr'],
    ),
    ...formFields('custMap', { isUsd: 1, fromUserId: user?.id, fromUserName: user?.userName }),
    ...fieldsOf(
      'applyRealName',
      { ...draft.realName, invoice: draft.realName.invoice ?? '' },
      ['invoice', 'corpTypeName', 'corpType', 'companyType', 'conType', 'custSortName', 'custSort'],
      ['agentUserName', 'agentMobile'],
    ),
    ...formFields('applyRealName', { permitUserType: 1, ID: draft.ids[realNameID] }),
    ...fieldsOf(kinds[draft.kind].record, draft.record, ['id', 'oneself', 'annexType']),
    radio: 'on',
    ...(!isByPhotos(draft) && { selectMethod: draft.selectMethod }),
  }
}

/** The merchant has ticked the rules, and takes the review on. */
export function acceptanceFields({ kind }: Draft) {
  // Without stored user data the operator's id and name are undefined, while `isSelect` is still
  // 1.
  const user = storage.get('userInfo')
  return {
    checkbox: 'on',
    ...formFields(kinds[kind].record, { isSelect: 1, selectOperatorID: user?.id, selectOperator: user?.userName }),
  }
}
