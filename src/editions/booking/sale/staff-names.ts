const NAME_MAX = 30
const MAX_NAMES = 20

/** The names of a free text, one a line or parted by commas; a repeated one keeps its first spelling. */
export function parseStaffNames(text: string): string[] {
  const names = new Map<string, string>()
  for (const piece of text.split(/[\n,]/)) {
    const name = piece.trim().replace(/\s+/g, ' ').slice(0, NAME_MAX).trim()
    const key = name.toLocaleLowerCase('id')
    if (name && !names.has(key)) names.set(key, name)
  }
  return [...names.values()].slice(0, MAX_NAMES)
}
