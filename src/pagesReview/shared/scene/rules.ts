import type { ReviewDetail } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import type { Draft } from '../draft'
import type { Paper } from '../files'
import type { Lack } from '../lacks'
import { scenes, supplierLetterhead, type Photos } from './tables'

export const annexTypes = { photos: 1, video: 2 }
export const projectTypes = { general: 1, subcontract: 2 }
/** Where the controller's and the project leader's guarantee letters are filed. */
const letterTables = [7, 43]

export const isConstruction = ({ kind, realName }: Draft) => kind === 'vip' && realName.companyType === '工程建筑类企业'
export const isByPhotos = ({ record }: Draft) => sameCode(record.annexType, annexTypes.photos)

export function sceneOf(draft: Draft) {
  if (isConstruction(draft)) return scenes.construction
  return draft.mode === 'new' && draft.kind === 'carrier' ? scenes.newCarrier : scenes[draft.kind]
}

const isNewTradePartner = ({ mode, kind }: Draft) => mode === 'new' && (kind === 'vip' || kind === 'supplier')
export const filmingName = (draft: Draft) => (isNewTradePartner(draft) ? '远程视频拍摄' : '视频拍摄上传')
/** A new customer or supplier gives its statement a step earlier. */
export const hasStatement = (draft: Draft) => !isNewTradePartner(draft)

const sitePhotos = (draft: Draft) => sceneOf(draft).groups.flatMap(({ photos }) => photos)

/** The papers whose stored files have to be fetched. Videos come with the detail. */
export const scenePapers = (draft: Draft): Paper[] => [...sitePhotos(draft), ...(sceneOf(draft).project ?? [])]

const videosOf = (draft: Draft) => Object.values(sceneOf(draft).videos).flat()
export const hasVideo = (draft: Draft) => videosOf(draft).some(draft.files.count)

/** Takes the stored videos from a detail, and chooses the way in which they were handed in. */
export function putVideos(draft: Draft, detail: ReviewDetail) {
  const { 1: whole, 2: parts } = sceneOf(draft).videos
  for (const video of videosOf(draft)) draft.files.put(video, detail[video.listedAs])
  const isThere = (video: Paper) => draft.files.count(video) > 0 || draft.files.slotOf(video).loading
  draft.selectMethod = !whole.some(isThere) && parts.some(isThere) ? 2 : 1
}

function countLack(draft: Draft, all: Photos[]): Lack | undefined {
  const paper = all.find((photos) => draft.files.count(photos) < (photos.least ?? 0))
  return paper && { text: sceneOf(draft).tooFew(paper, draft.files.count(paper)), paper }
}

function projectLack(draft: Draft, guaranteePapers: Paper[]): Lack | undefined {
  const { project } = sceneOf(draft)
  const { projectType } = draft.record
  if (!project) return
  if (!Number(projectType)) return { text: '请选择工程项目资料', field: '工程项目资料' }
  if (!sameCode(projectType, projectTypes.subcontract)) return

  const letters = guaranteePapers.filter(({ tabletdID }) => letterTables.includes(Number(tabletdID)))
  if (letters.some(draft.files.count)) return countLack(draft, project)
  // A first upload has no guarantee card to lead to.
  const field = draft.mode === 'upload' ? '工程项目资料' : '担保方式'
  return { text: '请上传实控人或项目负责担保 担保函!', paper: letters[0], field }
}

function videoLack(draft: Draft): Lack | undefined {
  const paper = sceneOf(draft).videos[draft.selectMethod].find((video) => !draft.files.count(video))
  return paper && { text: paper.missing, paper }
}

export function statementLack(draft: Draft): Lack | undefined {
  if (!draft.line.remark) return { text: sceneOf(draft).noStatement ?? '情况说明不能为空', field: '情况说明' }
}

/** The photos or videos, then the statement. A subcontractor needs a letter among the papers of its chosen guarantee. */
export function sceneLack(draft: Draft, guaranteePapers: Paper[] = []): Lack | undefined {
  if (draft.simplified) return countLack(draft, [{ ...supplierLetterhead, least: 1 }])
  const evidence = isByPhotos(draft)
    ? (countLack(draft, sitePhotos(draft)) ?? projectLack(draft, guaranteePapers))
    : videoLack(draft)
  // A new customer's statement has been checked with its step.
  if (draft.mode === 'new' && draft.kind === 'vip') return evidence
  return evidence ?? statementLack(draft)
}
