import { recognizeIdCard, recognizeVatInvoice } from '@/api/recognition'
import type { AttachmentFile, ReportedFile } from '@/common/attachments'
import { sameCode } from '@/common/codes'
import { settings } from '@/settings'
import { answered } from '@/shell/request'
import { getProduction } from '@/store/url'

export interface IdCard {
  name: string
  id: string
  /** "Front" is the side with the holder's data. */
  type: string
}

const cardProblems: { [errcode: string]: string } = {
  '101001': '图片中无法找到证件!',
  '-1': '系统错误，请稍后重试!',
  '101002': '图片数据无效!',
  '101000': '图片URL错误或拉取URL图像错误!',
}

/** The card on a stored picture, or why none was read. Only production reads; elsewhere one sample stands for all. */
export async function readIdCard(address: string): Promise<IdCard | string> {
  if (!getProduction()) return { name: settings.sampleCardName, id: settings.sampleCardNumber, type: 'Front' }
  const reply = await recognizeIdCard(address)
  try {
    const card = JSON.parse((answered(reply) && reply.data) || '{}') as IdCard & { errcode?: number | string }
    return sameCode(card.errcode, 0) ? card : (cardProblems[String(card.errcode)] ?? '操作失败!')
  } catch {
    return '操作失败!'
  }
}

/** Stored files don't tell what was read from them, and their uploader may be built anew or opened again. */
const invoiceNums = new Map<string, string>()
export const invoiceNumOf = (id: AttachmentFile['id']) => invoiceNums.get(String(id))

/** The number of the invoice on a stored picture, or why none was read. */
export async function readInvoice({ id, url }: ReportedFile): Promise<{ invoiceNum: string } | string> {
  const reply = await recognizeVatInvoice(url)
  if (!reply) return '操作失败!'
  if (!reply.words_result) return cardProblems['101001']!
  const invoiceNum = reply.words_result.InvoiceNum ?? ''
  invoiceNums.set(String(id), invoiceNum)
  return { invoiceNum }
}
