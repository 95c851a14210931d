/*
 * Handles the trucks of a bill: finding trucks named on earlier bills, loading, saving and
 * deleting them, and removing their photos. Trucks are held by the bill itself, while photos lie
 * in the world's shared `files` and belong to a truck when their `applyID` equals its id. Saving
 * and deleting go through `change`, so a bill that has left keeps its trucks as they were.
 */
import { Hono } from 'hono'
import { answer, byID, has, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { answersAbout, headOf, offered, ok, refused } from './replies.ts'
import { hasLeft } from './shipping.ts'
import type { Bill, Vehicle } from './state.ts'

const mostVehicles = 5
/** The app keeps a vehicle's id only when it contains a letter. */
const freshID = () => `v${crypto.randomUUID().replaceAll('-', '').slice(0, 15)}`

/**
 * A given id is kept, so the photos filed under it stay with the truck; an empty or absent one
 * gets a fresh id. A form without the list gives no vehicles.
 */
export const vehiclesIn = ({ wareHouseOutMainCars }: Form): Vehicle[] =>
  (wareHouseOutMainCars ?? []).map(
    ({ id, transCarNo = '', pickCardNo = '', pickUser = '', pickMobile = '' }: Form) => ({
      id: id || freshID(),
      transCarNo,
      pickCardNo,
      pickUser,
      pickMobile,
    }),
  )

/** With the photos that were uploaded under their ids. */
export const vehiclesOf = ({ files }: World, { vehicles }: Bill) =>
  vehicles.map((vehicle) => ({
    ...vehicle,
    data: files
      .filter(({ applyID }) => applyID === vehicle.id)
      .map((file) => ({ ...file, tabletdID: Number(file.tabletdID) })),
  }))

/** The trucks that fetch a bill's goods. */
export function vehicles(world: World) {
  const { plant, files } = world
  const about = answersAbout(() => plant.bills, '提单不存在')
  const change = (reply: (bill: Bill, form: Form) => object) =>
    about((bill, form) => (hasLeft(bill) ? refused('该提单已出库，不能修改车辆') : reply(bill, form)))

  const earlier = answer((_, c) => {
    const known = plant.bills.flatMap((bill) => bill.vehicles)
    // Keeps the first vehicle of each plate: of plates A, B, A the third finds index 0 instead of
    // its own 2 and drops out. This has to run before the search filter, because `at` must be a
    // position in `known`.
    return offered(
      known
        .filter(({ transCarNo }, at) => known.findIndex((one) => one.transCarNo === transCarNo) === at)
        .filter(({ transCarNo }) => has(transCarNo, c.req.query('searchCode')))
        .map(({ transCarNo, pickCardNo, pickUser, pickMobile }) => ({
          transcarNo: transCarNo,
          pickCardNo,
          pickUser,
          pickmobile: pickMobile,
        })),
    )
  })

  const load = about((bill) => ok({ wareHouseOutMain: headOf(bill), wareHouseOutMainCars: vehiclesOf(world, bill) }))
  const save = change((bill, form) => {
    const given = vehiclesIn(form)
    if (given.length > mostVehicles) return refused('同一个提单安排的提货车辆不能超过5个')
    // The form's list replaces the whole old one, so a truck left out of it is gone.
    bill.vehicles = given
    return ok('车辆信息保存成功')
  })
  /** Also asked for a row that was typed and never saved. */
  const remove = change((bill, { idStr }) => {
    bill.vehicles = bill.vehicles.filter(({ id }) => id !== idStr)
    return ok('车辆删除成功')
  })
  const removePhoto = answer(({ id, applyID }) => {
    const file = byID(files, id)
    // Without this check a missing file would give `indexOf` -1, and `splice` would take out the
    // last file of all.
    if (!file || file.applyID !== applyID) return refused('附件不存在')
    files.splice(files.indexOf(file), 1)
    return ok('删除成功')
  })

  return new Hono()
    .post('/myTEV/voiceInfo/findVoiceInfoTokenId', (c) => c.json(ok(freshID())))
    .post('/api/wareHouseOut/queryPickCorpInfo', earlier)
    .post('/api/wareHouseOut/editWareHouseOutMainCarForWareHouseOutMain', load)
    .post('/api/wareHouseOut/saveCarForWareHouseOutMainCarForOut', save)
    .post('/api/wareHouseOut/delectWareHouseOutMainCarForOut', remove)
    .post('/api/wareHouseOut/deleteBillFlowFile', removePhoto)
}
