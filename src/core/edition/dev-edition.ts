import { EDITION_SWITCHER } from './build-constants'

const KEY = 'devEdition'

/** The edition that a developer chose over the build's own. */
export function readDevEdition(): string | null {
  return EDITION_SWITCHER ? localStorage.getItem(KEY) : null
}

/** Takes effect at the next start; null goes back to the build's own edition. */
export function writeDevEdition(edition: string | null): void {
  if (!EDITION_SWITCHER) return
  if (edition) localStorage.setItem(KEY, edition)
  else localStorage.removeItem(KEY)
}
