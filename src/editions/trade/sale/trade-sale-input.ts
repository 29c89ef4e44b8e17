/*
 * Works out what a sale adds for returnable containers and for delivery, in two stages. Before
 * anything is saved, the cart is checked and its empties, loans and deposit are computed; a
 * problem throws a SaleError. The writes wait in `afterSave`, which needs the saved sale's id and
 * time and does all its work through the `tx` it is given: empties first, then loans with their
 * drawer entries, then the delivery. A sale with none of these gets an empty object and no
 * callback.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { insertColumns, updateColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { hasFeature } from '../../../core/edition/features'
import type { PaymentMethod } from '../../../core/shop/payment-methods'
import { getCustomer } from '../../../customers/customer-store'
import { SaleError } from '../../../sales/checkout/sale-error'
import type { SaleInputExtras, SavedSale } from '../../../sales/checkout/sale-input'
import {
  type CleanPart,
  normalizeParts,
  primaryMethod,
  takeFromParts,
} from '../../../sales/payment/tendering'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import {
  type ContainerLoan,
  containerDepositDue,
  containerProblem,
  containerSaleEffects,
} from './container-sales'
import { addEmptiesWithin, storedDepositParts } from './container-store'

/** Returnable containers that change hands with the sale, and its delivery. */
export function agenSaleInput({
  cart,
  method,
  depositParts,
  delivery,
  userId,
}: {
  cart: Pick<Cart, 'lines' | 'customerId'>
  method: PaymentMethod
  /** What each method pays of the deposit, where that is not all by the one. */
  depositParts?: readonly CleanPart[]
  delivery: { address: string } | null
  userId: string | null
}): SaleInputExtras {
  // With the feature off, container lines in the cart have no effect and are not checked either.
  const hasContainers = hasFeature('containers')
  const { empties, loans } = hasContainers ? containerSaleEffects(cart, method) : { empties: [], loans: [] }
  const address = delivery && hasFeature('delivery') ? delivery.address : null
  const { customerId } = cart
  const problem = hasContainers && containerProblem(cart)
  if (problem) throw new SaleError(`container-${problem}`)
  if (empties.length === 0 && loans.length === 0 && address === null) return {}

  const depositIn = hasContainers ? containerDepositDue(cart, method) : 0
  const paidBy = depositParts ?? normalizeParts([{ method, amount: depositIn }])
  return {
    ...(depositIn > 0 && { depositIn, depositParts: paidBy }),
    afterSave: async (tx, sale) => {
      for (const empty of empties) await addEmptiesWithin(tx, empty, sale.at)
      if (loans.length > 0 && !(customerId && (await getCustomer(tx, customerId))))
        throw new SaleError('container-customer-gone')
      // Loans draw on the deposit parts in turn, each starting where the last one stopped. With
      // 50,000 in cash followed by 40,000 by another method, a loan of 30,000 takes cash only, and
      // the next of 60,000 takes the remaining 20,000 in cash and the 40,000.
      let left = paidBy
      for (const loan of loans) {
        const { taken, rest } = takeFromParts(left, loan.deposit)
        await lendContainers(tx, sale, { ...loan, paidBy: taken }, customerId, userId)
        left = rest
      }
      if (address !== null) await startDelivery(tx, sale, address, customerId)
    },
  }
}

async function lendContainers(
  tx: Statements,
  { id, at }: SavedSale,
  { productId, name, qty, deposit, method, paidBy }: ContainerLoan & { paidBy: readonly CleanPart[] },
  customerId: string | null,
  userId: string | null,
): Promise<void> {
  // `deposit_parts` is filled only when several methods paid. Otherwise it stays null, and readers
  // rebuild the single part from `deposit_method` and `deposit_amount`, so those two must agree
  // with what was paid.
  await insertColumns(tx, 'container_loans', {
    id: newId(),
    customer_id: customerId,
    product_id: productId,
    name_snapshot: name,
    qty_out: qty,
    deposit_amount: deposit,
    deposit_method: paidBy.length > 0 ? primaryMethod(paidBy) : method,
    deposit_parts: paidBy.length > 1 ? storedDepositParts(paidBy) : null,
    order_id: id,
    user_id: userId,
    created_at: at,
    updated_at: at,
  })
  // One entry per part, each with its own method and amount; a loan without parts records none.
  const entry = { direction: 'IN', kind: 'deposit', source: 'CONTAINER' } as const
  for (const part of paidBy) await recordDrawerCash(tx, { ...entry, ...part, userId, at })
}

async function startDelivery(
  tx: Statements,
  { id, at }: SavedSale,
  address: string,
  customerId: string | null,
): Promise<void> {
  // Without a customer the id is null, which equals no row in SQL, so the second update changes
  // nothing.
  await updateColumns(tx, 'orders', id, { delivery_status: 'PENDING', delivery_address: address })
  // Remembered for a customer who has none.
  await tx.run(
    "UPDATE customers SET address = ?, updated_at = ? WHERE id = ? AND TRIM(COALESCE(address, '')) = ''",
    [address, at, customerId],
  )
}
