/*
 * Puts together the warehouse that the sandbox starts with, and the files that belong to its
 * records. Bookings, pickups, shipments and materials come ready made, while received inputs and
 * processing bills are made in the loop, since each must share its date with a shipment and have
 * an entry in the counted list. File records go into the array that the caller passes in, not into
 * the result.
 */
import { newestFirst } from '../../days.ts'
import type { StoredFile } from '../../world.ts'
import { billNoOf, countedInput, countedShipment, tables, type Warehouse } from '../state.ts'
import { dayAt } from './goods.ts'
import { receivedInput, seededBookings, seededMaterials } from './inputs.ts'
import { seededPickups, seededShipments } from './outputs.ts'
import { processingBill } from './processing.ts'

export function seededWarehouse(files: StoredFile[]): Warehouse {
  const warehouse: Warehouse = {
    lastID: 900000,
    bookings: seededBookings(),
    received: [],
    pickups: seededPickups(),
    shipments: seededShipments(),
    materials: seededMaterials(),
    processing: [],
    counted: [],
  }

  let lastFileID = 48000
  function attach(tableName: string, recordID: number, fileName: string) {
    const filePath = `sample/${fileName}`
    const slot = { tableName, applyID: String(recordID), tabletdID: '1', nodeID: '1' }
    files.push({ id: ++lastFileID, ...slot, fileName, filePath, fileUrl: filePath })
  }
  // This is the first line of the first booking: bill 4101 times 100, plus 1.
  attach(tables.inputLine, 410101, '卷头.jpg')
  attach(tables.inputLine, 410101, '卷尾.jpg')

  // The clerk had a hand in one bill of each kind a day: on eight days of this month, and on one before it.
  for (const [serial, at] of [0, 1, 2, 3, 4, 5, 6, 7, 25].entries()) {
    // Early in the month several of these fall together: on the 3rd, positions 2 to 7 all give the
    // 1st.
    const bizDate = dayAt(at)
    const input = receivedInput(4201 + serial, bizDate)
    const cut = processingBill(5201 + serial, bizDate)
    // Shipments are dated by the same dayAt of their position, so the one at this index has the
    // same day as the other two bills.
    const shipment = warehouse.shipments[at]!
    const { billNo, procWeight } = cut.procMain
    warehouse.received.push(input)
    warehouse.processing.push(cut)
    // An input has no date of its own and is handed one; a shipment brings its bizDate along.
    warehouse.counted.push(
      countedInput(input, bizDate),
      { table: tables.processing, allBillID: cut.id, allBillNo: billNo, bizDate, weight: procWeight },
      countedShipment(shipment),
    )
    attach(tables.input, input.id, '签收单.jpg')
    attach(tables.inputLine, input.lines[0]!.id, '锈蚀.jpg')
    // Serials 1, 3, 5 and 7 stop here, so there are processing bills and shipments without any
    // file.
    if (serial % 2) continue
    attach(tables.processing, cut.id, '加工单.pdf')
    attach(tables.processing, cut.id, '成品.jpg')
    attach(tables.output, shipment.id, '装车.jpg')
  }
  // A stocktaking has no detail.
  const bizDate = dayAt(8)
  warehouse.counted.push({ table: '', allBillID: 1, allBillNo: billNoOf('PD', bizDate, 1001), bizDate, weight: 18.6 })
  // Sorting has to wait until the stocktaking is in, as that was added last but is not the oldest.
  warehouse.counted = newestFirst(warehouse.counted, (bill) => bill.bizDate)
  return warehouse
}
