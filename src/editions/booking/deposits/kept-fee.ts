import { addCustomItem } from '../../../cashier/cart/cart'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { MINUTE } from '../../../core/format/day'
import { createSale } from '../../../sales/checkout/create-sale'
import { HELD_MONEY_NOTES } from '../../../sales/checkout/sale-input'

/** Stored as the name of the sale's line, and so the same in both languages. */
const FEE_LINE_NAME = {
  NO_SHOW: 'Biaya tidak datang',
  CANCEL: 'Biaya pembatalan',
  WORK_ORDER: 'Biaya pembatalan titipan',
  RENTAL_EXPIRED: 'Biaya sewa tidak diambil',
} as const

export interface KeptFeeInput {
  kind: keyof typeof FEE_LINE_NAME
  kept: number
  /** How the deposit was paid. */
  method: 'CASH' | 'TRANSFER' | null
  customerId: string | null
  customerName: string | null
  userId: string | null
}

/** Closes the record and pays back the rest of its deposit; what it throws undoes the fee sale too. */
export type CloseStep = (tx: Statements, saleId: string | null) => Promise<void>

/**
 * Ends a booking and turns what is kept of its deposit into a sale, both or neither. Gives the id of that
 * sale, null when nothing is kept. Opens the transaction itself: never call it inside one.
 */
export async function closeWithKeptFee(
  db: ShopDatabase,
  input: KeptFeeInput,
  close: CloseStep,
): Promise<string | null> {
  const { kind, kept, customerId, customerName, userId } = input
  if (kept <= 0) {
    await inTransaction(db, (tx) => close(tx, null))
    return null
  }
  const method = input.method ?? 'CASH'
  const fee = { name: FEE_LINE_NAME[kind], price: kept, qty: 1, cost: 0 }
  const sale = await createSale(db, {
    cart: addCustomItem({ ...EMPTY_CART, customerId, customerName }, fee, newId()),
    tax: NO_TAX,
    method,
    userId,
    fromDeposit: { amount: kept, method, note: HELD_MONEY_NOTES.keptDownPayment },
    afterSave: (tx, { id }) => close(tx, id),
  })
  return sale.id
}

/**
 * What went back of the deposit of a closed record `r`, when it closed and since: of a sale that it paid and that was
 * refunded, its share. The sale of a fee is not named by the record; it was written as the record closed.
 */
export function depositGivenBack(deposit: string): string {
  const kept = `(${deposit} - r.deposit_refunded)`
  return `(r.deposit_refunded + IIF(${kept} > 0, COALESCE((
    SELECT ${kept} * 1.0 * o.refunded_amount / o.grand_total FROM orders o
    WHERE o.id = COALESCE(r.order_id, (
      SELECT f.id FROM orders f JOIN payments p ON p.order_id = f.id AND p.note = '${HELD_MONEY_NOTES.keptDownPayment}'
      WHERE f.status = 'PAID' AND f.paid_at >= r.updated_at AND f.paid_at < r.updated_at + ${MINUTE}
        AND f.grand_total = ${kept} AND f.customer_id IS r.customer_id
      ORDER BY f.paid_at LIMIT 1))), 0), 0))`
}
