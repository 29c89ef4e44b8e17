export interface CodeRow {
  barcode?: string | null
  sku?: string | null
}

function ean13CheckDigit(digits: string): number {
  if (!/^\d{12}$/.test(digits)) throw new Error('EAN-13 needs 12 digits')
  let sum = 0
  for (const [index, digit] of [...digits].entries()) sum += Number(digit) * (index % 2 === 0 ? 1 : 3)
  return (10 - (sum % 10)) % 10
}

export function ean13(twelveDigits: string): string {
  return `${twelveDigits}${ean13CheckDigit(twelveDigits)}`
}

export function isValidEan13(text: string): boolean {
  return /^\d{13}$/.test(text) && ean13CheckDigit(text.slice(0, 12)) === Number(text.charAt(12))
}

/** A barcode for goods without a maker's one, from the range that is free for use inside a shop. */
function internalEan13(nineDigits: string): string {
  if (!/^\d{9}$/.test(nineDigits)) throw new Error('Internal EAN-13 needs 9 digits')
  return ean13(`200${nineDigits}`)
}

export function randomDigits(count: number, randomBytes: (count: number) => Uint8Array): string {
  let digits = ''
  while (digits.length < count) {
    for (const byte of randomBytes(2 * count)) {
      // The bytes from 250 on would make the low digits likelier.
      if (byte < 250 && digits.length < count) digits += byte % 10
    }
  }
  return digits
}

export async function generateInternalEan13(
  isTaken: (code: string) => boolean | Promise<boolean>,
  randomBytes: (count: number) => Uint8Array,
  tries = 20,
): Promise<string> {
  for (let attempt = 0; attempt < tries; attempt++) {
    const code = internalEan13(randomDigits(9, randomBytes))
    if (!(await isTaken(code))) return code
  }
  throw new Error('Could not find a free barcode')
}

/** As a barcode is kept: its digits are printed in groups, and scanned without the gaps. */
export function plainBarcode(typed: string): string {
  const code = typed.trim()
  return /^[\d\s]+$/.test(code) ? code.replace(/\s/g, '') : code
}

/** Whether Code 128 can carry the text: printable ASCII only. */
export function isCode128Encodable(text: string): boolean {
  return /^[ -~]+$/.test(text)
}

/** What a label prints for the row: its barcode, else its SKU, else nothing. */
export function barcodeValueOf(row: CodeRow): string {
  return row.barcode?.trim() || row.sku?.trim() || ''
}

/** The codes that more than one row holds. */
export function findDuplicateCodes(codes: readonly string[], rows: readonly CodeRow[]): string[] {
  const uses = codeUses(rows)
  return [...new Set(codes)].filter((code) => (uses.get(fold(code)) ?? 0) > 1)
}

/** Reads the weight that a scale printed into a barcode; null when the code is no such one. */
export function parseScaleBarcode(text: string): { plu: string; kg: number } | null {
  const code = text.trim()
  if (!isValidEan13(code) || !/^(2|02)/.test(code)) return null
  const grams = Number(code.slice(7, 12))
  return grams > 0 ? { plu: code.slice(2, 7), kg: grams / 1000 } : null
}

function codeUses(rows: readonly CodeRow[]): Map<string, number> {
  const uses = new Map<string, number>()
  for (const row of rows) {
    for (const code of new Set([fold(row.barcode), fold(row.sku)])) {
      if (code) uses.set(code, (uses.get(code) ?? 0) + 1)
    }
  }
  return uses
}

function fold(code: string | null | undefined): string {
  return code?.trim().toLowerCase() ?? ''
}
