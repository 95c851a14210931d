/*
 * Runs the application for a company's new name, from the typed name to the uploaded pictures.
 * Typing asks the register in advance what will be needed; `submit` asks again, files the
 * application and sends pictures if it has to be reviewed. `filedId` and `unanswered` carry a
 * half-finished attempt over to the next submit, which goes on from there instead of filing twice.
 * A run that gets through ends in `finish`, which empties the form and calls `onFiled`.
 */
import { computed, ref, watch, type Ref } from 'vue'
import { recordOf } from '@/api/procApi/page'
import { saveCorpInfoChange, searchCorpForQCC, type Registration } from '@/api/procApi/workChange'
import { sameCode, type Id } from '@/common/codes'
import { useForm } from '@/composables/form'
import { newestOnly } from '@/composables/newest'
import { tellRefusal } from '@/composables/refusal'
import { confirm, inform } from '@/shell/dialogs'
import { usePage } from '@/shell/pages'
import { answered } from '@/shell/request'
import { showToast } from '@/shell/toast'
import { wentThrough } from '../shared/refusal'
import { readRegister, whyUnreadable } from '../shared/register'
import { usePictures } from './pictures'
import { hasPendingChange, isDeregistered, isSameCompany, nameProblem, shortestName } from './rules'

interface Registered {
  company: Registration
  /** The id under which the next application is filed. */
  nextId: Id
}

/** The application for a new name. `reload` fetches the registration again and tells whether it came. */
export function useApplication(
  registered: Ref<Registered | undefined>,
  reload: () => Promise<boolean>,
  onFiled: () => void,
) {
  const page = usePage()
  const name = ref('')
  /** The register's code for the new name, where it isn't the company's tax number. */
  const newCode = ref('')
  const needsPictures = ref(false)
  const pictures = usePictures()
  /** An application that has been filed, but whose pictures haven't arrived. */
  const filedId = ref<Id>()
  /** One that got no answer, and may be through, or waiting for its pictures, all the same. */
  let unanswered: { id: Id; newCorpName: string } | undefined
  // A pending change bars a new one, but not the upload of the pictures that it still lacks.
  const isBarred = computed(() => hasPendingChange(registered.value?.company) && filedId.value === undefined)

  const startLookUp = newestOnly()
  watch(name, async (typed) => {
    // Comes before the length check, so that a name cut short also outdates the look-up under way.
    const isNewest = startLookUp()
    newCode.value = ''
    if (typed.length < shortestName) {
      needsPictures.value = false
      return
    }
    const answer = readRegister(await searchCorpForQCC(typed))
    // A running submit asks for itself, and a filed application must keep its pictures.
    // `submitting` is declared further down, which works as this runs only after setup.
    if (!isNewest() || submitting.value || filedId.value !== undefined) return
    if (answer.kind === 'unregistered') needsPictures.value = true
    if (answer.kind !== 'found' || isDeregistered(answer.entry)) return
    if (isSameCompany(answer.entry, registered.value?.company ?? {})) needsPictures.value = false
    else newCode.value = answer.entry.CreditCode ?? ''
  })

  /** Asks the register: 1 for a change that is approved at once, 0 for one to be reviewed, nothing if it can't go yet. */
  async function autoPermitOf(newName: string, company: Registration) {
    const reply = await searchCorpForQCC(newName)
    const answer = readRegister(reply)
    if (answer.kind === 'unreadable') return tellRefusal(reply, whyUnreadable(reply))
    if (answer.kind === 'found') {
      if (isDeregistered(answer.entry)) return showToast('更名后的公司经营状态是【注销】，不能变更！')
      // Comes before the test of `needsPictures`, so a match with the company is approved at once
      // even if pictures were asked for.
      if (isSameCompany(answer.entry, company)) return 1
      newCode.value = answer.entry.CreditCode ?? ''
    }
    if (needsPictures.value) return 0
    // The first submit ends here and only brings up the pictures; the next has to pass
    // `pictures.problem()` in `file` and then returns 0 above. If the user declines the question,
    // no pictures are asked for.
    needsPictures.value =
      answer.kind === 'unregistered' ||
      (await confirm('更名后的公司名称与原税号不符，请上传变更后的营业执照和工商名称变更通知书', { title: '提示' }))
    return undefined
  }

  async function file({ company, nextId: id }: Registered) {
    const newCorpName = name.value
    const problem = nameProblem(newCorpName, company) ?? (needsPictures.value && pictures.problem())
    if (problem) return showToast(problem)
    const upload = pictures.uploadFor(id)
    const isAutoPermit = await autoPermitOf(newCorpName, company)
    // 0 is a valid answer, so a truth test would stop the changes that need a review.
    if (isAutoPermit !== 0 && isAutoPermit !== 1) return

    const { corpID, taxNo } = company
    const reply = await saveCorpInfoChange({ corpID, id, isAutoPermit, newCorpName, newTaxNo: taxNo })
    if (sameCode(recordOf(reply)?.msg, 1)) return isAutoPermit ? finish() : sendPictures(id, upload)
    if (!answered(reply)) unanswered = { id, newCorpName }
    tellRefusal(reply, '该单位在系统中已经存在，若要继续操作，请先注销账号信息后进行账号关联。')
  }

  async function sendPictures(id: Id, upload = pictures.uploadFor(id)) {
    // Set before the upload: if that fails, the next submit sends only the pictures.
    filedId.value = id
    const reply = await upload()
    if (wentThrough(reply)) return finish()
    const howSure = answered(reply) ? '' : '可能'
    await inform(`变更申请已提交，但图片${howSure}没有上传成功。请再点“提交”重新上传。`, { title: '提示' })
  }

  async function finish() {
    showToast('恭喜您,提交成功！', { icon: 'success', time: 1500 })
    await page.wait(1000)
    name.value = ''
    needsPictures.value = false
    filedId.value = undefined
    pictures.clear()
    onFiled()
  }

  const { submit, submitting } = useForm(async () => {
    if (unanswered) {
      // If the reload fails, `unanswered` stays, so nothing is filed until it is known what became
      // of the last attempt.
      if (!(await reload())) return
      const { id, newCorpName } = unanswered
      unanswered = undefined
      // Another name may have been typed since.
      const isSame = name.value === newCorpName
      if (registered.value?.company.cust === newCorpName)
        return isSame ? finish() : inform(`上次提交的变更已经完成，公司名称现在是${newCorpName}。`)
      // The application without an answer is there and waits for its pictures. With the same name
      // still typed, the code goes on to upload them now. If neither this nor the case above
      // holds, it counts as not filed, and the typed name is filed afresh.
      if (hasPendingChange(registered.value?.company)) {
        filedId.value = id
        name.value = newCorpName
        needsPictures.value = true
        if (!isSame) return inform(`${newCorpName}的变更申请已经提交。请核对它的图片，再点“提交”上传。`)
      }
    }
    if (filedId.value === undefined) return registered.value && file(registered.value)
    needsPictures.value = true
    const problem = pictures.problem()
    return problem ? showToast(problem) : sendPictures(filedId.value)
  })

  return { name, newCode, needsPictures, pictures, filedId, isBarred, submit, submitting }
}
