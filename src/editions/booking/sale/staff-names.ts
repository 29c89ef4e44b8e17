const STAFF_NAME_MAX = 30
const MAX_STAFF = 20

/** The names of a free text, one a line or parted by commas; a repeated one keeps its first spelling. */
export function parseStaffNames(text: string): string[] {
  const names = new Map<string, string>()
  for (const piece of text.split(/[\n,]/)) {
    const name = piece.trim().replace(/\s+/g, ' ').slice(0, STAFF_NAME_MAX).trim()
    const key = name.toLocaleLowerCase('id')
    if (name && !names.has(key)) names.set(key, name)
  }
  return [...names.values()].slice(0, MAX_STAFF)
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
