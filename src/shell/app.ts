import { settings } from '@/settings'
import { version, versionCode } from '../../manifest.json'
import { showToast } from './feedback'
import { openPage } from './pages'

export const getAppInfo = () => ({ version, versionCode })

/** What the address in the settings tells of the newest version. */
interface Release {
  version: string
  versionCode: number
  note?: string
  url?: string
}

/**
 * Offers a newer version if there is one, and then gives it. An address that fails or is slow counts as no news.
 * When the user asks, they also hear that there is none.
 */
export async function checkUpdate(asked: boolean): Promise<Release | undefined> {
  const release = settings.versionUrl ? await latestRelease() : undefined
  if (release && Number(release.versionCode) > versionCode) {
    void openPage('/components/update/update', { release })
    return release
  }
  if (asked) showToast('当前已是最新版本')
}

async function latestRelease(): Promise<Release | undefined> {
  try {
    const reply = await fetch(new URL(settings.versionUrl, location.origin), { signal: AbortSignal.timeout(10_000) })
    return reply.ok ? await reply.json() : undefined
  } catch {
    return undefined
  }
}
