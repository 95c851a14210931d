// What the confirmation of a booking and the new input have in common.
import { nextTick, shallowRef } from 'vue'
import { showField } from '@/composables/showField'
import { tellUnknownOutcome } from '@/composables/submit'
import { confirm } from '@/shell/dialogs'
import { openPage, returnTo } from '@/shell/pages'
import { showToast } from '@/shell/toast'
import { dispatchSlot } from '../shared/slots'
import type { Line, Refusal } from './rules'

export const receiptSlot = () => dispatchSlot('签收单', 'em_warehouseinmain', '1000')
export const isSure = () => confirm('您确定您的收货明细准确无误吗？', { title: '提示' })
export const tellNoAnswer = () =>
  tellUnknownOutcome('入库单', '请先在“产值产量”中查看，再决定是否重新提交。', {
    look: ['查看产值产量', () => openPage('/dispatchPages/personReport/personReport')],
  })
export const goHome = () => returnTo('/dispatchPages/index/index', { owner: '' })

/** One line is open at a time. `list` holds their cards; `withHead` is for refusals that don't name their line. */
export function useOpenLine<Of extends Line>(lines: () => Of[], list: () => Element | null, { withHead = false } = {}) {
  const opened = shallowRef<Of>()

  async function show(line: Of, label?: string) {
    opened.value = line
    await nextTick()
    const card = list()?.children[lines().indexOf(line)]
    if (card) showField(card, label, { withHead })
  }
  function toggle(line: Of) {
    if (opened.value === line) opened.value = undefined
    else void show(line)
  }
  /** Says what is wrong, and brings its line into view, or else `place`. */
  function refuse({ text, label, line }: Refusal<Of>, place = list()) {
    showToast(text)
    if (line) void show(line, label)
    else if (place) showField(place, label)
  }
  return { opened, show, toggle, refuse }
}
