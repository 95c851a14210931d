import { reactive, ref, shallowRef } from 'vue'
import { addStock, createNewID, type InputBill } from '@/api/dispatchApi/input'
import type { CrewRole } from '@/api/dispatchApi/persons'
import { tellRefusal } from '@/composables/refusal'
import { carry } from '@/shell/action'
import { hasCode } from '@/shell/request'
import { crewOf, roles } from '../shared/crew'
import { newLine, type NewLine } from './rules'

/** A bill that is being entered. The clerk can begin at once; the back-end's ids for it and its lines follow. */
export function useNewBill() {
  const bill = shallowRef<InputBill>()
  const crew = ref(crewOf())
  /** The roles that the clerk has set. The back-end's proposal fills only the others. */
  const touched = new Set<CrewRole>()
  const firstLine = reactive(newLine())
  const lines = ref([firstLine])

  async function askForBill() {
    const reply = await addStock()
    const { wareHouseinMain, inLineID, personChoose } = (hasCode(reply, 200) && reply.data) || {}
    if (!wareHouseinMain?.id) return reply

    bill.value = wareHouseinMain
    firstLine.id = inLineID || Date.now()
    const proposed = crewOf(personChoose)
    for (const { role } of roles.filter(({ role }) => !touched.has(role))) {
      crew.value[role] = proposed[role]
      crew.value[`${role}ID`] = proposed[`${role}ID`]
    }
    return reply
  }
  let asking: ReturnType<typeof askForBill> | undefined
  const begin = () => carry((asking ??= askForBill().finally(() => (asking = undefined))))
  void begin()

  /** The id of the bill. If it hasn't come it is asked for again, and the clerk hears when that fails too. */
  async function fetchBillID() {
    if (bill.value) return bill.value.id
    const reply = await begin()
    const id = (bill.value as InputBill | undefined)?.id
    if (!id) tellRefusal(reply, '入库单没有创建成功，请重试')
    return id
  }

  const numberings = new WeakMap<NewLine, Promise<unknown>>()
  async function askForID(line: NewLine) {
    const reply = await createNewID()
    line.id = (hasCode(reply, 200) && reply.data?.mainID) || Date.now()
  }
  function addLine() {
    const line = reactive(newLine())
    lines.value.push(line)
    numberings.set(line, askForID(line))
    return line
  }
  function removeLine(line: NewLine) {
    lines.value = lines.value.filter((other) => other !== line)
  }
  /** Waits for the ids that are on their way. */
  const numbered = (some: NewLine[]) => carry(Promise.all(some.map((line) => numberings.get(line))))

  /** The id of a line, once the bill has one too. */
  async function fetchLineID(line: NewLine) {
    await numbered([line])
    return (await fetchBillID()) && lines.value.includes(line) ? line.id : undefined
  }

  return { bill, crew, touched, lines, fetchBillID, fetchLineID, addLine, removeLine, numbered }
}
