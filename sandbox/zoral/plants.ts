import { Hono } from 'hono'
import { depots, findDepot } from './depots.ts'

export const platformCorpID = 50

const seeds: [depotID: number, corp: string, corpID: number | null][] = [
  [801, '无锡祁衡板材加工厂', 3005],
  [801, '昱衡园区剪切车间', null],
  [801, 'Tevrin加工中心', platformCorpID],
]
/** The other depots' companies process goods themselves. A plant without a `corpID` hasn't registered. */
export const plants = [
  ...seeds,
  ...depots
    .filter(({ depotID }) => depotID !== 801)
    .map(({ depotID, corp, corpID }) => [depotID, corp, corpID] as const),
].map(([depotID, corp, corpID], at) => {
  const { depot, isProcJoinDepot } = findDepot(depotID)!
  return { id: 8801 + at, corp, corpID, depot, depotID, isProcJoinDepot }
})
export type Plant = (typeof plants)[number]

export const plantLookUps = () =>
  new Hono().get('/data/procCorp', (c) => {
    const { 'depotCorp.corp': typed = '', 'depotCorp.depotID': depotID } = c.req.query()
    const near = plants.filter((plant) => !depotID || plant.depotID === Number(depotID))
    return c.json(near.filter(({ corp }) => corp.toUpperCase().includes(typed.toUpperCase())))
  })
