/**
 * Whether a customer is found by a typed text, given as its `searchPattern`: by a part of the name, or of the number,
 * however its digits are grouped and whether it begins with 0, 62 or +62.
 */
export function matchesCustomer(customers: string, pattern: string): string {
  // Nothing is left of a lone dash, which then finds no number.
  const digits = `NULLIF(${bare(pattern)}, '%%')`
  return `(${asShown(`${customers}.name`)} LIKE ${asShown(pattern)} OR ${bothForms(`${customers}.phone`)} LIKE ${digits})`
}

/** On the columns of `customers`, with the pattern as the first parameter. */
export const MATCHES_SEARCH = `customers.deleted_at IS NULL AND ${matchesCustomer('customers', '?1')}`

/** For the order of a list that is cut: whether a name begins with the text of a `searchPattern`. */
export function beginsAsSearched(name: string, pattern: string): string {
  return `${asShown(name)} LIKE ${asShown(`SUBSTR(${pattern}, 2)`)}`
}

/** What the text of a search that found nobody says of the customer who is to be added. */
export function newCustomerFrom(search: string): { name: string; phone: string } {
  const text = search.trim()
  const isNumber = /\d/.test(text) && !/\p{L}/u.test(text)
  return isNumber ? { name: '', phone: text } : { name: text, phone: '' }
}

/** A page shows two blanks as one. */
function asShown(name: string): string {
  return `REPLACE(${name}, '  ', ' ')`
}

/** "0812…" and "62812…" alike become "62812… 0812…", of which either is a part. */
function bothForms(phone: string): string {
  return `REPLACE('62# 0#', '#', LTRIM(REPLACE('#' || ${bare(phone)}, '#62', ''), '#0'))`
}

/** Without what groups digits. A number that is copied from a chat has unseen marks and dashes of its own. */
function bare(text: string): string {
  return [...' -.()/+\u00a0\u2010\u2011\u202a\u202c'].reduce(
    (sql, mark) => `REPLACE(${sql}, '${mark}', '')`,
    text,
  )
}
