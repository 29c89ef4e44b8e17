import { create } from 'zustand'
import type { Statements } from '../../core/database/database'
import { DAY } from '../../core/format/day'
import { checkOwnFeed, installed, type UpdateCheckResult } from './update-feed'
import { type AppVersion, isNewer } from './versions'

interface UpdateState {
  /** The newer version that the quiet check knows of. */
  available: AppVersion | null
  set: (available: AppVersion | null) => void
}

export const useUpdateStore = create<UpdateState>((set) => ({
  available: null,
  set: (available) => set({ available }),
}))

// Rows of the device beside the shop's settings: no backup carries them.
const LAST_UPDATE_CHECK_KEY = 'lastUpdateCheckAt'
const AVAILABLE_UPDATE_KEY = 'availableUpdate'
const CHECK_INTERVAL_MS = DAY

/** Publishes what the last check found, and asks the feed once a day. */
export async function checkUpdateQuietly(db: Statements): Promise<void> {
  const publish = useUpdateStore.getState().set
  publish(decodeAvailable(await getCheckSetting(db, AVAILABLE_UPDATE_KEY), installed))
  if (!shouldRunCheck(Number(await getCheckSetting(db, LAST_UPDATE_CHECK_KEY)), Date.now())) return

  const result = await checkOwnFeed()
  if (updateCheckSpent(result)) await setCheckSetting(db, LAST_UPDATE_CHECK_KEY, String(Date.now()))
  if (result.kind !== 'newer' && result.kind !== 'latest') return
  const { version, versionCode } = result.info
  const available = result.kind === 'newer' ? { version, versionCode } : null
  await setCheckSetting(db, AVAILABLE_UPDATE_KEY, available && encodeAvailable(available))
  publish(available)
}

/** A last run that lies ahead means that the clock was set back. */
function shouldRunCheck(lastRun: number, now: number): boolean {
  return !(lastRun > 0) || lastRun > now || now - lastRun >= CHECK_INTERVAL_MS
}

/** Without an answer the next start tries again. */
function updateCheckSpent(result: UpdateCheckResult): boolean {
  return result.kind !== 'network'
}

function encodeAvailable({ version, versionCode }: AppVersion): string {
  return JSON.stringify({ version, versionCode })
}

/** Null also for a version that has been installed since. */
function decodeAvailable(text: string | null, running: AppVersion): AppVersion | null {
  try {
    const { version, versionCode }: Record<string, unknown> = JSON.parse(text ?? '')
    if (typeof version !== 'string') return null
    const stored = { version, versionCode: typeof versionCode === 'number' ? versionCode : null }
    return isNewer(stored, running) ? stored : null
  } catch {
    return null
  }
}

async function getCheckSetting(db: Statements, key: string): Promise<string | null> {
  const row = await db.getFirst<{ value: string }>('SELECT value FROM shop_settings WHERE key = ?', [key])
  return row?.value ?? null
}

async function setCheckSetting(db: Statements, key: string, value: string | null): Promise<void> {
  if (value === null) await db.run('DELETE FROM shop_settings WHERE key = ?', [key])
  else await db.run('INSERT OR REPLACE INTO shop_settings (key, value) VALUES (?, ?)', [key, value])
}
