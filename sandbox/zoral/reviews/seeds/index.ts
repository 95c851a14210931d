/*
 * Builds the reviews that a sandbox starts with, together with their files. The table of seeds
 * names a state and a company for each, seeded expands this into a full review with the help of
 * the record builders, and seededReviews numbers them and stores their files. Ids and dates both
 * follow from a seed's place within its kind, so new seeds belong at the end of a list unless the
 * tests are adapted.
 */
import { daysAgo } from '../../../days.ts'
import type { StoredFile } from '../../../world.ts'
import type { Fields, LogStep } from '../../trade/model.ts'
import { logStep } from '../flow.ts'
import { members } from '../register.ts'
import { lastNode, type Kind, type Review, type Reviews } from '../state.ts'
import { storeCapitalProof, storeFilesOf } from './files.ts'
import { customerOf, depotOf, realNameOf, recordOf, secondGuarantor, wantsSecondGuarantor } from './records.ts'

/**
 * The log lists the steps in the order they were taken, from filing (3) to approval (1) or refusal
 * (2). A nodeID of null marks a review for which nothing has been handed in.
 */
const states = {
  waiting: { permit: 0, nodeID: null, log: [] },
  running: { permit: 0, nodeID: 2, log: [3] },
  approved: { permit: 1, nodeID: lastNode, log: [3, 1] },
  refused: { permit: -1, nodeID: lastNode, log: [3, 2] },
  /** No evidence came in time. */
  lapsed: { permit: -2, nodeID: null, log: [] },
} satisfies { [name: string]: Pick<Review, 'permit' | 'nodeID'> & { log: LogStep['permitType'][] } }

/**
 * Departures from the usual seed. The fields in record are spread last in seeded and so win over
 * both the kind's defaults and annexType.
 */
interface More {
  record?: Fields
  depots?: number[]
  photosPerSlot?: number
}
type Seed = [state: keyof typeof states, corpID: number, corp: string, more?: More]

/**
 * The nulls are needed: without them the controller's house, car and card from the kind's defaults
 * would remain beside an isWarrant of 1.
 */
const unguaranteed = {
  isWarrant: 1,
  ownHouse: null,
  houseValuation: null,
  ownCar: null,
  carValuation: null,
  actualPersonCard: null,
}
/**
 * A factoryType other than 819001 also makes the files hold a lease instead of a title deed.
 */
const rented = { factoryType: '819002', factoryTypeName: '租用', mainProduct: ',热轧,镀锌板' }
/**
 * Replaces the default isWarrant of 2 with 6, so that the controller's, the second guarantor's and
 * the guaranteeing company's papers are all stored.
 */
const doublyGuaranteed = {
  ...secondGuarantor,
  isWarrant: 6,
  guaranteeCorp: '江苏澜沣金属材料有限公司',
  guaranteeCorpRealMoney: '800',
}
/**
 * Going by sea brings a booking contract instead of a transport contract, and without a parkingLot
 * no papers for one are stored.
 */
const bySea = { ...unguaranteed, transTypeName: '海运', parkingLot: null }
/**
 * The suffix alternates with the place: the first becomes 镇江岑岳钢构有限公司 with id 3104, the second
 * 南京昱川机械有限公司 with 3105. They make the list of refused reviews long.
 */
const turnedDown = '镇江岑岳 南京昱川 嘉兴沣禾 绍兴稷岭 芜湖澜岸 合肥岱云 徐州祁川 淮安衡泽 台州岑屿 金华昱岭'.split(
  ' ',
)

