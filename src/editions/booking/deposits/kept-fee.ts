import { addCustomItem } from '../../../cashier/cart/cart'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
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
