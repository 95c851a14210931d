import { servers } from '@/servers'
import { version, versionCode } from '../../manifest.json'
import { carry } from './action'
import { findPage, openPage } from './pages'
import { timeLimit } from './timeLimit'
import { hideLoading, showLoading, showToast } from './toast'

export const getAppInfo = () => ({ version, versionCode })

/** What the address in the settings tells of the newest version. */
export interface Release {
  version: string
  versionCode: number
  note?: string
  url?: string
}

let offered = false

/**
 * Offers a newer version if there is one, and then gives it. An address that fails or is slow counts as no news, and so
 * does an offer that was turned down, unless the user asks: then they also hear that there is none, or that the
 * check has failed.
 */
export async function checkUpdate(asked: boolean): Promise<Release | undefined> {
  if (asked) showLoading('正在检查')
  const found = servers.versionUrl ? latestRelease() : Promise.resolve(getAppInfo())
  const release = await (asked ? carry(found) : found)
  if (asked) hideLoading()

  if (!release || !(Number(release.versionCode) > versionCode)) {
    if (asked) showToast(Number(release?.versionCode) ? '当前已是最新版本' : '检查更新失败，请稍后再试')
    return undefined
  }
  if (!findPage('/components/update/update')) {
    if (offered && !asked) return undefined
    offered = true
    void openPage('/components/update/update', { release })
  }
  return release
}

async function latestRelease(): Promise<Release | undefined> {
  try {
    const reply = await fetch(new URL(servers.versionUrl, location.origin).href, { signal: timeLimit(10) })
    return reply.ok ? await reply.json() : undefined
  } catch {
    return undefined
  }
}
