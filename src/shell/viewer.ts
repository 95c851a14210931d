import { readAddress } from '@/common/address'
import { getSuffix, pictures, videos } from '@/common/fileKinds'
import { settings } from '@/settings'
import { carry, hasLeft } from './action'
import { previewImages } from './dialogs'
import { downloadFile, dropFile, openDocument } from './files'
import { openBrowser } from './outside'
import { openPage } from './pages'
import { hideLoading, showLoading, showToast } from './toast'

/** Stored files are named by their place on the file server, or by a full address. */
export const fullAddress = (path: string) => (path.includes('http') ? path : settings.fileServerBase + path)

/** Opens a stored file by its kind. */
export function ViewImage(address?: string | null) {
  if (!address) return showToast('这个地址打不开')
  const suffix = getSuffix(address)
  if (videos.includes(suffix)) return ViewVoide(address)
  return pictures.includes(suffix) ? ViewI(fullAddress(address)) : openReport(fullAddress(address))
}
export const ViewVoide = (address: string) => openPage('/pages/resource/iosOpen', { id: fullAddress(address) })
export const ViewI = (address: string) => previewImages([address])

/**
 * Lets the phone open a document. The app may not read from another host, so such an address goes to the browser: call
 * this right from a tap, or the new window is blocked.
 */
export async function openReport(address: string) {
  const origin = /^https?:/.test(address) && readAddress(address)?.origin
  if (origin && origin !== location.origin) return openBrowser(address)

  showLoading('加载中')
  const file = origin && (await carry(downloadFile(address)))
  if (!file) return showToast('文件没有下载成功，请稍后重试')
  hideLoading()
  if (!hasLeft()) openDocument(file)
  setTimeout(() => dropFile(file), 60_000) // the phone is reading it
}
