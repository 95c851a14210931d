import { shallowReactive } from 'vue'
import { checkBadCode, checkBadCodeOfProcAfterProcess } from '@/api/dispatchApi/input'
import { carry } from '@/shell/action'
import { usePage } from '@/shell/pages'
import { answered, hasCode } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { isLocation, trimmed, type Line, type Refusal } from './rules'

const wrongLocation = '请输入正确的库位。提示库位以字母开头，字母数字-结尾'

/** A field that is checked when it is left, and emptied when it is refused. */
function checkedField(name: 'bagCode' | 'locationCode') {
  /** Lines in which it has been typed in since. */
  const unchecked = new WeakSet<Line>()
  /** Why it was emptied. That outlasts the toast, since the clerk may be at another line by then. */
  const reasons = shallowReactive(new Map<Line, string>())
  return {
    unchecked,
    reasons,
    type(line: Line, text: string) {
      line[name] = text
      unchecked.add(line)
      reasons.delete(line)
    },
    refuse(line: Line, reason: string) {
      line[name] = ''
      reasons.set(line, reason)
      showToast(reason)
    },
  }
}

/** The checks of the bundle codes and locations of a form's lines. */
export function useChecks<Of extends Line>(lines: () => Of[]) {
  const page = usePage()
  const codes = checkedField('bagCode')
  const locations = checkedField('locationCode')
  const running = new Set<{ line: Line; code: string; done: Promise<void> }>()

  async function askAbout(line: Line, code: string, isAwaited: () => boolean) {
    const isCurrent = () =>
      isAwaited() && !page.closed && trimmed(line.bagCode) === code && lines().includes(line as Of)

    const use = await checkBadCode(code)
    if (!isCurrent() || !hasCode(use, 200)) return
    if (String(use.data) === 'false') return codes.refuse(line, `捆包号：${code}有重复，请重新输入！`)

    const dispute = await checkBadCodeOfProcAfterProcess(code)
    if (!isCurrent() || !answered(dispute)) return
    if (hasCode(dispute, 400))
      codes.refuse(line, `捆包号：${dispute.data ?? code}，该货物存在质量异议，正在处理中，待处理完毕后再收货`)
    else if (!hasCode(dispute, 200)) showToast('系统出错！')
  }
  function checkCode(line: Line) {
    codes.unchecked.delete(line)
    const code = trimmed(line.bagCode)
    if (code) line.bagCode = code
    const done = askAbout(line, code, () => running.has(check))
    const check = { line, code, done }
    running.add(check)
    void done.finally(() => running.delete(check))
  }

  function checkLocation(line: Line) {
    locations.unchecked.delete(line)
    const location = trimmed(line.locationCode)
    if (isLocation(location)) line.locationCode = location
    else if (location) locations.refuse(line, wrongLocation)
  }

  /** Not every phone tells that a field was left when its card folds or a button is tapped. */
  function leave(line: Line) {
    if (codes.unchecked.has(line)) checkCode(line)
    if (locations.unchecked.has(line)) checkLocation(line)
  }

  /** Ends the typing in the lines that are about to be sent, and waits for their checks. Gives what these refuse. */
  async function finish(sent: Of[]): Promise<Refusal<Of> | undefined> {
    sent.forEach(leave)
    const awaited = [...running].filter(
      ({ line, code }) => sent.includes(line as Of) && code && code === trimmed(line.bagCode),
    )
    // A check that is stuck lets its code pass, as one that fails does.
    const patience = new Promise((resolve) => setTimeout(resolve, 10_000))
    await carry(Promise.race([Promise.all(awaited.map(({ done }) => done)), patience]))
    for (const check of awaited) running.delete(check)
    const line = awaited.findLast((check) => codes.reasons.has(check.line))?.line as Of | undefined
    return line && { line, label: '捆包号', text: codes.reasons.get(line)! }
  }

  return { codes, locations, checkCode, checkLocation, leave, finish }
}
export type Checks = Omit<ReturnType<typeof useChecks>, 'finish'>
