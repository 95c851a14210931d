/*
 * Turns customer records into what the pages show: a short markup tip about credit, and a review
 * split into titled sections of labelled facts and files. Values pass through small helpers that
 * choose the first filled source, add a unit or put a dash for what is missing. No part of a
 * review has to be there: the same six sections come out even for an empty one.
 */
import type { Customer, CustomerReview, ReviewFile } from '@/api/reviews/customers'
import { asMarkup } from '@/common/asMarkup'
import { sameCode } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { money } from '@/common/figures'
import { orDash } from '@/common/texts'

/** Only these customers buy on credit. */
export const hasCredit = ({ custType }: Customer) => custType === '供应链业务'

/**
 * The lines are joined first and made into markup as a whole, so back-end text is escaped and each
 * newline becomes a `<br>`. `??` replaces only null and undefined: a term of 0 reads 0天, a null
 * one XXX天.
 */
export const creditTip = ({ positionmoney, creditterm, permitDate, expireDate }: Customer) =>
  asMarkup(
    [
      `额度：${positionmoney ?? 'XXX'}万元`,
      `账期：${creditterm ?? 'XXX'}天`,
      `评审通过时间：${permitDate?.split(' ')[0] ?? ''}`,
      `评审到期时间：${expireDate ?? ''}`,
    ].join('\n'),
  )

/**
 * One titled block of the review page.
 */
interface Section {
  title: string
  /**
   * Labels are the keys, so two facts of one section cannot share a label; the later would replace
   * the earlier.
   */
  facts: { [label: string]: Figure }
  /** The label of the fact that stands out. */
  main?: string
  /**
   * Missing where a section has no attachments at all; a label whose lists are empty still stands
   * here with an empty array.
   */
  files?: { [label: string]: ReviewFile[] }
}

/** The first value that is there. */
const either = (...values: Figure[]) => values.find((value) => value !== undefined && value !== null && value !== '')
/**
 * The unit stays even when the value is missing, so an undefined amount reads --万元.
 */
const withUnit = (value: Figure, unit: string) => `${orDash(value)}${unit}`

/**
 * Where both have a field, the application's value goes before the customer record's, and an empty
 * string counts as missing. Codes fall to a default when absent: `Number(undefined)` is NaN, so
 * 是否为外商投资 reads 否; a guarantee code other than 1 or 2 reads 单位; anything but 0 in `isRelated`
 * reads 有.
 */
export function reviewSections(review: CustomerReview): Section[] {
  // The names are close: the outcome is read from `applySale2`, the application itself from
  // `applySale`. Each of the four may be missing or null, which is why every read below uses `?.`.
  const { applySale2: result, applySale: sale, customer, applySaleLine: site } = review
  // Joins several attachment lists into one, in the order given; a missing or null list adds
  // nothing.
  const files = (...lists: CustomerReview['billFileList1'][]) => lists.flatMap((list) => list ?? [])
  return [
    {
      title: '评审结果',
      main: '可用额度',
      facts: {
        额度: withUnit(result?.positionMoney, '万元'),
        账期: withUnit(result?.creditTerm, '天'),
        Pavex比例: withUnit(result?.percentageHH, '%'),
        可用额度: `${money(result?.leftMoney)}元`,
        评审通过时间: result?.permitDate,
        评审到期时间: result?.expireDate,
      },
    },
    {
      title: '基本信息',
      facts: {
        注册类型: either(sale?.applyTypeName, customer?.custType),
        注册地址: either(sale?.regAddress, customer?.regAddress),
        注册资金: withUnit(either(sale?.regCapital, customer?.regCapital), '万元'),
        联系人: either(sale?.custContact, customer?.custContact),
        手机号码: either(sale?.custMobile, customer?.custMobile),
        联系地址: either(sale?.corpAddress, customer?.addr),
        办公电话: either(sale?.custTelNum, customer?.custTelNum),
        客户传真: either(sale?.custFaxNo, customer?.custFaxNo),
        银行账号: either(sale?.accountNo, customer?.accountNo),
        开户行: either(sale?.bankAccount, customer?.bankAccount),
        税务登记证件: either(sale?.taxNo, customer?.taxNo),
        网址: either(sale?.webUrl, customer?.webUrl),
      },
    },
    {
      title: '企业信息',
      facts: {
        行业分类: sale?.industryName,
        销售渠道: sale?.saleTypeName,
        土地性质: sale?.landTypeName,
        土地面积: withUnit(sale?.landAreaName, '平方米'),
        厂房性质: sale?.factoryTypeName,
        厂房面积: withUnit(sale?.factoryAreaName, '平方米'),
        企业性质: sale?.corpTypeName,
        出资方式: sale?.formInvestName,
        用料分类: sale?.mainProduct,
      },
    },
    {
      title: '合作信息',
      facts: { 是否为外商投资: Number(sale?.isForeign) ? '是' : '否' },
      files: { 评审附件: files(review.billFileList1, review.billFileList2) },
    },
    {
      title: '证件',
      facts: { 担保方式: sameCode(sale?.isWarrant, 1) ? '无' : sameCode(sale?.isWarrant, 2) ? '个人' : '单位' },
      files: { 评审附件: files(review.billFileList3) },
    },
    {
      title: '现场资料',
      facts: {
        '生产繁忙情况(月产值/万元)': withUnit(site?.workInfoName, '万元'),
        '机器设备新旧程度(设备产值万元)': withUnit(site?.newTypeName, '万元'),
        '原料及产成品价值(万元)': site?.procsTockName,
        '投产年限(年)': site?.producTionID,
        生产现场的整洁度: site?.sceneTypeName,
        有无关联企业: sameCode(site?.isRelated, 0) ? '无' : '有',
      },
      files: {
        办公场所照片: files(review.billFileList4),
        '厂房、车间照片': files(review.billFileList5),
        公司抬头照片: files(review.billFileList6),
      },
    },
  ]
}
