/*
 * Mounts a single uploader on the top page of an opened app and returns steps that drive it and
 * read its state. Being attached there, it can be reached by the app's own taps and uploads. The
 * returned slot is the object that the uploader was given, unless `props` brings another
 * `imgData`.
 */
import { mount } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import { attachmentSlot, type AttachmentSlot } from '@/common/attachments'
import Carupload1 from '@/components/plates/Carupload1.vue'
import type Update from '@/components/upload/Update.vue'
import type { UploadReport } from '@/components/upload/Update.vue'
import type Upload from '@/components/upload/Upload.vue'
import { stack } from '@/shell/pages'
import { openSystem } from './openApp'

/**
 * The ids count from 1, so two paths become the pictures 1 and 2; without paths the slot has none.
 */
export const slotWith = (...paths: string[]): AttachmentSlot => ({
  ...attachmentSlot('合同', 91, 3),
  setImg: paths.map((filePath, at) => ({ id: at + 1, filePath })),
})

export type Uploader = typeof Upload | typeof Update | typeof Carupload1

/** An uploader of the sandbox's sample record, on the top page. */
export async function openUploader(uploader: Uploader, props: object = {}, slot = slotWith()) {
  const app = await openSystem(uploader === Carupload1 ? 'dispatch' : 'zoral')
  const shown = mount(uploader as typeof Upload, {
    attachTo: app.top(),
    props: { imgData: slot, applyID: 'sample', ...props },
  })
  onTestFinished(() => shown.unmount())
  return {
    app,
    slot,
    shown,
    pictures: () => shown.findAll('img').map((image) => image.attributes('src')!),
    running: () => stack.at(-1)!.unfinished.size,
    canAdd: () => shown.find('.add').exists(),
    pick: app.upload,
    async remove(nth: number) {
      // The number is part of the button's label, and the removal has to be confirmed.
      await app.tap(`删除附件${nth}`)
      await app.tap('确定')
    },
    // Before the first event there is no list at all, which counts as no reports.
    reports: () => (shown.emitted<[UploadReport]>('content') ?? []).map(([report]) => report),
    deleted: async () => (await app.sent('delByID')).map(({ query }) => query),
  }
}
