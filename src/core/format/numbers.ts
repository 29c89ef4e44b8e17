/** Where the bounds cross, the least holds. */
export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** A typed count within the bounds, "1.500" being 1500; null for any other text, so that "2,5" is never 25. */
export function parseCount(typed: string, least: number, most: number): number | null {
  const digits = withoutGroups(typed.trim())
  const count = Number(digits)
  return /^\d+$/.test(digits) && count >= least && count <= most ? count : null
}

/** For a field that reads whatever is typed: the digits before a decimal mark, so that "1,5" is 1 and never 15. */
export function wholeDigits(typed: string): string {
  const [whole = ''] = withoutGroups(typed).split(/[.,]/)
  return whole.replace(/\D/g, '')
}

/** A dot before three digits parts the thousands. */
const withoutGroups = (typed: string) => typed.replace(/(?<=\d)\.(?=\d{3}(?!\d))/g, '')

/** "2,5 %" as the engine reads a number. */
export const plainPercent = (typed: string) => typed.replace(/%\s*$/, '').trim().replace(',', '.')

/** A typed percentage from 0 to 100, with a comma or a point; nothing typed is 0. */
export function parsePercent(typed: string): number | null {
  const plain = plainPercent(typed)
  if (!/^(\d+\.?\d*|\.\d+)?$/.test(plain)) return null
  const percent = Number(plain)
  return percent <= 100 ? percent : null
}

/** "7,5" for 7.5, in every language. */
export const withComma = (value: number) => String(value).replace('.', ',')
