import { useCascaderAreaData } from '@vant/area-data'

export interface Region {
  id: string
  name: string
}
/** A city, by its own name and its province's. */
export interface Place {
  prov: string
  city: string
}

/** Places that stand right under their province are filed under a heading, such as 省直辖县, which is no city. */
const isHeading = (name: string) => name === '县' || name.includes('直辖')

export const regionTable: (Region & { children: Region[] })[] = useCascaderAreaData().map((province) => ({
  id: province.value,
  name: province.text,
  children: (province.children ?? [])
    .flatMap((city) => (isHeading(city.text) ? (city.children ?? []) : [city]))
    .map(({ value, text }) => ({ id: value, name: text })),
}))
