/*
 * Drives upload sections by tapping: adding, counting and deleting attachments. A caption ending
 * in 视频 makes addFile default to a video and skip the album choice. Deleting takes two steps, the
 * tap and its confirmation, which removeFile joins.
 */
import { vi } from 'vitest'
import type { OpenedApp } from './openApp'

/** A test's page plays no videos. From here on each one says that it lasts half a minute. */
export function readVideos() {
  vi.spyOn(HTMLMediaElement.prototype, 'duration', 'get').mockReturnValue(30)
  vi.spyOn(HTMLMediaElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLMediaElement, src) {
    this.setAttribute('src', src)
    // Fires during the assignment itself, so a listener must be attached before src is set.
    this.dispatchEvent(new Event('loadedmetadata'))
  })
}

// For pages with several uploaders, which are told apart by their captions.

export const uploader = (app: OpenedApp, name: string, within = app.top()) =>
  within.querySelector<HTMLElement>(`section[aria-label="${name}"]`)!
/**
 * Labels such as 添加附件 and 删除附件1 don't begin with 附件, so the buttons aren't counted.
 */
export const countIn = (app: OpenedApp, name: string) =>
  uploader(app, name).querySelectorAll('[aria-label^="附件"]').length

const isVideo = (name: string) => name.endsWith('视频')

export async function addFile(
  app: OpenedApp,
  name: string,
  {
    file = isVideo(name) ? 'yard.mp4' : 'paper.jpg',
    size,
    within,
  }: { file?: string; size?: number; within?: Element } = {},
) {
  uploader(app, name, within).querySelector<HTMLElement>('[aria-label=添加附件]')!.click()
  await app.settle()
  if (!isVideo(name)) await app.tap('从相册选择')
  await app.choose([file, size])
}
export async function tapDelete(app: OpenedApp, name: string, nth = 0) {
  // nth counts from 0 but the labels from 1: nth 0 finds 删除附件1.
  uploader(app, name)
    .querySelector<HTMLElement>(`[aria-label=删除附件${nth + 1}]`)!
    .click()
  await app.settle()
}
export async function removeFile(app: OpenedApp, name: string, nth = 0) {
  await tapDelete(app, name, nth)
  await app.tap('确定')
}
export async function removeAll(app: OpenedApp, name: string) {
  // Counted once, then the first is removed each time: with three files, 删除附件1 is tapped three
  // times, which relies on the rest moving up.
  for (let left = countIn(app, name); left; left--) await removeFile(app, name)
}
