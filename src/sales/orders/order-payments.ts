import type { SaleShares } from './sale-shares'

/**
 * The names of a sale's payment methods: its own stands for a debt, or where nothing was paid. `paid` are the
 * methods of its payments, the largest first.
 */
export function saleMethods(paymentMethod: string | null, paid: readonly string[]): string[] {
  const isOwn = paymentMethod !== null && (paymentMethod === 'KASBON' || paid.length === 0)
  return [...new Set([...(isOwn ? [paymentMethod] : []), ...paid])]
}

/** True where a deposit or old gold had paid all of a sale before it was made: the till took nothing for it. */
export function isPaidBefore({
  grandTotal,
  containers,
  deposit,
  gold,
}: Pick<SaleShares, 'containers' | 'deposit' | 'gold'> & { grandTotal: number }): boolean {
  const held = (deposit?.amount ?? 0) + (gold?.trade?.amount ?? 0)
  return held > 0 && held >= grandTotal + (containers?.deposit ?? 0)
}
