import { formatHMS } from '@/common/dates'
import { carry, hasLeft } from '@/shell/action'
import { contentOf, dropFile, keepFile, type LocalFile } from '@/shell/files'
import { pictureOf, redraw } from '@/shell/photos'
import { addressOf, findPhone, getPosition, pickPlace } from '@/shell/position'
import { showToast } from '@/shell/toast'

/** When and where a photo was taken, for each try to stamp it. */
const shots = new WeakMap<Blob, { time: string; phone: ReturnType<typeof findPhone> }>()

/** Writes on a photo what it shows, where and when it was taken; the user reads why that can't be done. */
export async function stampPhoto(photo: LocalFile, name: string): Promise<LocalFile | string> {
  const { time, phone } = shots.get(contentOf(photo)) ?? { time: formatHMS(), phone: findPhone() }
  shots.set(contentOf(photo), { time, phone })
  const position = await getPosition(phone)
  if (!hasLeft()) showToast(position?.latitude ?? '获取失败')
  // The phone knows its place, and only the map gave no answer: the next try asks again.
  if (!position && (await carry(phone))) return '获取失败'
  const place = position ?? (await pickPlace())
  const address = place && (await addressOf(place))
  if (!address) return '获取失败'
  try {
    const stamped = await draw(contentOf(photo), [`${name}照片`, address, time])
    dropFile(photo)
    return keepFile(stamped, photo.name)
  } catch (error) {
    console.error('stamp.ts', error)
    return '上传失败,请再次尝试！'
  }
}

/** A tenth of the photo's size, with one line at the head and two at the foot. */
const draw = (photo: Blob, [head, ...foot]: [string, string, string]) =>
  redraw(photo, 0.1, (canvas) => {
    const pen = canvas.getContext('2d')!
    pen.font = '12px sans-serif'
    pen.fillStyle = '#fff'
    const write = (text: string, y: number) => {
      pen.strokeText(text, 6, y)
      pen.fillText(text, 6, y)
    }
    write(head, 20)
    write(foot[0], canvas.height - 20)
    write(foot[1], canvas.height - 4)
    return pictureOf(canvas, photo.type, 0.9)
  })
