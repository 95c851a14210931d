import type { Examples } from './example'

export default {
  '/dispatchPages/index/searchPerson': { operatorIDSel: '802;803' },
  '/dispatchPages/shipments/shipmentsDetail': { id: 6106 },
  '/dispatchPages/shipments/shipmentsDetail1': { id: 6107 },
  '/dispatchPages/shipments/upload': { id: 61061, transCarNo: '沪C12345', pickCardNo: '310113198506120018' },
  '/dispatchPages/wareHouseOutMain/wareHouseOutLineDetail': { id: 6201 },
  '/dispatchPages/personReport/personReportDetail_win': { id: 4201 },
  '/dispatchPages/personReport/personReportDetail_out': { id: 6201 },
  '/dispatchPages/personReport/personReportDetail_pro': { id: 5201 },
  '/dispatchPages/wareHouseInPut/detail': { id: 4101 },
} satisfies Examples<'dispatchPages'>
