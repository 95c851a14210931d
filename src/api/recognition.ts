import { settings } from '@/settings'
import { answered, bare, direct, type Reply } from '@/shell/request'
import { getAccessToken, getOcrIdcard } from './common'

/** What an uploaded picture shows. `data` is JSON text: `errcode` 0, `name`, `id` and `type` of the card. */
export async function recognizeIdCard(address: string): Promise<Reply<string>> {
  const reply = await getAccessToken()
  if (!answered(reply)) return reply
  const accessToken = tokenIn(reply.data)
  return accessToken ? getOcrIdcard({ accessToken, imgUrl: address }) : {}
}

function tokenIn(text?: string | null): string | undefined {
  try {
    return JSON.parse(text ?? '').access_token
  } catch {
    return undefined
  }
}

/** Undefined when the service gave no answer; an answer without `words_result` has found nothing. */
async function recognize<T>(kind: string, url: string) {
  const { ocrServerBase, ocrClientId, ocrClientSecret } = settings
  const token = await bare<{ access_token?: string }>(
    direct.POST(`${ocrServerBase}oauth/2.0/token`, undefined, {
      grant_type: 'client_credentials',
      client_id: ocrClientId,
      client_secret: ocrClientSecret,
    }),
  )
  if (!token?.access_token) return undefined
  return bare<{ words_result?: T }>(
    direct.POST(`${ocrServerBase}rest/2.0/ocr/v1/${kind}`, undefined, { access_token: token.access_token, url }),
  )
}

export const getCar = (address: string) => recognize<{ number: string }>('license_plate', address)
export const recognizeVatInvoice = (address: string) => recognize<{ InvoiceNum: string }>('vat_invoice', address)
