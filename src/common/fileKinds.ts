/** What stands after the last dot, as it is written: JPG is no jpg. */
export const getSuffix = (address: string) => address.slice(address.lastIndexOf('.') + 1)

export const pictures = ['jpg', 'png', 'gif', 'jpeg']
export const videos = ['mp4', 'avi', 'mpg']
const labels: { [suffix: string]: string } = {
  pdf: 'PDF',
  doc: 'DOC',
  docx: 'DOC',
  mp4: 'MP4',
  avi: 'MP4',
  mpg: 'MP4',
  ppt: 'PPT',
  pptx: 'PPT',
  xls: 'XLS',
  xlsx: 'XLS',
  rar: 'RAR',
  zip: 'RAR',
  arj: 'RAR',
}

/** Uploaders also show what is spelled jpge, and what a camera has named in capitals. */
export const isPicture = (address: string) => [...pictures, 'jpge'].includes(getSuffix(address).toLowerCase())

/** A sheet of paper with the file's kind on it; nothing for a picture, which shows itself. */
export function typeIcon(address: string) {
  if (isPicture(address)) return ''
  const label = labels[getSuffix(address).toLowerCase()] ?? ''
  const sheet = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><path d="M7 3h24l10 10v32H7z" fill="#fff" stroke="#667181" stroke-width="1.5"/><path d="M31 3v10h10" fill="none" stroke="#667181" stroke-width="1.5"/><text x="24" y="33" fill="#16202e" font-family="sans-serif" font-size="11" font-weight="bold" text-anchor="middle">${label}</text></svg>`
  return `data:image/svg+xml,${encodeURIComponent(sheet)}`
}
