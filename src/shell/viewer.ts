import { getSuffix, pictures, videos } from '@/common/fileKinds'
import { settings } from '@/settings'
import { hideLoading, previewImages, showLoading } from './feedback'
import { downloadFile, dropFile, openDocument } from './files'
import { openPage } from './pages'

/** Stored files are named by their place on the file server, or by a full address. */
export const fullAddress = (path: string) => (path.includes('http') ? path : settings.fileServerBase + path)

/** Opens a stored file by its kind. */
export function ViewImage(address: string) {
  const suffix = getSuffix(address)
  if (videos.includes(suffix)) return ViewVoide(address)
  return pictures.includes(suffix) ? ViewI(fullAddress(address)) : openReport(fullAddress(address))
}
export const ViewVoide = (address: string) => openPage('/pages/resource/iosOpen', { id: fullAddress(address) })
export const ViewI = (address: string) => previewImages([address])

/** Fetches a document and lets the phone open it. */
export async function openReport(address: string) {
  showLoading('加载中')
  const file = await downloadFile(address)
  if (file) {
    showLoading('正在打开')
    openDocument(file)
    setTimeout(() => dropFile(file), 60_000) // the phone is reading it
  }
  hideLoading()
}
