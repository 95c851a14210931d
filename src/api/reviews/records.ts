import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'

/** Fields of a record that comes from the back-end and is then edited: any may be missing. */
type Texts<Names extends string> = { [name in Names]?: string | null }
type Figures<Names extends string> = { [name in Names]?: Figure }

/** 1: the company is affected. */
export type AdmissionFlag =
  | 'isBreakPromise'
  | 'isLitigation'
  | 'isPersonChange'
  | 'isSamePerson'
  | 'isTradingCompany'
  | 'relationShip'
/** `qccData` is the look-up's whole answer, as JSON text. */
export type Admission = Texts<'taxGrade' | 'qccData'> & Figures<AdmissionFlag>

/** `condition` is the company-information service's verdict. */
type Company = Figures<'corpID' | 'custMapID' | 'regCapital' | 'condition'> &
  Texts<'billNo' | 'corp' | 'corpAddress' | 'bankAccount' | 'accountNo'> &
  Texts<'custTelNum' | 'custDuty' | 'custEmail' | 'custFaxNo'>

/** `annexType` 1: photos, 2: video. `projectType` 1: general contract, 2: subcontract. */
type Scene = Figures<'oneself' | 'annexType' | 'projectType' | 'selectMethod'>

type Guarantee = Figures<'isWarrant' | 'isHaveaBilityForq' | 'isHaveAbility' | 'isHaveEnhancePerson' | 'enhanceType'> &
  Figures<'ownHouse' | 'houseValuation' | 'ownCar' | 'carValuation' | 'guaranteeCorpRealMoney'> &
  Figures<'enhanceHouse' | 'enhanceHouseValuation' | 'enhanceCar' | 'enhanceCarValuation'> &
  Texts<'actualPerson' | 'actualPersonCard' | 'chargePerson' | 'chargePersonCard' | 'guaranteeCorp'> &
  Texts<'enhancePerson' | 'enhancePersonCard' | 'enhanceRelationShip' | 'dbDateStart' | 'dbDateEnd'>

type OfVip = Figures<'factoryType' | 'saleType' | 'applyMoney' | 'arrearsTypeName'> &
  Texts<'factoryTypeName' | 'factoryAreaName' | 'landAreaName' | 'industryName'> &
  Texts<'mainProduct' | 'deviceType' | 'productType'>

type OfSupplier = Figures<'applyMoney' | 'voiceStartDate' | 'voiceEndDate'>

type OfCarrier = Texts<'transTypeName' | 'parkingLot' | 'custMobile'> & Figures<'carNum'>

/** The review of one company: `applySale`, `supplier`, `applyTrans` or `applyProc`, by its kind. */
export type ReviewRecord = Figures<'id'> & Company & Admission & Scene & Guarantee & OfVip & OfSupplier & OfCarrier

/** `remark` is the merchant's statement. */
export type ReviewLine = Texts<'remark' | 'operator'> & Figures<'applyID' | 'operatorID'>

/** Who acts for the company on the platform. */
export type RealName = Figures<'id' | 'invoice' | 'conType' | 'corpType' | 'custSort'> &
  Texts<'corpTypeName' | 'companyType' | 'custSortName' | 'cardNO'> &
  Texts<'agentUserName' | 'agentMobile' | 'agentJob' | 'realControl' | 'realControlPhone'> &
  Texts<'businessDirector' | 'directorPosition' | 'directorPhone'> &
  Texts<'account' | 'telNoDepartment' | 'noTelNoReason' | 'noFaxReason' | 'telFaxSameReason'>

/** The company as a member of the platform. */
export type Member = Figures<'id' | 'isList' | 'alreadyPaidMoney'> &
  Texts<'cust' | 'taxNo' | 'legalPerson' | 'actualPerson' | 'usdBankAddress' | 'usdSwiftCode'> &
  Texts<'currency' | 'regDate' | 'businessTime' | 'webSite' | 'reg_Addr' | 'bankofposit' | 'accountNo'>

export type ListedFiles = { id: Id; filePath?: string | null }[] | null

/** A depot that the company runs. `id` is that of their link. */
export type DepotCorp = Figures<'id' | 'corpID' | 'depotID' | 'depotType' | 'landType' | 'plantType'> &
  Figures<'acreage' | 'pacreage' | 'cacreage' | 'storAbility' | 'freeTime'> &
  Texts<'corp' | 'depot' | 'serviceType' | 'procType' | 'depotAddress' | 'telNum'> &
  Texts<'ladingTimeStart' | 'ladingTimeEnd'> & {
    /** The documents of the land, and those of the building. */
    oBillFlowFiles?: ListedFiles
    tbillFlowFiles?: ListedFiles
  }

export type RecordName = 'applySale' | 'supplier' | 'applyTrans' | 'applyProc'

export type ReviewDetail = { [name in RecordName]?: ReviewRecord | null } & {
  [name in `${RecordName}Line`]?: ReviewLine | null
} & { [videos: `files${number}`]: ListedFiles | undefined } & {
  applyRealName?: RealName | null
  customer?: Member | null
  adminIndex?: Figures<'id'> | null
  /** The review before this one. */
  oldID?: Figure
  depotCorpList?: DepotCorp[] | null
}
