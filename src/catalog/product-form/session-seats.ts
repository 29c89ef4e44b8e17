/** The most seats of one class session. */
export const MAX_CAPACITY = 999

/** The digits of a typed count, when they make a number from 1 to the maximum. */
export function parseCount(text: string, maximum: number): number | null {
  const count = Number(text.replace(/\D/g, ''))
  return count >= 1 && count <= maximum ? count : null
}
