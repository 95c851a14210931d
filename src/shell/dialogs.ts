import { currentAction } from './action'
import { openLayer } from './layers'
import type { Branch } from './layers/PathPicker.vue'
import { loadFile } from './loadFile'

const dialogBox = () => import('./layers/DialogBox.vue')
/** For what may have to be asked or told without a network. */
export const fetchDialog = () => void loadFile(dialogBox).catch(() => {})

/** A question that can't be asked tells nothing, unless it also says what has become of something. */
function ask(box: { title?: string; message: string; confirmText: string; cancelText?: string }) {
  const isTold = currentAction().hasBound || !box.cancelText
  return openLayer(dialogBox, box, isTold ? box.message || box.title : undefined)
}

interface Question {
  title?: string
  confirmText?: string
  cancelText?: string
}
/** For a question whose two answers both lead on; undefined when the user dismisses it. */
export const askYesOrNo = (message: string, { title, confirmText = '确定', cancelText = '取消' }: Question = {}) =>
  ask({ title, message, confirmText, cancelText })
/** Asks; false also when the user dismisses the question. */
export const confirm = async (message: string, question?: Question) => (await askYesOrNo(message, question)) ?? false

/** Says something that the user acknowledges. */
export const inform = (message: string, { title, confirmText = '确定' }: Omit<Question, 'cancelText'> = {}) =>
  ask({ title, message, confirmText })

const actionSheet = () => import('./layers/ActionSheet.vue')
export const fetchSheet = () => void loadFile(actionSheet).catch(() => {})
/** The index of the chosen action, undefined when none was. */
export const chooseAction = (actions: string[], title?: string) => openLayer(actionSheet, { title, actions })

export const previewImages = (images: string[], start = 0) =>
  openLayer(() => import('./layers/PicturePreview.vue'), { images, start })

interface Days {
  title?: string
  value?: string
  min?: Date
  max?: Date
}
const tenYears = 3650 * 864e5
/** The wheels have to end somewhere. */
function pickDate(months: boolean, { min = new Date(1900, 0), max = new Date(Date.now() + tenYears), ...rest }: Days) {
  return openLayer(() => import('./layers/DayPicker.vue'), { months, min, max, ...rest })
}
/** Pickers tell each confirmation, also of what was chosen before; undefined when the user leaves them. */
export const pickDay = (days: Days = {}) => pickDate(false, days)
export const pickMonth = (days: Days = {}) => pickDate(true, days)
/** An index for each column. */
export const pickColumns = (columns: string[][], { title, start = [] }: { title?: string; start?: number[] } = {}) =>
  openLayer(() => import('./layers/ColumnPicker.vue'), { title, columns, start })
/** The texts of choices that depend on one another. */
export const pickPath = (branches: Branch[], { title, start = [] }: { title?: string; start?: string[] } = {}) =>
  openLayer(() => import('./layers/PathPicker.vue'), { title, branches, start })

export const pickRegion = ({ title, names = [] }: { title?: string; names?: string[] } = {}) =>
  openLayer(() => import('./layers/RegionPicker.vue'), { title, start: names })
