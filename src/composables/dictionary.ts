import { findSteAreas, findSteNames, findSteSpecs } from '@/api/data'
import { suggest } from './suggestions'

// Suggestions from the goods dictionary. Every input has a search of its own, since only its newest answer counts.
export const suggestNames = () => suggest(findSteNames, ({ steName }) => steName)
export const suggestSpecs = () => suggest(findSteSpecs, ({ specName }) => specName)
export const suggestAreas = () => suggest(findSteAreas, ({ areaName }) => areaName)
