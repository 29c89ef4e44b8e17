import { cartTotals } from '../../../cashier/cart/cart-figures'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { updateColumns } from '../../../core/database/columns'
import type { ShopDatabase, Statements } from '../../../core/database/database'
import type { PaymentMethod } from '../../../core/shop/payment-methods'
import type { TaxConfig } from '../../../core/shop/settings-store'
import type { SqlValue } from '../../../platform/sqlite/statement'
import { createSale } from '../../../sales/checkout/create-sale'
import type { SaleResult, SavedSale } from '../../../sales/checkout/sale-input'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { RentalError, type RentalRecord } from '../rentals/rental-record'
import { needRental } from '../rentals/rental-store'
import { lostCart } from './loss-settlement'
import { amountDueNow, rentalReturnCart, returnKasbon } from './return-settlement'

export interface ReturnInput {
  rentalId: string
  damage?: number
  /** Note and photo are kept only with a damage. */
  damageNote?: string | null
  damagePhoto?: string | null
  graceMinutes?: number
  /** Goes by `method` all the same where there is no customer or nothing to pay. */
  kasbon?: boolean
  method: PaymentMethod
  cashReceived?: number | null
  tax: TaxConfig
  userId: string | null
  /** When it came back. */
  now?: number
}

/** Bills a rental that has come back, closes it and gives back the rest of its deposit: all or nothing. */
export async function returnRental(db: ShopDatabase, input: ReturnInput): Promise<SaleResult> {
  const { damage = 0, graceMinutes = 0, tax, userId, now: returnedAt = Date.now() } = input
  const rental = await needRental(db, input.rentalId, ['PICKED_UP'])
  const { cart, settlement } = rentalReturnCart({ ...rental, returnedAt, damage, graceMinutes })
  const { debt } = returnKasbon({
    payNow: amountDueNow(cartTotals(cart, tax).grandTotal, settlement.fromDeposit),
    hasCustomer: rental.customerId !== null,
    wanted: input.kasbon === true,
  })
  const isDamaged = settlement.damage > 0
  return createSale(db, {
    cart,
    tax,
    userId,
    method: debt > 0 ? 'KASBON' : input.method,
    cashReceived: debt > 0 ? null : (input.cashReceived ?? null),
    fromDeposit: { amount: settlement.fromDeposit, method: rental.depositMethod ?? 'CASH' },
    afterSave: (tx, sale) =>
      closeWithin(tx, rental, sale, userId, {
        status: 'RETURNED',
        returned_at: returnedAt,
        deposit_refunded: settlement.depositRefund,
        late_fee: settlement.lateFee,
        damage_fee: settlement.damage,
        damage_note: (isDamaged && input.damageNote?.trim()) || null,
        damage_photo: (isDamaged && input.damagePhoto) || null,
        debt_amount: debt,
      }),
  })
}

/** Bills the rent of what will not come back, and takes its units out of those that the shop owns. */
export async function markRentalLost(
  db: ShopDatabase,
  { rentalId, userId, tax = NO_TAX }: { rentalId: string; userId: string | null; tax?: TaxConfig },
): Promise<SaleResult> {
  const rental = await needRental(db, rentalId, ['PICKED_UP', 'LATE'])
  const { cart, settlement } = lostCart(rental)
  const method = rental.depositMethod ?? 'CASH'
  return createSale(db, {
    cart,
    tax,
    userId,
    method: settlement.kasbon > 0 ? 'KASBON' : method,
    fromDeposit: { amount: settlement.fromDeposit, method },
    async afterSave(tx, sale) {
      await closeWithin(tx, rental, sale, userId, {
        status: 'LOST',
        returned_at: sale.at,
        deposit_refunded: settlement.depositRefund,
      })
      await tx.run(
        'UPDATE products SET rental_stock = MAX(rental_stock - ?, 0), updated_at = ? WHERE id = ?',
        [rental.qty, sale.at, rental.productId],
      )
    },
  })
}

/** The bill was worked out before the transaction began: the rental must not have been closed or extended since. */
async function closeWithin(
  tx: Statements,
  { id, status, endAt, depositMethod: method }: RentalRecord,
  { id: orderId, at }: SavedSale,
  userId: string | null,
  columns: Record<string, SqlValue> & { deposit_refunded: number },
): Promise<void> {
  const asBilled = { id, status, end_at: endAt }
  const { changes } = await updateColumns(tx, 'rentals', asBilled, {
    ...columns,
    order_id: orderId,
    updated_at: at,
  })
  if (changes !== 1) throw new RentalError('bad-status')
  const amount = columns.deposit_refunded
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'refund',
    source: 'RENTAL',
    amount,
    method,
    userId,
    at,
  })
}
