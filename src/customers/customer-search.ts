/** What a search for a customer looks for: the text anywhere, or everybody for an empty one. */
export function searchPattern(search: string): string {
  return `%${search.trim().replace(/[%_]/g, '')}%`
}

/** On the columns of `customers`, with the pattern as the first parameter. */
export const MATCHES_SEARCH =
  'customers.deleted_at IS NULL AND (customers.name LIKE ?1 OR customers.phone LIKE ?1)'
