/*
 * Shows and changes what the carrier keeps about itself: account details, vehicles and routes. The
 * handlers share world.carrier, so a change shows in the next list. Lists for another company come
 * back empty, while an entry that is incomplete or not found is refused with a message and changes
 * nothing.
 */
import { Hono } from 'hono'
import { caller } from '../accounts.ts'
import { answer, byID } from '../forms.ts'
import { companyOf } from '../proc/companies.ts'
import type { World } from '../world.ts'
import { isCarrier, ok, refused, seenBy } from './replies.ts'

const unknownCompany = refused('承运商不存在')

/** What the carrier keeps about itself: its details, vehicles and routes. */
export function company(world: World) {
  const details = answer((form, c) => {
    if (!isCarrier(form.transCorpID)) return unknownCompany
    const { cust, contact, contactTel, myCorp } = companyOf(caller(c))
    return ok({ cust, reg_Addr: '江苏省苏州市昆山市前进东路1288号', contact, contactTel, ...myCorp })
  })

  const vehicles = answer((form) => ok(seenBy(form, world.carrier.vehicles)))

  const addVehicle = answer(({ corpID, carNum, driverName, mobile, driverCardNo }) => {
    const { carrier } = world
    if (!isCarrier(corpID)) return unknownCompany
    if (!carNum || !driverName || !mobile || !driverCardNo) return refused('车辆信息不完整')
    // Plates are unique among the vehicles, compared exactly as typed.
    if (carrier.vehicles.some((vehicle) => vehicle.carNum === carNum)) return refused('该车牌号已存在')
    // Vehicles and routes draw their ids from one counter, raised before use, so a vehicle and a
    // route added here never share an id.
    carrier.vehicles.push({ id: ++carrier.lastID, carNum, driverName, mobile })
    return ok()
  })

  const deleteVehicle = answer(({ id }) => {
    const { carrier } = world
    const vehicle = byID(carrier.vehicles, id)
    if (!vehicle) return refused('车辆不存在')
    carrier.vehicles = carrier.vehicles.filter((other) => other !== vehicle)
    return ok()
  })

  const routes = answer((form) => ok(seenBy(form, world.carrier.routes, 'corpID')))

  const addRoute = answer(({ startAdd, endAdd }) => {
    const { carrier } = world
    if (!startAdd || !endAdd) return refused('请选择始发地和目的地')
    // A new route has no type until changeRoute sets it to 1 or 2.
    carrier.routes.push({ id: ++carrier.lastID, startAdd, endAdd, lineType: null })
    return ok()
  })

  const changeRoute = answer(({ id, status, lineType }) => {
    const { carrier } = world
    const route = byID(carrier.routes, id)
    if (!route) return refused('路线不存在')
    // Status 1 removes the route, whatever lineType says. Otherwise lineType must be the number 1
    // or 2; the text "1" is refused.
    if (status === 1) carrier.routes = carrier.routes.filter((other) => other !== route)
    else if (lineType === 1 || lineType === 2) route.lineType = lineType
    else return refused('请选择单程或往返')
    return ok()
  })

  return new Hono()
    .post('/myAccount', details)
    .post('/myCar', vehicles)
    .post('/addCar', addVehicle)
    .post('/delCar', deleteVehicle)
    .post('/myTransLine', routes)
    .post('/addTransLine', addRoute)
    .post('/updateTransLine', changeRoute)
}
