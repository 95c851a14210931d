import { sameCode } from '@/common/codes'
import { storage } from '@/shell/storage'
import { showToast } from '@/shell/toast'

export const completeDataFirst = '为保证您的资金安全，请先完善个人信息,再进行操作!'

/** Read it anew at each tap: saving the personal data clears the flag while the pages below stay open. */
export const lacksPersonalData = () => sameCode(storage.get('isPerfectInfo'), 1)

/** Money stays where it is until the holder's personal data are complete. Says so when it refuses. */
export function passesGate() {
  if (!lacksPersonalData()) return true
  showToast(completeDataFirst)
  return false
}
