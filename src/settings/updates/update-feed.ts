/*
 * Asks a JSON feed for the latest release and judges it against the installed version.
 * checkOwnFeed fills in the feed name, version and address of this build, and checkForUpdate does
 * the work: it builds the address, fetches it within a time limit, has the answer validated by
 * parseUpdateInfo, and compares the result with isNewer. Each failure ends as a kind of result, so
 * callers branch on `kind` and find `info` only on 'latest' and 'newer'.
 */
import { APP_VERSION, UPDATE_URL } from '../../core/edition/build-constants'
import { EDITION } from '../../core/edition/editions'
import { isDesktop } from '../../core/support/desktop-host'
import { type AppVersion, isNewer, parseVersion } from './versions'

/** One release, as the feed tells of it. */
export interface UpdateInfo extends AppVersion {
  url: string
  notes: string
  /** In seconds. */
  releasedAt: number | null
}

export type UpdateCheckResult = { kind: 'latest' | 'newer'; info: UpdateInfo } | { kind: 'network' | 'bad' }

export const installed: AppVersion = { version: APP_VERSION, versionCode: null }

const OWN_ADDRESS = globalThis.location?.origin ?? ''
const DEFAULT_UPDATE_URL = UPDATE_URL || `${OWN_ADDRESS}/updates`
const UPDATE_TIMEOUT_MS = 10_000
const NOTES_MAX = 2000

/** Asks the feed of this very build. */
export function checkOwnFeed(): Promise<UpdateCheckResult> {
  return checkForUpdate({ edition: updateFeed(EDITION), installed, baseUrl: DEFAULT_UPDATE_URL })
}

interface UpdateRequest {
  /** The name of the feed. */
  edition: string
  installed: AppVersion
  baseUrl: string
  timeoutMs?: number
}

/** Never fails: what goes wrong is a kind of result. */
export async function checkForUpdate(request: UpdateRequest): Promise<UpdateCheckResult> {
  const address = updateInfoUrl(request.baseUrl, request.edition)
  const response = await fetch(address, {
    headers: { Accept: 'application/json' },
    cache: 'no-store',
    signal: AbortSignal.timeout(request.timeoutMs ?? UPDATE_TIMEOUT_MS),
  }).catch(() => null)
  // A refused connection, a timeout and an HTTP error status all end here, before the body is
  // read.
  if (!response?.ok) return { kind: 'network' }
  // A body that is no JSON, or that breaks off, becomes null, which parseUpdateInfo rejects, so it
  // counts as 'bad' and not as 'network'.
  const release: unknown = await response.json().catch(() => null)
  const info = parseUpdateInfo(release, isAtOwnAddress(address) ? OWN_ADDRESS : undefined)
  if (!info) return { kind: 'bad' }
  return { kind: isNewer(info, request.installed) ? 'newer' : 'latest', info }
}

/** Only the feed that a build brings along, and that cannot know its address, has a `base` for its link. */
export function parseUpdateInfo(value: unknown, base?: string): UpdateInfo | null {
  if (typeof value !== 'object' || value === null) return null
  // A missing versionCode becomes null and is fine, but one that is present and malformed rejects
  // the release. Malformed notes or dates merely turn into '' or null.
  const { version, versionCode = null, url, notes, releasedAt }: Record<string, unknown> = { ...value }
  if (typeof version !== 'string' || !parseVersion(version)) return null
  if (versionCode !== null && !isBuildNumber(versionCode)) return null
  if (typeof url !== 'string' || !URL.canParse(url, base)) return null
  const link = new URL(url, base)
  // A link such as `javascript:` parses as a URL too, so the protocol has to be checked
  // separately.
  if (link.protocol !== 'https:' && link.protocol !== 'http:') return null
  const time = typeof releasedAt === 'string' ? Date.parse(releasedAt) : Number.NaN
  return {
    version: version.trim(),
    versionCode,
    url: URL.canParse(url) ? url : link.href,
    notes: typeof notes === 'string' ? notes.trim().slice(0, NOTES_MAX) : '',
    releasedAt: Number.isNaN(time) ? null : Math.floor(time / 1000),
  }
}

export function isAtOwnAddress(url: string): boolean {
  return URL.canParse(url) && new URL(url).origin === OWN_ADDRESS
}

function updateFeed(edition: string): string {
  return isDesktop ? `${edition}-windows` : edition
}

function updateInfoUrl(base: string, feed: string): string {
  // Trailing slashes go and the name is escaped: base " /feed// " with the name "a b" ends in
  // "/feed/a%20b.json".
  return `${(base.trim() || DEFAULT_UPDATE_URL).replace(/\/+$/, '')}/${encodeURIComponent(feed)}.json`
}

function isBuildNumber(value: unknown): value is number {
  // Beyond the safe integers two different build numbers could compare as equal.
  return typeof value === 'number' && Number.isSafeInteger(value) && value > 0
}
