/** Each reads a typed text as a whole number; null where it is none, or out of range. */

export const parseUnclaimedDays = (typed: string) => wholeNumber(typed, 3, 365)

export const parseServiceMonths = (typed: string) => wholeNumber(typed, 2, 24)

export const parseServiceKm = (typed: string) => wholeNumber(ungrouped(typed), 7, 100_000)

/** Kilometres are written as "12.500" or "12,500". */
const ungrouped = (typed: string) => typed.replace(/[.,\s]/g, '')

function wholeNumber(typed: string, mostDigits: number, most: number): number | null {
  const digits = typed.trim()
  return /^\d+$/.test(digits) && digits.length <= mostDigits && Number(digits) <= most ? Number(digits) : null
}
