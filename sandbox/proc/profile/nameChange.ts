/*
 * Takes a company's new name from application to approval. The first endpoint hands out an id,
 * saving accepts the application only under that id, and the upload finds it by the same id to
 * attach pictures. Approval writes the name into the profile's basics, where the other profile
 * endpoints read it.
 */
import { Hono, type Context } from 'hono'
import { now } from '../../days.ts'
import { figure } from '../../exact.ts'
import { fileAddress } from '../../fileAddress.ts'
import { answer } from '../../forms.ts'
import { decoded, type Encoded } from '../../services/images.ts'
import { storeFile } from '../../services/upload.ts'
import type { World } from '../../world.ts'
import { companies } from '../companies.ts'
import { ok, refused } from '../replies.ts'
import { registerReply } from './register.ts'
import { profileOf, type NameChange, type Profile } from './state.ts'

/**
 * Permit 0 means undecided; while one such application exists, save takes no other.
 */
const isPending = ({ nameChanges }: Profile) => nameChanges.some(({ permit }) => permit === 0)
/**
 * Counts on applications never being removed: with change1 and change2 in the list the next is
 * change3. Removing one would give an id out twice.
 */
const nextID = ({ nameChanges }: Profile) => `change${nameChanges.length + 1}`

/** Carrying a company's new name over to the platform. */
export function nameChange(world: World) {
  const start = answer((_, c) => {
    const profile = profileOf(world, c)
    const custMap = { ...profile.basics, corpChangePermit: isPending(profile) ? 0 : 1 }
    return ok({ custMap, applyNameChangeId: nextID(profile) })
  })

  const list = answer((_, c) => {
    // Addresses are filled in on copies, so the stored fileUrl stays the path that storeFile gave.
    const applyNameChangeList = profileOf(world, c).nameChanges.map((change) => ({
      ...change,
      billFlowFileList: change.billFlowFileList.map((file) => ({ ...file, fileUrl: fileAddress(c, file.fileUrl) })),
    }))
    return ok({ applyNameChangeList })
  })

  const save = answer(({ id, newCorpName, isAutoPermit }, c) => {
    const profile = profileOf(world, c)
    const { basics } = profile
    const isTaken = companies.some(({ corpName }) => corpName === newCorpName)
    // Sending the same form twice fails the second time, since the saved application has already
    // moved nextID on.
    if (!newCorpName || isTaken || isPending(profile) || id !== nextID(profile)) return ok({ msg: 0 })
    // custName keeps the old name, which approve overwrites in the basics.
    const change: NameChange = {
      id,
      permit: 0,
      corpName: newCorpName,
      custName: basics.cust,
      taxNo: basics.taxNo,
      createDate: now(),
      custmobile: basics.mobile,
      custContract: basics.contact,
      billFlowFileList: [],
    }
    profile.nameChanges.unshift(change)
    function approve() {
      change.permit = 1
      basics.cust = change.corpName
    }
    if (figure(isAutoPermit)) approve()
    else world.staff.later(approve, 15)
    return ok({ msg: 1 })
  })

  /** The pictures replace those that the application had. */
  async function upload(c: Context) {
    const { imgList = [], applyID } = await c.req.json<{ imgList?: Encoded[]; applyID: string }>()
    const change = profileOf(world, c).nameChanges.find(({ id }) => id === applyID)
    if (!change) return c.json(refused('变更申请不存在'))
    const stored = []
    for (const image of imgList) {
      const { tabletdID = '', nodeID = '' } = image
      const file = decoded(image)
      if (file) stored.push(await storeFile(world, c, file, { applyID, tabletdID, nodeID }))
    }
    // Refusing before the assignment leaves the earlier pictures in place when no image could be
    // decoded.
    if (!stored.length) return c.json(refused('图片内容为空'))
    change.billFlowFileList = stored.map((file) => ({ tabletdID: Number(file.tabletdID), fileUrl: file.filePath }))
    // The data is itself a JSON text with its own code, so the client has to parse it once more.
    return c.json(ok(JSON.stringify({ code: 201, msg: '上传成功', data: stored })))
  }

  return new Hono()
    .post('/myCorpInfoSearch', start)
    .post('/searchCorpForQCC', (c) => c.json(registerReply(c.req.query('newCorpName'))))
    .post('/searchApplyChangeList', list)
    .post('/saveCorpInfoChange', save)
    .post('/uploadFile', upload)
}
