/** "Rp 12.500"; amounts are whole rupiah, halves round up. */
export function formatRupiah(amount: number): string {
  const whole = Math.round(amount)
  return `${whole < 0 ? '-' : ''}Rp ${groupDigits(String(Math.abs(whole)))}`
}

/** "+Rp 12.500" or "-Rp 12.500", for a change. */
export function signedRupiah(change: number): string {
  return (change < 0 ? '' : '+') + formatRupiah(change)
}

/** As an amount is stored: whole, and never below 0. */
export const wholeRupiah = (amount: number) => Math.max(Math.round(amount), 0)

/** The rupiah that a typed text means, without its fraction or sign; null when it holds no usable amount. */
export function parseRupiah(text: string): number | null {
  const digits = digitsBeforeComma(text)
  const amount = Number(digits)
  return digits === '' || !Number.isSafeInteger(amount) ? null : amount
}

/** "2.500" for 2499.5: a whole number without the currency. */
export function formatWhole(value: number): string {
  const whole = Math.round(value)
  return (whole < 0 ? '-' : '') + groupDigits(String(Math.abs(whole)))
}

/** Puts "." between groups of three digits; a text that is more than digits stays as it is. */
export function groupDigits(digits: string): string {
  return /^\d+$/.test(digits) ? digits.replace(/\B(?=(\d{3})+$)/g, '.') : digits
}

/** What an amount field keeps of a typed or pasted text: up to 12 digits, no leading zeros. */
export function cleanAmount(text: string): string {
  return digitsBeforeComma(text)
    .replace(/^0+(?=\d)/, '')
    .slice(0, 12)
}

// The comma is the decimal separator: "1.500,75" is 1500 and not 150075.
function digitsBeforeComma(text: string): string {
  const comma = text.indexOf(',')
  return (comma < 0 ? text : text.slice(0, comma)).replace(/[^0-9]/g, '')
}
