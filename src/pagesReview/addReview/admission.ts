import { searchTaxGradeForQCC } from '@/api/reviews/company'
import type { Admission } from '@/api/reviews/records'
import { questions } from '../shared/admission'
import { isError } from '../shared/companyData'

export const admissionWarning = '该单位不符合评审要求，若继续提交将存在被退回的可能！'

/** The tax grade and the risks as they come. What is missing, or all without an answer, stays unanswered. */
export async function admissionOf(name: string): Promise<Admission> {
  const reply = await searchTaxGradeForQCC(name)
  const answer = reply && !isError(reply, 'taxGrade') ? reply : undefined
  const admission: Admission = { taxGrade: answer?.taxGrade ?? null, qccData: answer ? JSON.stringify(answer) : '' }
  for (const { flag } of questions) {
    const value = answer?.[flag] ?? null
    admission[flag] = typeof value === 'boolean' ? Number(value) : value
  }
  return admission
}
