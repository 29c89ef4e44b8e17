/** The pattern with which LIKE finds a typed text anywhere; everything, for an empty one. */
export function searchPattern(search: string): string {
  // What LIKE reads as a wildcard was typed by chance.
  return `%${search.trim().replace(/[%_]/g, '')}%`
}
