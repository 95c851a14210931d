import type { Received } from '@/common/received'
import { settings } from '@/settings'
import { carry } from './action'
import { openLayer } from './layers'
import { lineIsBack } from './online'
import { bare, direct } from './request'

interface Position {
  latitude: number
  longitude: number
}
export interface Place extends Position {
  name?: string
  address?: string
}

interface Point {
  lat: number
  lng: number
}
const positionOf = (point?: Received<Point> | null): Position | undefined =>
  point?.lat && point.lng ? { latitude: point.lat, longitude: point.lng } : undefined
const asText = ({ latitude, longitude }: Position) => `${latitude},${longitude}`

/** The map service; status 0 is an answer. */
async function ask<T>(path: string, query: object): Promise<Received<T> | undefined> {
  const reply = await bare<T>(direct.GET(`${settings.mapServerBase}ws/${path}`, { ...query, key: settings.mapKey }))
  return Object(reply).status === 0 ? reply : undefined
}
/** What a photo waits for, also while there is no line. */
async function insist<T>(path: string, query: object): Promise<Received<T> | undefined> {
  const reply = await ask<T>(path, query)
  return !reply && (await carry(lineIsBack())) ? insist(path, query) : reply
}

/** As the phone tells it, also without a line; undefined when it can't or mustn't say. */
export function findPhone() {
  const asked = new Promise<GeolocationPosition | undefined>((resolve) => {
    if (!navigator.geolocation) return resolve(undefined)
    navigator.geolocation.getCurrentPosition(resolve, () => resolve(undefined), {
      enableHighAccuracy: true,
      timeout: 15_000,
      maximumAge: 60_000,
    })
  })
  return carry(asked)
}
/** Where the phone is, or was when it told. */
export async function getPosition(phone = findPhone()): Promise<Position | undefined> {
  const found = await carry(phone)
  if (!found) return undefined
  // Maps of China have coordinates of their own, up to 700 m from what the phone tells.
  const { latitude, longitude } = found.coords
  const moved = await insist<{ locations: Point[] }>('coord/v1/translate', {
    locations: asText({ latitude, longitude }),
    type: 1,
  })
  return positionOf(moved?.locations?.[0])
}

/** Lets the user say where they are, by searching for a place. */
export const pickPlace = (): Promise<Place | undefined> => openLayer(() => import('./layers/PlacePicker.vue'), {})

export const addressOf = async (position: Position): Promise<string | undefined> =>
  (await insist<{ result: { address: string } }>('geocoder/v1/', { location: asText(position) }))?.result?.address ??
  undefined

/** Places by name or address: none when there are none, undefined on failure. */
export async function findPlaces(text: string): Promise<Place[] | undefined> {
  const reply = await ask<{ data: { title: string; address: string; location: Point }[] }>('place/v1/suggestion', {
    keyword: text,
  })
  if (!reply) return undefined
  return (reply.data ?? []).flatMap(({ title, address, location }) => {
    const position = positionOf(location)
    return position ? [{ name: title ?? undefined, address: address ?? undefined, ...position }] : []
  })
}
