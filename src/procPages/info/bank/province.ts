import { orNothing } from '@/shell/faults'
import { loadFile } from '@/shell/loadFile'

/** Older cards have short names: 河北 for 河北省, 广西 for 广西壮族自治区. What isn't known stays as it is. */
export async function fullProvince(name: string) {
  if (!name || /省|市|自治区|行政区/.test(name)) return name
  const regions = await orNothing(() => loadFile(() => import('@vant/area-data')))
  return Object.values(regions?.areaList.province_list ?? {}).find((full) => full.startsWith(name)) ?? name
}
