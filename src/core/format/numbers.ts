/** Where the bounds cross, the least holds. */
export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** A typed count of digits only, within the bounds; null for any other text, so that "2,5" is never 25. */
export function parseCount(typed: string, least: number, most: number): number | null {
  const count = Number(typed)
  return /^\d+$/.test(typed.trim()) && count >= least && count <= most ? count : null
}

/** A typed percentage from 0 to 100, with a comma or a point; nothing typed is 0. */
export function parsePercent(typed: string): number | null {
  const plain = typed.trim().replace(',', '.')
  if (!/^(\d+\.?\d*|\.\d+)?$/.test(plain)) return null
  const percent = Number(plain)
  return percent <= 100 ? percent : null
}

/** "7,5" for 7.5, in every language. */
export const withComma = (value: number) => String(value).replace('.', ',')
