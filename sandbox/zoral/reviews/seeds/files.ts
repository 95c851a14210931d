/*
 * Fills the file store with what a seeded review should already have: capital proof, documents,
 * depot papers and evidence from the site. Which slots are needed is written as short texts,
 * chosen by the review's record, and store turns each slot into file entries. The entries are
 * appended to one shared array whose length supplies the next id, so files may be added but not
 * removed in between.
 */
import type { StoredFile } from '../../../world.ts'
import { construction } from '../register.ts'
import { videoSlots, waitsForUpload, type Kind, type Review } from '../state.ts'

/** Slots are written table/node, behind what their pictures show; how many lie in one stands behind a star. */
const yard = '1/0 2/0*2 2/1*2 办公人员2/2*2 3/0*2 3/1*2 3/2*2 3/3*2 4/0 5/0*5 6/0*5 7/0*5'
const vipOffice = '1/0*2 1/1*2 办公人员1/2*2 3/0'
const photos: { [kind in Kind]: string } = {
  vip: `${vipOffice} 2/0*2 2/5*2 2/2*2 2/3*2 2/4*2`,
  supplier: '3/1 8/1 2/1*2 2/2*2 办公人员2/3*2',
  carrier: '11/0*2 7/0*2 办公人员8/0*2 3/0*5',
  plant: yard,
  warehouse: yard,
}
const buildingSite = `${vipOffice} 95/1*2 96/1*2 97/1*2 98/1*2 工程合同4/0 发票4/1 业务流水4/2`

/**
 * Conditions that don't hold leave false or null in the list, and the filter removes them before
 * joining. With isWarrant 2 there are the controller's papers; with 6 the guaranteeing company's
 * are added.
 */
function documentsOf({ kind, record }: Review) {
  const { isWarrant, isHaveEnhancePerson, factoryType, transTypeName, parkingLot } = record
  const hasController = isWarrant === 2 || isWarrant === 6
  return [
    hasController && '房产证38/1 车辆登记证39/1 结婚证40/1 身份证正面30/1 身份证反面30/1 担保函7/1 86/1.mp4',
    isHaveEnhancePerson === 1 &&
      '房产证81/1 车辆登记证82/1 结婚证83/1 身份证正面84/1 身份证反面84/1 担保函85/1 87/1.mp4',
    isWarrant === 6 && '营业执照32/1 开户许可证33/1 担保函34/1 产权证35/1 产权调查清单36/0',
    kind === 'vip' && (factoryType === '819001' ? '产权证3/1 征信报告10/1' : '租赁合同53/1'),
    kind === 'carrier' &&
      `运输许可证13/1 货运代理证书14/1 行驶证3/1 报价单9/1 ${transTypeName === '海运' ? '订舱合同7/1' : '运输合同6/1'}`,
    parkingLot && (parkingLot === '自有' ? '产权证72/1' : '租赁合同73/1'),
  ]
    .filter(Boolean)
    .join(' ')
}

function evidenceOf({ kind, record, realName }: Review) {
  // The first video slot is for one continuous video, the rest for separate scenes. An annexType
  // of 2 picks the scenes, anything else the single video.
  const [single, ...scenes] = Object.values(videoSlots[kind]).map((slot) => `${slot.join('/')}.mp4`)
  const isBuilder = kind === 'vip' && realName.companyType === construction
  return `${isBuilder ? buildingSite : photos[kind]} ${record.annexType === 2 ? scenes.join(' ') : single}`
}

function store(files: StoredFile[], owner: unknown, name: string, slots: string, pictures?: number) {
  // Reads one slot per match: 办公人员1/2*2 gives table 1, node 2 and the files 办公人员1.jpg and
  // 办公人员2.jpg. Without a text in front, the name passed in is used.
  for (const [, shown, table, node, count, video] of slots.matchAll(/([^\s\d]*)(\d+)\/(\d+)(?:\*(\d+))?(\.mp4)?/g)) {
    // A video is stored once whatever the count; for pictures, the argument overrides the number
    // behind the star.
    for (let at = 1; at <= (video ? 1 : (pictures ?? Number(count ?? 1))); at++) {
      const id = 900_000 + files.length
      const fileName = `${shown || name}${at}${video ?? '.jpg'}`
      const filePath = `sample/${id}/${fileName}`
      const slot = { applyID: String(owner), tabletdID: table!, nodeID: node! }
      files.push({ id, ...slot, fileName, filePath, fileUrl: filePath })
    }
  }
}

export const storeCapitalProof = (files: StoredFile[], realNameID: unknown) =>
  store(files, realNameID, '验资报告', '41/1')

/** Stores what a review has in its state. `perSlot` is how many photos each slot of its site holds, if not the least. */
export function storeFilesOf(files: StoredFile[], review: Review, perSlot?: number) {
  storeCapitalProof(files, review.realName.id)
  store(files, review.id, '证明材料', documentsOf(review))
  for (const [at, { id }] of review.depots.entries()) {
    // For the second depot, at is 1 and the slots become 13/31 and 14/41, so each rented depot has
    // its own tables and nodes.
    if (at) store(files, id, '租赁合同', `${at}3/3${at} ${at}4/4${at}`)
    else store(files, id, '产权资料', '01/10 02/20')
  }
  // A review that still waits for its upload gets no evidence, so that there is something left to
  // send.
  if (!waitsForUpload(review)) store(files, review.id, '现场', evidenceOf(review), perSlot)
}
