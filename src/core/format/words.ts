/** Leaves out what is missing or empty. */
export function joinPresent(
  parts: readonly (string | number | false | null | undefined)[],
  between = ' · ',
): string {
  return parts.filter(Boolean).join(between)
}

/** On one line, with one blank between the words and none around them. */
export const tidyText = (typed: string) => typed.trim().replace(/\s+/g, ' ')

/** Tidied and cut to a length; null where nothing is left. */
export function shortText(typed: string, longest: number): string | null {
  return tidyText(typed).slice(0, longest).trim() || null
}

/** The names of a free text, one a line or parted by commas; a repeated one keeps its first spelling. */
export function parseNames(text: string, limits: { longest: number; most: number }): string[] {
  const names = new Map<string, string>()
  for (const piece of text.split(/[\n,]/)) {
    const name = shortText(piece, limits.longest)
    const key = name?.toLocaleLowerCase('id')
    if (name && key && !names.has(key)) names.set(key, name)
  }
  return [...names.values()].slice(0, limits.most)
}
