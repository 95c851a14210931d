/*
 * Builds the parts of a seeded review: the record, the verified name, the customer entry and the
 * links to depots. Each builder starts from the review's id and company and adds the traits that
 * the register has for that name, so the seeds agree with what the look-ups answer. Related ids
 * are computed by fixed offsets and not stored, which means that a changed offset has to be
 * changed wherever the same id is built.
 */
import { findDepot } from '../../depots.ts'
import type { Fields } from '../../trade/model.ts'
import { dataOf, endOfTerm, foundingDay, noRisks, webSite } from '../register.ts'
import { noSecondGuarantor, type Kind, type Review } from '../state.ts'

type Subject = Pick<Review, 'id' | 'corp' | 'corpID'>

const address = '江苏省无锡市惠山区钱桥路120号'
const bank = { name: '中国农业银行无锡惠山支行', accountNo: '10650101040023857' }
const agent = { agentUserName: '孙若岚', agentMobile: '13700002001' }

const controllerGuarantee = {
  isWarrant: 2,
  ownHouse: '2',
  houseValuation: '460',
  ownCar: '1',
  carValuation: '35',
  actualPersonCard: '320206197503121234',
}
/**
 * Shared by VIP customers and suppliers, the two kinds that are asked about risks and guarantors.
 * The starting point is a controller who can guarantee alone.
 */
const admission = { ...noRisks, ...noSecondGuarantor, isHaveAbility: null, isHaveaBilityForq: 1, enhanceType: 1 }

/**
 * Both answers are 0 together: the controller's means don't suffice, and nobody has been named yet
 * to step in.
 */
export const wantsSecondGuarantor = { isHaveAbility: 0, isHaveaBilityForq: 0 }
/**
 * The call above, answered: isHaveEnhancePerson of 1 also makes the file seeds store this person's
 * papers.
 */
export const secondGuarantor = {
  ...wantsSecondGuarantor,
  isHaveEnhancePerson: 1,
  enhanceHouse: '1',
  enhanceHouseValuation: '280',
  enhanceCar: '1',
  enhanceCarValuation: '22',
  enhancePerson: '沈月华',
  enhancePersonCard: '320206197808211246',
  enhanceRelationShip: '夫妻',
}

/**
 * The keys matter as well as the values, since recordOf decides by them what else to add. Plants
 * and warehouses have no fields of their own, and so get neither a controller nor a tax grade.
 */
const ownFields: { [kind in Kind]: Fields } = {
  vip: {
    ...admission,
    ...controllerGuarantee,
    projectType: null,
    saleType: 1,
    saleTypeName: '国内销售',
    landAreaName: '3000以上',
    factoryType: '819001',
    factoryTypeName: '自有',
    factoryAreaName: '1000-3000',
    mainProduct: ',热轧,型材',
    industryName: '钢结构',
    deviceType: '国产',
    productType: '精细加工',
    applyMoney: '500',
    arrearsTypeName: '30',
  },
  supplier: { ...admission, ...controllerGuarantee, voiceStartDate: 5, voiceEndDate: 25, applyMoney: '2000' },
  carrier: { ...controllerGuarantee, transTypeName: '汽运', carNum: '18', parkingLot: '自有' },
  plant: {},
  warehouse: {},
}

/**
 * A carrier gets actualPerson, as it has isWarrant, but no taxGrade, as it lacks isLitigation. The
 * custMapID is the id that customerOf gives the same company: 3001 leads to 5001.
 */
export function recordOf(kind: Kind, { id, corp, corpID }: Subject): Fields {
  const { taxGrade, controller, registered } = dataOf(corp)
  return {
    id,
    corp,
    corpID,
    custMapID: corpID + 2000,
    billNo: `PS${id}`,
    oneself: 1,
    annexType: null,
    bankAccount: bank.name,
    accountNo: bank.accountNo,
    regCapital: String(registered),
    custTelNum: '0510-83201188',
    custMobile: agent.agentMobile,
    custEmail: `office${corpID}@steel.example`,
    custFaxNo: '0510-83201189',
    corpAddress: address,
    ...ownFields[kind],
    ...('isWarrant' in ownFields[kind] && { actualPerson: controller }),
    ...('isLitigation' in ownFields[kind] && { taxGrade }),
  }
}

/**
 * The id belongs to the review, not the company: 41003 leads to 43003. The capital proof is stored
 * under it, so two reviews of one company have separate proofs.
 */
export function realNameOf({ id, corp }: Subject): Fields {
  const { nature, industry, controller } = dataOf(corp)
  return {
    id: id + 2000,
    ...agent,
    cardNO: '320206198806152345',
    agentJob: '业务经理',
    realControl: controller,
    realControlPhone: '13700002002',
    businessDirector: '吴启航',
    directorPosition: '业务总监',
    directorPhone: '13700002003',
    corpTypeName: nature,
    companyType: industry,
    conType: '1,2',
    custSortName: '生产型企业',
    invoice: 2,
  }
}

/**
 * Numbered by company, so two reviews of company 3007 both carry customer id 5007, each in an
 * object of its own.
 */
export function customerOf({ corp, corpID }: Subject): Fields {
  const company = dataOf(corp)
  return {
    id: corpID + 2000,
    cust: corp,
    isList: 0,
    taxNo: '91320206MA1W7K3X5Q',
    legalPerson: company.legalPerson,
    actualPerson: company.controller,
    currency: '人民币',
    regDate: foundingDay(company),
    alreadyPaidMoney: String(company.paidIn),
    businessTime: `${foundingDay(company)}-${endOfTerm}`,
    webSite,
    reg_Addr: address,
    bankofposit: bank.name,
    accountNo: bank.accountNo,
  }
}

/** A company owns its first depot and rents the others. */
export function depotOf({ id, corp, corpID }: Subject, depotID: number, at: number): Fields {
  // The seeds may only name depots that findDepot knows; an unknown number would throw here and
  // stop the seeding.
  const { depot, depotAddress, telNum } = findDepot(depotID)!
  // Review 41403 gets the links 414031 and 414032. This keeps ids apart for up to ten depots; an
  // eleventh would take the first id of the next review.
  return {
    id: id * 10 + at + 1,
    corp,
    corpID,
    depotID,
    depot,
    depotAddress,
    telNum,
    depotType: at ? 1 : 0,
    serviceType: at ? '加工' : '仓储',
    procType: at ? '横切,覆膜' : '横切',
    landType: at ? '0' : '1',
    plantType: at ? '0' : '1',
    acreage: '26000',
    pacreage: '12000',
    cacreage: '9000',
    storAbility: '80000',
    freeTime: '15',
    ladingTimeStart: '8:00',
    ladingTimeEnd: '20:00',
  }
}
