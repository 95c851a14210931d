/*
 * Keeps an application's goods and its depot in step. The picker writes bundles to the basket in
 * storage; on return the form builds its lines from them, keeps amounts already entered and takes
 * the depot of the first line. Choosing another depot by hand works the other way and clears both
 * lines and basket. Typed amounts wait in `typed` until `applyTyped` lets them count.
 */
import { toRaw, watch } from 'vue'
import { checkIsOutWeightLimitByOwnerID, loadDepotByStock } from '@/api/procApi/output'
import { sameCode, type Id } from '@/common/codes'
import { orDash } from '@/common/texts'
import { useLookUp } from '@/composables/lookUp'
import { notLoaded, whyNone } from '@/composables/refusal'
import { useSubmit } from '@/composables/submit'
import { chooseAction } from '@/shell/dialogs'
import { onReturn, openPage, usePage } from '@/shell/pages'
import { hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'
import { showToast } from '@/shell/toast'
import { showRefusal } from '../shared/refusal'
import { enter, linesFor, type Line } from './amounts'
import { basket } from './basket'
import type { Application } from './rules'

/** The goods of an application with their depot: one decides the other. */
export function useGoods(form: Application) {
  const page = usePage()
  // The basket lies in storage and outlives a form. Goods left there would turn up in this one at
  // the first return.
  basket.empty()

  const depots = useLookUp(async () => {
    const reply = await loadDepotByStock()
    // This call reports success with code 0, while the weight limit check below uses 200.
    return hasCode(reply, 0) ? (reply.data ?? []) : whyNone(reply)
  })
  void depots.lookUp()

  async function chooseDepot() {
    const choices = depots.found.value
    if (!choices)
      return showToast(depots.state.value === 'loading' ? '正在加载，请稍后再试' : (depots.refusal.value ?? notLoaded))
    const at = await chooseAction(['请选择', ...choices.map(({ depot }) => orDash(depot))], '提货仓库')
    // Entry 0 is the heading 请选择, so the depots start at 1. Choosing the heading gives undefined
    // and clears a depot that was set. `toRaw` is needed because a reactive form hands out a
    // proxy, which doesn't equal the object in the list.
    if (at === undefined || choices[at - 1] === toRaw(form.depot)) return
    form.depot = choices[at - 1]
    form.lines = []
    basket.empty()
  }
  function followGoods() {
    // The first line speaks for the whole application. Without a match, or before the depots have
    // loaded, the present depot stays.
    const lyingIn = form.lines[0]?.depotID ?? ''
    form.depot = depots.found.value?.find(({ depotID }) => sameCode(depotID, lyingIn)) ?? form.depot
  }
  // The goods may be there before the depots; their depot is then found as soon as the list
  // arrives.
  watch(depots.found, followGoods)
  onReturn(() => {
    // The lines come first, as `followGoods` reads the depot from them.
    form.lines = linesFor(basket.read(), form.lines)
    if (form.lines.length) page.isBegun.value = true
    followGoods()
  })

  /** The page holds still while the back-end is asked: the picker opens with what the form showed at the tap. */
  const { submit: chooseGoods, submitting: opening } = useSubmit(
    async (kind: Id) => {
      // Goods of two kinds can't share an application, so the kind is fixed while there are lines.
      if (form.lines.length && kind !== form.kind) return showToast('已选库存出库明细，不能选择预提货！')
      form.kind = Number(kind)
      const reply = await checkIsOutWeightLimitByOwnerID(storage.get('procUserInfo')?.id ?? '')
      if (!hasCode(reply, 200)) return showRefusal(reply)
      if (reply.message !== 'OK') return showToast(reply.message)
      const depotID = form.depot?.depotID ?? ''
      void openPage('/procPages/output/selectGoods', form.isPickUp ? { depotID, batch: true, cap: kind } : { depotID })
    },
    () => false,
  )

  function remove(line: Line) {
    // Both have to go. A bundle left in the basket would come back as a full line at the next
    // return.
    form.lines = form.lines.filter((other) => other !== line)
    basket.store(basket.read().filter(({ id }) => id !== line.id))
  }

  /** Lets what was typed into a line count. False when it was refused, and the line shows other amounts now. */
  function applyTyped(line: Line) {
    if (!line.typed) return true
    // `typed` is cleared even on a refusal, so a second call returns true with the full amounts in
    // place. The caller must therefore stop at the first false: 25 typed against a stock of 10
    // leaves 10 in the line.
    const { refusal, ...amounts } = enter(line, line.typed.measure, line.typed.text)
    Object.assign(line, amounts, { typed: undefined })
    if (refusal) showToast(refusal)
    return !refusal
  }
  return { depots, chooseDepot, chooseGoods, opening, remove, applyTyped }
}
