const DEFAULT_SKU_PREFIX = 'PRD'

/** The SKU prefix of a category: its initials, or the start of its only word. */
export function categoryCode(name: string | null): string {
  const words = (name ?? '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toUpperCase()
    .split(/[^A-Z0-9]+/)
    .filter(Boolean)
  const [first] = words
  if (!first) return DEFAULT_SKU_PREFIX
  if (words.length === 1) return first.slice(0, 3)
  return words
    .slice(0, 4)
    .map((word) => word.charAt(0))
    .join('')
}

/** The next number of the prefix; the numbers of variant SKUs (MD-0001-01) do not count. */
export function nextSku(prefix: string, existing: readonly (string | null)[]): string {
  const start = `${prefix}-`.toLowerCase()
  let highest = 0n
  for (const entry of existing) {
    const sku = entry?.trim().toLowerCase() ?? ''
    const digits = sku.slice(start.length)
    if (!sku.startsWith(start) || !/^\d+$/.test(digits)) continue
    const number = BigInt(digits)
    if (number > highest) highest = number
  }
  return `${prefix}-${String(highest + 1n).padStart(4, '0')}`
}

/** Whether a code has the form of those that `nextSku` gives. */
export const isAutomaticSku = (sku: string) => /^[A-Z0-9]{1,4}-\d{4,}$/.test(sku)

export function variantSku(base: string, position: number): string {
  return `${base}-${String(position).padStart(2, '0')}`
}
