import { watch } from 'vue'

const isEmpty = (value: unknown) => value == null || value === ''

/**
 * Waits for a look-up whose answer goes into records that the user may be editing. Of what was found, `open` gives what
 * may be filled in: nothing that was touched since the look-up began, and only what is empty unless it is `renewed`.
 */
export async function lateAnswer<Answer>(search: Promise<Answer>, ...records: object[]) {
  const touched = new Map(records.map((record) => [record, new Set<string>()]))
  const stops = records.map((record) =>
    watch(
      () => ({ ...record }),
      (now, before) => {
        for (const name in now) if (Reflect.get(now, name) !== Reflect.get(before, name)) touched.get(record)!.add(name)
      },
      { flush: 'sync' },
    ),
  )
  const answer = await search.finally(() => stops.forEach((stop) => stop()))

  function open<Of extends object>(record: Of, found: Partial<Of>, { renewed = false } = {}) {
    const isOpen = (name: string) => !touched.get(record)!.has(name) && (renewed || isEmpty(Reflect.get(record, name)))
    return Object.fromEntries(Object.entries(found).filter(([name]) => isOpen(name))) as Partial<Of>
  }
  return { answer, open }
}

export type LateAnswer = Awaited<ReturnType<typeof lateAnswer>>
