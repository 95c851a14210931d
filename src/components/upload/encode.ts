import type { EncodedFile } from '@/common/encodedFile'
import { readAsDataUrl, type LocalFile } from '@/shell/files'

/** A picture on the phone as a request's body carries it; undefined when it can't be read or holds nothing. */
export async function encodeFile<Keys extends Omit<EncodedFile, 'content' | 'applyID'>>(file: LocalFile, keys: Keys) {
  if (!file.size) return undefined
  try {
    return { ...keys, content: await readAsDataUrl(file) }
  } catch {
    return undefined
  }
}
