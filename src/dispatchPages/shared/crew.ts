import type { CrewRole, PersonChoose } from '@/api/dispatchApi/persons'

/** Stands for the names of a role that nobody has, on the screen and in most requests. */
export const nobody = '请选择'

export const roles: { role: CrewRole; label: string }[] = [
  { role: 'receiver', label: '收发工' },
  { role: 'craneDriver', label: '行车工' },
  { role: 'unpackingWorker', label: '拆箱工' },
  { role: 'craneWorker', label: '指吊工' },
]

/** By the back-end's names. An id that the bill never had is undefined. */
export type Crew = Record<CrewRole, string> & Partial<Record<`${CrewRole}ID`, string>>

export function crewOf(loaded?: PersonChoose | null) {
  const crew = {} as Crew
  for (const { role } of roles) {
    crew[role] = loaded?.[role] || nobody
    crew[`${role}ID`] = loaded?.[`${role}ID`]?.toString()
  }
  return crew
}

/** The inputs go by the ids, the shipments by the names. */
export const hasNobody = (crew: Crew, by: 'ids' | 'names' = 'ids') =>
  roles.every(({ role }) => (by === 'ids' ? !crew[`${role}ID`] : crew[role] === nobody))
