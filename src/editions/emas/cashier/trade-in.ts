/*
 * Keeps the gold that a customer trades in on the shared cart, where a new trade replaces the one
 * before, and words the outcome of a trade.
 */
import { useCartStore } from '../../../cashier/cart/cart-store'
import { formatRupiah } from '../../../core/format/money'
import type { Translator } from '../../../i18n/translate'
import { tradeNet } from '../sale/gold-buyback'
import type { GoldTradeIn } from '../sale/gold-types'

/** A cart has one at most. */
export function setTradeIn(goldTrade: GoldTradeIn | null): void {
  useCartStore.setState(({ cart }) => ({ cart: { ...cart, goldTrade } }))
}

/** Who pays the difference, and how much. */
export function settlementText(t: Translator, grandTotal: number, value: number): string {
  const { cashDue, cashOut } = tradeNet(grandTotal, value)
  // An even trade has no cashOut, so it gets the text for cash due.
  return cashOut > 0
    ? t('emas.tradeCashOut', { amount: formatRupiah(cashOut) })
    : t('emas.tradeCashDue', { amount: formatRupiah(cashDue) })
}
