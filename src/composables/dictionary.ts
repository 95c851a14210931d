import { getSearchData, typed } from '@/api/data'
import { suggest } from './suggestions'

// Suggestions from the goods dictionary. Every input has a search of its own, since only its newest answer counts.
export const suggestNames = () =>
  suggest(
    (text) => getSearchData({ 'steName.memoCode': typed(text) }, 'listSteName'),
    ({ steName }) => steName,
  )
export const suggestSpecs = () =>
  suggest(
    (text) => getSearchData({ 'steSpec.specName': typed(text) }, 'listSteSpec'),
    ({ specName }) => specName,
  )
export const suggestAreas = () =>
  suggest(
    (text) => getSearchData({ 'steArea.steSortID': '', 'steArea.memoCode': typed(text) }, 'listSteAreaNew'),
    ({ areaName }) => areaName,
  )
