/*
 * Keeps a fixed list of processing plants, built once when the module loads, and joins it with
 * plants from approved partners on each request. The search then narrows the joined list by depot
 * and by part of the company name.
 */
import { Hono } from 'hono'
import type { World } from '../world.ts'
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

/** An approved review adds a plant, once for each depot in which it works. */
export function listedPlants({ partners }: World): Plant[] {
  // A company in the fixed list isn't added again, even if it was approved for further depots.
  const added = partners
    .filter(({ kind, corpID }) => kind === 'plant' && !plants.some((plant) => plant.corpID === corpID))
    .flatMap(({ corp, corpID, depotIDs }) =>
      depotIDs.map((depotID, at) => {
        const { depot, isProcJoinDepot } = findDepot(depotID)!
        // The id depends on the depot's place in the partner's list: company 3005 would get 300501
        // for its second depot.
        return { id: corpID * 100 + at, corp, corpID, depot, depotID, isProcJoinDepot }
      }),
    )
  return [...plants, ...added]
}

export const plantLookUps = (world: World) =>
  new Hono().get('/data/procCorp', (c) => {
    const { 'depotCorp.corp': typed = '', 'depotCorp.depotID': depotID } = c.req.query()
    const near = listedPlants(world).filter((plant) => !depotID || plant.depotID === Number(depotID))
    // Case is ignored on both sides, and an empty search keeps every plant.
    return c.json(near.filter(({ corp }) => corp.toUpperCase().includes(typed.toUpperCase())))
  })
