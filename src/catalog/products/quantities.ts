/** At most three decimals; exact halves go up. */
export function roundQty(qty: number): number {
  return Math.round(qty * 1000) / 1000
}

export function formatQty(qty: number, locale?: string): string {
  // Adding 0 turns a negative zero into a plain one.
  const text = String(roundQty(qty) + 0)
  return locale === 'id' ? text.replace('.', ',') : text
}

/** A change of a quantity: a rise has its plus sign. */
export function formatQtyChange(change: number, locale?: string): string {
  return `${change > 0 ? '+' : ''}${formatQty(change, locale)}`
}

/** Reads a typed quantity; a comma or a point is the decimal mark, never a grouping mark. */
export function parseQty(text: string): number | null {
  const decimal = parseDecimal(text)
  return decimal === null ? null : roundQty(decimal)
}

/** Digits with at most one decimal mark, which may stand first or last. */
export function parseDecimal(text: string): number | null {
  const plain = text.trim().replace(',', '.')
  if (!/^(\d+\.?\d*|\.\d+)$/.test(plain)) return null
  const value = Number(plain)
  return Number.isFinite(value) ? value : null
}
