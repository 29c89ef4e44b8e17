/** Where the bounds cross, the least holds. */
export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** A typed text of digits only, as a number within the bounds; null for any other. */
export function parseWholeBetween(typed: string, least: number, most: number): number | null {
  const value = Number(typed)
  return /^\d+$/.test(typed.trim()) && value >= least && value <= most ? value : null
}

/** "7,5" for 7.5, in every language. */
export const withComma = (value: number) => String(value).replace('.', ',')