/** A company whose review is running has an earlier one too, which is blocked by it. Ids count on from the first. */
const seeds: { [kind in Kind]: [firstID: number, ...Seed[]] } = {
  vip: [
    41001,
    ['waiting', 3003, '上海稷川供应链管理有限公司'],
    ['running', 3007, '昆山沣南精密机械有限公司'],
    ['approved', 3001, '江苏澜沣金属材料有限公司', { photosPerSlot: 7 }],
    ['refused', 3008, '南通昱泽船舶配套有限公司', { record: rented }],
    ['approved', 3007, '昆山沣南精密机械有限公司'],
    ['running', 3010, '常州稷安汽车零部件有限公司', { record: wantsSecondGuarantor }],
    ['waiting', 3006, '浙江岑岱钢结构有限公司'],
    ['approved', 3009, '安徽祁门塔吊制造有限公司', { record: { projectType: 2 } }],
    ['waiting', 3011, '宁波岑海集装箱有限公司'],
    ['waiting', 3101, '盐城衡岳机械有限公司'],
    ['refused', 3102, '泰州稷丰金属制品有限公司', { record: unguaranteed }],
    ['refused', 3103, '扬州岱宗钢构有限公司'],
    ['approved', 3012, '山东沣泰石油装备有限公司', { record: doublyGuaranteed }],
    ['approved', 3013, '湖州澜庭门窗有限公司'],
    ...turnedDown.map((name, at): Seed => ['refused', 3104 + at, `${name}${at % 2 ? '机械' : '钢构'}有限公司`]),
    ['lapsed', 3004, '内蒙古呼伦贝尔澜沣昱衡重型装备制造与钢结构工程集团有限责任公司'],
  ],
  supplier: [
    41101,
    ['waiting', 5010, '沣北物资有限公司'],
    ['running', 5003, '昱衡金属材料(无锡)有限公司'],
    ['approved', 5002, '沣南钢铁贸易有限公司'],
    ['refused', 5009, '岑东型钢有限公司'],
    ['approved', 5003, '昱衡金属材料(无锡)有限公司'],
    ['running', 5004, '稷山特钢物资有限公司', { record: wantsSecondGuarantor }],
    ['waiting', 5014, '岱川建材有限公司'],
    ['waiting', 5015, '澜南线材有限公司'],
    ['approved', 5001, '岑北钢铁销售有限公司'],
    ['waiting', 5008, '衡川板材有限公司'],
  ],
  plant: [
    41201,
    ['waiting', 3005, '无锡祁衡板材加工厂', { depots: [801] }],
    ['running', 6806, '常州稷安联合仓储有限公司', { depots: [806] }],
    ['approved', 6804, '苏州祁衡剪切配送有限公司', { depots: [804, 801] }],
    ['refused', 6802, '上海沣南仓储有限公司', { depots: [802] }],
    ['approved', 6806, '常州稷安联合仓储有限公司', { depots: [806] }],
  ],
  carrier: [
    41301,
    ['waiting', 7104, '稷川货运有限公司'],
    ['running', 7102, '沣南钢铁自备车队'],
    ['approved', 7101, '无锡岑通物流有限公司'],
    ['refused', 7103, '澜江快运有限公司', { record: { ...unguaranteed, parkingLot: '租赁' } }],
    ['approved', 7102, '沣南钢铁自备车队'],
    ['waiting', 7105, '宁波岑海航运有限公司', { record: bySea }],
  ],
  warehouse: [
    41401,
    ['waiting', 6802, '上海沣南仓储有限公司', { depots: [802] }],
    ['running', 6204, '上海淞浦港务有限公司', { depots: [204] }],
    ['approved', 6801, '无锡昱衡仓储有限公司', { depots: [801, 802] }],
    ['refused', 6805, '天津岱北储运有限公司', { depots: [805] }],
    ['approved', 6204, '上海淞浦港务有限公司', { depots: [204] }],
  ],
}

/**
 * Log steps are a day apart, counted from the creation: an approved review of age 3 was filed
 * three days ago and decided two days ago.
 */
function seeded(kind: Kind, id: number, age: number, [state, corpID, corp, more]: Seed): Review {
  const subject = { id, corp, corpID }
  const { permit, nodeID, log } = states[state]
  // A waiting or lapsed review has neither a remark nor an annexType. For a filed one, annexType
  // is 2 if it was refused and otherwise 1, so the seeds show both ways of sending videos.
  const isFiled = nodeID !== null
  const remark = isFiled ? '已到现场核实，生产经营正常，与所报资料一致。' : ''
  return {
    ...subject,
    entryID: id + 1000,
    kind,
    createDate: daysAgo(age),
    permit,
    nodeID,
    record: {
      ...recordOf(kind, subject),
      ...(isFiled && { annexType: state === 'refused' ? 2 : 1 }),
      ...more?.record,
    },
    line: { applyID: id, operator: '陈立群', operatorID: 601, remark },
    realName: realNameOf(subject),
    customer: customerOf(subject),
    depots: (more?.depots ?? []).map((depotID, at) => depotOf(subject, depotID, at)),
    log: log.map((permitType, at) => logStep(permitType, daysAgo(age - at))),
  }
}

export function seededReviews(files: StoredFile[]): Reviews {
  const all = Object.entries(seeds).flatMap(([kind, [firstID, ...ofKind]]) =>
    ofKind.map((seed, at) => {
      // The first seed of a kind gets the first id and an age of one day, the next one an id
      // higher and a day more. So the lists run from new to old.
      const review = seeded(kind as Kind, firstID + at, at + 1, seed)
      // Needs the finished review, because the slots depend on its record, real name and depots.
      storeFilesOf(files, review, seed[3]?.photosPerSlot)
      return review
    }),
  )
  // The register's members have a verified name but no seeded review, so the loop above doesn't
  // store their capital proof.
  for (const { realNameID } of members) storeCapitalProof(files, realNameID)
  return { all, newLinks: new Map(), applications: [] }
}
