export interface AppVersion {
  version: string
  /** The build number of a packaged release; the web app has none. */
  versionCode: number | null
}

/** Reads "2", "v2.1" or "2.1.3"; what is left out is 0. */
export function parseVersion(text: unknown): [major: number, minor: number, patch: number] | null {
  const parts = typeof text === 'string' && /^v?(\d{1,6})(?:\.(\d{1,6}))?(?:\.(\d{1,6}))?$/.exec(text.trim())
  return parts ? [Number(parts[1]), Number(parts[2] ?? 0), Number(parts[3] ?? 0)] : null
}

/** 1, 0 or -1; null when one of them is no version. */
function compareVersions(a: string, b: string): number | null {
  const [left, right] = [parseVersion(a), parseVersion(b)]
  return left && right && Math.sign(left[0] - right[0] || left[1] - right[1] || left[2] - right[2])
}

/** Build numbers decide where both have one. */
export function isNewer(a: AppVersion, b: AppVersion): boolean {
  if (a.versionCode !== null && b.versionCode !== null) return a.versionCode > b.versionCode
  return compareVersions(a.version, b.version) === 1
}
