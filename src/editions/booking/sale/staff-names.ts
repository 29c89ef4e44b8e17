import { parseNames } from '../../../core/format/words'

const STAFF_NAME_MAX = 30
const MAX_STAFF = 20

/** The staff of the settings, each once and as first written. */
export function parseStaffNames(text: string): string[] {
  return parseNames(text, { longest: STAFF_NAME_MAX, most: MAX_STAFF })
}

/** As the settings store them. */
export function staffNamesText(names: readonly string[]): string {
  return names.join('\n')
}

/** What two spellings of one staff member have in common; empty for nobody. */
export function staffKey(name: string | null): string {
  return name?.trim().toLowerCase() ?? ''
}

/** A record keeps its staff member as a choice after that name has left the settings. */
export function staffOptions(configured: readonly string[], own: string | null): string[] {
  const isListed = configured.some((name) => staffKey(name) === staffKey(own))
  return own?.trim() && !isListed ? [...configured, own.trim()] : [...configured]
}
