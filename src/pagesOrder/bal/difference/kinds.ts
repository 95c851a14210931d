import { addProcDif, addPurDif, addSaleDif, addTransDif } from '@/api/bal/differences'

/**
 * How the four applications differ once they are filled in: whether the verdict stands in the reply's `data`, whether a
 * refusal is a prompt or a toast, and for how many milliseconds a success shows.
 */
export const kinds = {
  sale: { add: addSaleDif, hasDifRemark: true, isInData: true, prompts: false, time: 2000 },
  purchase: { add: addPurDif, hasDifRemark: true, isInData: true, prompts: true, time: 3000 },
  processing: { add: addProcDif, hasDifRemark: false, isInData: false, prompts: true, time: 3000 },
  transport: { add: addTransDif, hasDifRemark: true, isInData: true, prompts: false, time: 3000 },
}
