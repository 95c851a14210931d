/*
 * Declares the upload slots for the papers of each kind of guarantor, one `paper` object per slot
 * with its table number. The rules compare these objects by identity, so a slot must be declared
 * once and reused, as `ofPersons` does.
 */
import { paper } from '../files'

/**
 * `optional` doesn't excuse the controller's certificate where every paper is needed: there a
 * missing one is still reported.
 */
const marriage = { hint: '若资产为配偶所有,可提供结婚证复印件', optional: true }

export const ofController = {
  house: paper('房地产复印件', 38, 1),
  car: paper('车辆信息复印件', 39, 1),
  marriage: paper('结婚证复印件', 40, 1, marriage),
  idCard: paper('实控人身份证正反面复印件', 30, 1, { caption: '上传实控人身份证正反面', takes: 'idCard' }),
  letter: paper('实控人担保函', 7, 1),
  video: paper('实控人担保函签订视频', 86, 1, { takes: 'video' }),
}

export const ofSecond = {
  house: paper('房地产复印件', 81, 1),
  car: paper('车辆信息复印件', 82, 1),
  marriage: paper('结婚证复印件', 83, 1, marriage),
  idCard: paper('第二担保人身份证正反面复印件', 84, 1, { caption: '第二担保人身份证正反面', takes: 'idCard' }),
  letter: paper('第二担保人担保函', 85, 1),
  video: paper('第二担保人担保函签订视频', 87, 1, { takes: 'video' }),
}

/**
 * The order counts where every paper is needed, as the first empty slot is the one named.
 */
export const ofCompany = {
  licence: paper('上传担保单位营业执照', 32, 1),
  account: paper('上传担保单位开户许可证', 33, 1),
  letter: paper('单位担保函', 34, 1),
  deeds: paper('土地及厂房产权证明', 35, 1),
  survey: paper('土地及厂房产权调查清单', 36, 0),
}

/**
 * The contract is asked for only where every paper is needed; the leader's own checks pass it
 * over.
 */
export const ofLeader = {
  idCard: paper('负责人身份证正反面复印件', 42, 1, { caption: '上传负责人身份证正反面', takes: 'idCard' }),
  contract: paper('工程项目合同', 41, 1),
  letter: paper('担保函', 43, 1),
}

export const collateral = paper('资料上传', 55, 1)

/** The papers of the controller and the second guarantor, in the order in which missing ones are named. */
export const ofPersons = [
  ofController.house,
  ofController.car,
  ofController.marriage,
  ofController.idCard,
  ofController.letter,
  ofSecond.house,
  ofSecond.car,
  ofSecond.marriage,
  ofSecond.idCard,
  ofSecond.letter,
  ofController.video,
  ofSecond.video,
]
