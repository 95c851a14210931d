/*
 * Describes the two guarantee applications side by side: their paths, record types, notes and the
 * texts for the back-end's refusal codes. Code that handles both can look up an entry by its
 * `Kind`.
 */
import { settings } from '@/settings'

export const notFiled = '提交失败,请联系Tevrin客服'
const totalPending = '您申请的总额担保评审还在审核中…'
const belowUse = '您申请的担保金额小于使用中的担保金额，请重新申请! '
/**
 * The company application appends notes numbered 4 and 5, so another shared note would upset its
 * numbering.
 */
const notes = [
  '1.请确保信息真实无误，填写的信息越全，获得额度相应越高。(*为必填项)；',
  '2.担保额度扣除：采购付款申请提交时扣除；',
  '3.担保额度释放：采购合同结算后释放。',
]
/** By the back-end's code. */
type Refusals = { [code: string]: string | undefined }

/** What differs between the two applications, apart from their fields. */
export const kinds = {
  total: {
    tab: '总额申请',
    path: '/pagesGuarantee/guarantee/totalApply',
    recordType: 1,
    list: 'ZEList',
    records: '/pagesGuarantee/guarantee/applyDetail',
    notes,
    refusals: { '-1': notFiled, '-3': belowUse, '-4': totalPending } as Refusals,
  },
  company: {
    tab: '单位担保申请',
    path: '/pagesGuarantee/guarantee/totalCustomers',
    recordType: 2,
    list: 'KHList',
    records: '/pagesGuarantee/guarantee/customerDetail',
    notes: [
      ...notes,
      `4.欠款业务：采购合同须加盖鲜章。但对${settings.exemptPlatformNames.join('、')}这五家企业的采购付款附件无要求。`,
      '5.现款业务：对采购付款附件不做强制要求。',
    ],
    refusals: { '-1': notFiled, '-2': '该客户的担保评审还在审核中…', '-3': belowUse, '-4': totalPending } as Refusals,
  },
} as const

/**
 * Derived from the keys, so a new entry above extends the type by itself.
 */
export type Kind = keyof typeof kinds
