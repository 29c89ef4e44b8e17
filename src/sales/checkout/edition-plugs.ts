import type { Cart } from '../../cashier/cart/cart-types'
import type { Statements } from '../../core/database/database'
import type { GoldTradeIn } from '../../editions/emas/sale/gold-types'
import type { ArenaReceiptBlock, GoldReceiptBlock, RentalReceiptBlock } from '../receipt/receipt-data'

/**
 * What the sale road asks of the editions' own tables. An edition plugs its part in when the app starts;
 * where it is missing there are no such records either.
 */
export interface EditionPlugs {
  rentalReceipt(db: Statements, orderId: string): Promise<RentalReceiptBlock | null>
  arenaReceipt(db: Statements, orderId: string): Promise<ArenaReceiptBlock | null>
  goldReceiptExtras(db: Statements, orderId: string): Promise<GoldReceiptBlock | null>
  /** Prices the gold pieces of a cart at today's rates. */
  withGoldLines(db: Statements, cart: Cart): Promise<Cart>
  saveBuybackWithin(tx: Statements, buyback: TradeBuyback, at: number): Promise<unknown>
}

/** Old gold that pays a sale, as the gold shop's books take it. */
export type TradeBuyback = Omit<GoldTradeIn, 'value' | 'cutAmount'> & {
  customerId: string | null
  /** What the gold is worth to the shop. */
  total: number
  method: 'TRADE'
  /** What the shop pays back when the gold is worth more than the sale. */
  cashPaid: number
  tradeAmount: number
  tradeOrderId: string
  userId: string | null
}

const plugs: Partial<EditionPlugs> = {}

export function plugIn(added: Partial<EditionPlugs>): void {
  Object.assign(plugs, added)
}

/** Fails where the edition is missing: gold must never change hands unpriced or unrecorded. */
export function plugged<Name extends keyof EditionPlugs>(name: Name): EditionPlugs[Name] {
  const plug: EditionPlugs[Name] | undefined = plugs[name]
  if (!plug) throw new Error(`No edition has plugged in ${name}`)
  return plug
}

export function isPlugged(name: keyof EditionPlugs): boolean {
  return plugs[name] !== undefined
}
