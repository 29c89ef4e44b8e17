import type { Cart } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { hasFeature } from '../../../core/edition/features'
import { getCustomer } from '../../../customers/customer-store'
import { SaleError } from '../../../sales/checkout/sale-error'
import type { SaleInputExtras, SavedSale } from '../../../sales/checkout/sale-input'
import type { PaymentMethod } from '../../../sales/payment/tendering'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import {
  type ContainerLoan,
  containerDepositDue,
  containerProblem,
  containerSaleEffects,
} from './container-sales'
import { EMPTY_STOCK_ADD_SQL, LOAN_INSERT_SQL } from './container-statements'
import { DELIVERY_START_SQL, SAVE_CUSTOMER_ADDRESS_SQL } from './delivery-statements'

/** Returnable containers that change hands with the sale, and its delivery. */
export function agenSaleInput({
  cart,
  method,
  delivery,
  userId,
}: {
  cart: Pick<Cart, 'lines' | 'customerId'>
  method: PaymentMethod
  delivery: { address: string } | null
  userId: string | null
}): SaleInputExtras {
  const hasContainers = hasFeature('containers')
  const { empties, loans } = hasContainers ? containerSaleEffects(cart, method) : { empties: [], loans: [] }
  const address = delivery && hasFeature('delivery') ? delivery.address : null
  const { customerId } = cart
  const problem = hasContainers && containerProblem(cart)
  if (problem) throw new SaleError(`container-${problem}`)
  if (empties.length === 0 && loans.length === 0 && address === null) return {}

  const depositIn = hasContainers ? containerDepositDue(cart, method) : 0
  return {
    ...(depositIn > 0 && { depositIn, depositMethod: method }),
    afterSave: async (tx, sale) => {
      for (const { productId, qty } of empties) await tx.run(EMPTY_STOCK_ADD_SQL, [qty, sale.at, productId])
      if (loans.length > 0 && !(customerId && (await getCustomer(tx, customerId))))
        throw new SaleError('container-customer-gone')
      for (const loan of loans) await lendContainers(tx, sale, loan, customerId, userId)
      if (address !== null) await startDelivery(tx, sale, address, customerId)
    },
  }
}

async function lendContainers(
  tx: Statements,
  { id, at }: SavedSale,
  { productId, name, qty, deposit, method }: ContainerLoan,
  customerId: string | null,
  userId: string | null,
): Promise<void> {
  await tx.run(LOAN_INSERT_SQL, [
    newId(),
    customerId,
    productId,
    name,
    qty,
    deposit,
    method,
    id,
    userId,
    at,
    at,
  ])
  const entry = { direction: 'IN', kind: 'deposit', source: 'CONTAINER' } as const
  await recordDrawerCash(tx, { ...entry, amount: deposit, method, userId, at })
}

async function startDelivery(
  tx: Statements,
  { id, at }: SavedSale,
  address: string,
  customerId: string | null,
): Promise<void> {
  await tx.run(DELIVERY_START_SQL, [address, id])
  if (customerId) await tx.run(SAVE_CUSTOMER_ADDRESS_SQL, [address, at, customerId])
}
