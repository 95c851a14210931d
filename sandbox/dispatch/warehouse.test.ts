/*
 * Plays the clerk's and the driver's work against a sandbox, by requests alone. Each test opens
 * its own sandbox through openWarehouse, whose helpers send the requests and unpack the answers.
 * Within a test the order of the steps counts: each one changes the records that the next one asks
 * for. Refusals are read from the code in the body, not from the HTTP status.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createSandbox } from '../app.ts'
import { dayText } from '../days.ts'
import { minus, plus, sum } from '../exact.ts'

/**
 * All helpers that post go through one function with one Authorization header; ask adds the path
 * of the dispatch back-end in front, while decide reaches the control path directly.
 */
function openWarehouse() {
  const sandbox = createSandbox()
  async function post(path: string, body: object): Promise<any> {
    const headers = { Authorization: 'dispatch.13800000002.a' }
    return (await sandbox.request(`/sandbox/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }
  const ask = (path: string, body = {}) => post(`dispatch/wechat/${path}`, body)
  // Wide enough for every row of the lists tested here, which hold some 25.
  const all = { firstrecord: 1, lastrecord: 100 }
  // The first day is written without a leading zero: on 2027-03-09 this gives 2027-03-1 and
  // 2027-03-09.
  const month = () => [`${dayText().slice(0, 8)}1`, dayText()]
  return {
    ask,
    fetch: sandbox.request,
    decide: () => post('control/staff', { decide: 'now' }),
    // The slot's fields are laid beside the picture and say what it belongs to. The content is the
    // text "photo" in base64, so that a test can recognise it when it is downloaded.
    upload: (path: string, fileName: string, slot: object) =>
      ask(path, { imgList: [{ fileName, content: `data:image/jpeg;base64,${btoa('photo')}`, ...slot }] }),
    bookings: async () => (await ask('wareHouseInPut/initStockPreConfirmList', all)).data,
    pickups: async () => (await ask('wareHouseOutPut/searchWareHouseOutListForWeChat', all)).data.wareHouseOutMains,
    report: async ([bizDateStart, bizDateEnd] = month()) =>
      (await ask('procOutPut/personReportForWeChat', { ...all, bizDateStart, bizDateEnd })).data,
    shipped: ([first, last] = month()) =>
      ask('wareHouseOutPut/searchWareHouseOutMainOutPage', {
        ...all,
        'wareHouseOutMain.staltbizDate': first,
        'wareHouseOutMain.endbizDate': last,
      }),
  }
}
/**
 * Flattens a record into the dotted names that the forms use: id under the prefix wareHouseinMain
 * becomes wareHouseinMain.id.
 */
const keyed = (prefix: string, fields: object) =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [`${prefix}.${key}`, value]))

test('a booking is received line by line: its codes are used, and the report has what was weighed', async () => {
  const { ask, upload, bookings, report } = openWarehouse()
  // Receives one line of booking 4102. The line's id is sent twice, as tempIDs in the head and as
  // the id of whlList[0].
  const confirm = (id: number, bagCode: string, weight: string) =>
    ask('wareHouseInPut/saveWareHouseinMain', {
      ...keyed('wareHouseinMain', {
        id: 4102,
        tempIDs: id,
        receiver: '王建国',
        receiverID: 801,
        craneDriver: '请选择',
      }),
      ...keyed('whlList[0]', { id, bagCode, weight, locationCode: 'A1' }),
    })
  // The month already has other records, so the totals are compared with those from before.
  const before = (await report()).operatorinOut
  // Without an uploaded receipt nothing is received; the same call succeeds after the upload.
  expect(await confirm(410201, 'N1', '0.1')).toEqual({ code: 400, message: '请上传签收单' })
  await upload('uploadFile/uploadFile', '单.jpg', { applyID: 4102, tableName: 'em_warehouseinmain' })
  expect(await confirm(410201, 'N1', '0.1')).toMatchObject({ code: 201 })
  // A line can't be received again even under a new code, and a code that was used can't go to
  // another line.
  expect(await confirm(410201, 'N2', '0.1')).toEqual({ code: 400, message: '所选明细已入库' })
  expect(await ask('wareHouseInPut/checkBadCode?bagCode=N1')).toMatchObject({ data: 'false' })
  expect(await confirm(410202, 'N1', '0.2')).toEqual({ code: 400, message: '捆包号N1已存在' })
  // The booking still counts as open with one of its two lines received; the second line brings 25
  // down to 24.
  expect((await bookings()).inCount).toBe(25)
  await confirm(410202, 'N2', '0.2')
  expect((await bookings()).inCount).toBe(24)

  const { operatorinOuts, operatorinOut } = await report()
  // Both lines end up in one bill, so inCount grows by 1, not 2. The weight must be exactly 0.3,
  // where plain addition of 0.1 and 0.2 gives 0.30000000000000004.
  expect(operatorinOuts[0]).toMatchObject({ allBillID: 4102, weight: 0.3, billFlowFiles: [{ fileName: '单.jpg' }] })
  expect(operatorinOut).toMatchObject({ inCount: before.inCount + 1, weight: plus(before.weight, 0.3) })
  const { data } = await ask('procOutPut/searchOperatorinOutWareHouseinMainDetail?id=4102')
  expect(data.wareHouseinMain.inOuter).toBe('王建国')
  // The prompt 请选择 means that nobody was chosen, and must not be stored as a name.
  expect(data.wareHouseinMain.craneDriver).toBeUndefined()
  expect(data.wareHouseinLines).toMatchObject([{ bagCode: 'N1' }, { bagCode: 'N2' }])
})

test('what is shipped leaves the bill for clerk and driver, once, and turns up in query and report', async () => {
  const { ask, pickups, shipped, report } = openWarehouse()
  // Unless told otherwise, the vehicle's number is the bill's id followed by 1: 61021 for 6102.
  const ship = (id: number, esBillID: string, billNo = `${id}1`) =>
    ask('wareHouseOutPut/saveWareHOuseOutlineToProcWeightMemo', keyed('wareHouseOutMain', { id, esBillID, billNo }))
  // Takes the second bill in the driver's list. That is 6102 until all of it is shipped, and then
  // 6103 moves up.
  const driversBill = async () =>
    (await ask('index/searchWareHouseOutMainsOfWaitingTime', { searchCode: '沪A88888' })).data.wareHouseOutMains[1]
  const before = await driversBill()
  expect(await ship(6101, '6101001')).toEqual({ code: '200', msg: '该提单尚未付款' })
  expect(await ship(6102, '6102001', '61061')).toEqual({ code: '200', msg: '提货车辆不属于该提单' })
  expect(await ship(6102, '6102001,6102003')).toMatchObject({ code: '201', data: 0 })
  // One line that has already gone makes the whole list fail: 6102002 stays on the bill and is
  // shipped further down.
  expect(await ship(6102, '6102001,6102002')).toMatchObject({ code: '204' })

  const [row] = (await shipped()).data.wareHouseOutMains
  expect(row.billNo).toBe(before.billNo)
  // The driver's bill must shrink by just the weight that the shipped row shows.
  expect((await driversBill()).realLeftWeight).toBe(minus(before.realLeftWeight, row.realLeftWeight))
  expect((await report()).operatorinOuts[0]).toMatchObject({ allBillID: row.id, weight: row.realLeftWeight })
  await ship(6102, '6102002')
  expect((await driversBill()).id).toBe(6103)
  expect(await pickups()).toHaveLength(24)
})

// The first day of a month, an early one and the last of a long month: the lists must be full on
// each of them.
test.each(['2027-03-01', '2027-03-09', '2027-10-31'])(
  'on %s the month has three pages, and its rows open',
  async (day) => {
    // The clock is set before the sandbox opens, so that its records are dated by the tested day.
    // Without a zone the time is local, which keeps the day the same everywhere. Timers other than
    // Date stay real, so requests don't hang.
    vi.useFakeTimers({ now: new Date(`${day}T10:00`), toFake: ['Date'] })
    // Runs even if an expectation fails, so the false date can't leak into the next test.
    onTestFinished(() => void vi.useRealTimers())
    const { ask, report, shipped } = openWarehouse()
    expect((await shipped()).data.wareHouseOutMain.finalmax).toBe(25)
    expect((await shipped(['2020-01-1', '2020-01-31'])).message).toBe('无数据')
    const { operatorinOuts: rows, operatorinOut } = await report()
    expect(operatorinOut).toMatchObject({ inCount: 25, procProfit: sum(rows, (row: any) => row.procProfit) })

    // The mark inside a bill number tells which detail path opens the row: WIN leads to
    // searchOperatorinOutWareHouseinMainDetail.
    const details = { WIN: 'WareHouseinMain', PRO: 'ProcMain', Out: 'WareHouseOutMain' }
    for (const [mark, kind] of Object.entries(details)) {
      const ofKind = rows.filter((row: any) => row.allBillNo.includes(mark))
      expect(ofKind).toHaveLength(8)
      for (const { allBillID, allBillNo, weight } of ofKind) {
        const { data } = await ask(`procOutPut/searchOperatorinOut${kind}Detail?id=${allBillID}`)
        // Each kind answers with its head and its weight under different names, so the first one
        // present is taken.
        const head = data.wareHouseinMain ?? data.procMain ?? data.wareHouseOutMain
        expect([head.billNo, head.totalWeight ?? head.procWeight ?? head.weight]).toEqual([allBillNo, weight])
      }
    }
  },
)

test('others act in their time: a driver pays, collected material is used up', async () => {
  const { ask, pickups, decide } = openWarehouse()
  const owed = async () => (await pickups()).find(({ id }: any) => id === 6109).moneySum
  const collect = () => ask('accessoriesOut/updateAcceMainType?id=3101')
  const giveBack = () => ask('accessoriesOut/updateAccessoriesOutMainAndStock?id=3101')
  expect(await owed()).toBe(860.5)
  // The awaits in the list run one after another: collecting works once, and giving back is
  // refused until decide has let the others act.
  expect([await collect(), await collect(), await giveBack()].map(({ code }) => code)).toEqual([200, 400, 400])
  await decide()
  expect(await owed()).toBe(0)
  expect([await giveBack(), await giveBack()].map(({ code }) => code)).toEqual([200, 400])
})

// The reading comes from the file's name, as the picture's content is the same each time. A name
// without a number reads as an empty object, not as an error.
test.each([
  ['1', '310113198506120018.jpg', { idCardNo: '310113198506120018' }],
  ['2', '沪C12345.jpg', { travelCartNo: '沪C12345' }],
  ['2', 'blurred.jpg', undefined],
])('papers in slot %s named %s are stored and read', async (tabletdID, name, reading) => {
  const { upload, fetch } = openWarehouse()
  const { data } = await upload('wareHouseOutPut/getImageInfo', name, { applyID: 61061, tabletdID })
  expect(data.idCardInfo).toEqual(reading ? expect.objectContaining(reading) : {})
  expect(await (await fetch(data.billFlowFile.fileUrl)).text()).toBe('photo')
})

// toMatchObject also compares the length of lists, so a list of one expected item shows that the
// search left nothing else.
test('the choices for a new input answer under their own names', async () => {
  const { ask } = openWarehouse()
  const found = async (path: string, body?: object) => (await ask(path, body)).data
  const persons = (userNameTemp: string) =>
    found('person/searchProcCommonPersonMore', { userNameTemp, firstNum: 0, secondNum: 50 })
  expect(await persons('')).toHaveLength(50)
  expect(await persons('欧阳')).toMatchObject([{ id: 860 }])
  expect(await found('wareHouseInPut/searchCorpForInPut?searchCode=JSLFJS')).toMatchObject([{ id: 501 }])
  expect(await found('wareHouseInPut/querySteNameInfoTop?searchCode=热轧')).toMatchObject([{ steName: '热轧卷板' }])
  expect(await found('wareHouseInPut/querySteQualityInfo?searchCode=304')).toMatchObject([{ qualityName: '304/2B' }])
  // This path has no search key of its own, so the searchCode is ignored and the whole list comes
  // back.
  expect((await found("wareHouseInPut/querySteSpec?searchCode=''"))[0]).toMatchObject({ steSpec: '3.0*1250*C' })
})
