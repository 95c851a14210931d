import type { Id } from '@/common/codes'
import { bare, bareList, GET, POST } from '@/shell/request'

export const listDepotNew = (name: string) =>
  bareList<{ id: Id; depotName: string }>(GET('depot/listDepotNew.html', { 'depot.depotName': name }))
/** The link between a company and a depot: `depotCorpID` if there is one, else `thisID` for the one to come. */
export const findGuIDByDepot = (depotID: Id, corp: string) =>
  bare<Record<'depotCorpID' | 'thisID', Id | null>>(
    POST('depot/findGuIDByDepot.html', { 'depot.id': depotID, 'depot.corp': corp }),
  )
