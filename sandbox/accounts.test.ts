/*
 * Posts to a fresh sandbox for each case and checks how path, token issuer and token owner
 * together decide the answer.
 */
import { expect, test } from 'vitest'
import { createSandbox } from './app.ts'

/**
 * An expired session has two shapes: nested in `data` under an outer 200, or as the outer code
 * itself.
 */
const expired = { code: 200, data: { code: 401 } }
const merchantExpired = { code: 401, msg: '登录已失效' }

// Serial 9 belongs to no account, so its well-formed token counts as expired. Serial 8 exists, but
// its `instead` entry replaces the answer of profitIndex.
test.each([
  ['proc/api/basic/searchPersonalMedalRole', 'proc.13800000002.a', { code: 200, data: { corpID: 501 } }],
  ['proc/api/basic/searchPersonalMedalRole', 'zoral.13800000002.a', expired],
  ['proc/api/basic/searchPersonalMedalRole', 'proc.13800000009.a', expired],
  ['proc/api/basic/searchPersonalMedalRole', undefined, expired],
  ['zoral/wechat/profit/profitIndex', 'zoral.13800000008.a', merchantExpired],
  ['dispatch/wechat/index/searchTevApiNotices', undefined, { code: 200 }],
])('%s answers %s with %o', async (path, Authorization, answer) => {
  const headers = Authorization ? { Authorization } : undefined
  const reply = await createSandbox().request(`/sandbox/${path}`, { method: 'POST', headers })
  expect(await reply.json()).toMatchObject(answer)
})

// No token is sent, yet this is no expired session: `signedIn` passes on a path that has no route
// of its own.
test('an unknown path is unknown to everybody', async () => {
  expect((await createSandbox().request('/sandbox/zoral/nowhere', { method: 'POST' })).status).toBe(404)
})
