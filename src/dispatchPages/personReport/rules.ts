import type { CrewEntry } from '@/api/dispatchApi/procOutPut'
import { sameCode } from '@/common/codes'

const details = [
  { marker: 'WIN', path: '/dispatchPages/personReport/personReportDetail_win' },
  { marker: 'PRO', path: '/dispatchPages/personReport/personReportDetail_pro' },
  { marker: 'Out', path: '/dispatchPages/personReport/personReportDetail_out' },
] as const
/** Only its number tells what kind a bill is. Some kinds have no detail. */
export const detailOf = (billNo?: string | null) => details.find(({ marker }) => billNo?.includes(marker))?.path

const jobs = { 1: '主操', 2: '副操', 3: '打包工', 4: '行车工', 5: '拆箱工' }
/** Who has worked on a processing bill, job by job. */
export const crewFacts = (crew: CrewEntry[]) =>
  Object.entries(jobs).map(([job, label]) => ({
    label,
    value: crew
      .filter(({ jobID, userName }) => sameCode(jobID, job) && userName)
      .map(({ userName }) => `${userName},`)
      .join(''),
  }))
