/*
 * Builds what bookings and the container and delivery trade add to a sale, and the choice of
 * credit days. The input builders look at the cart before the sale and return plain fields, such
 * as money held or taken in, with an afterSave step that does their own writing once the order
 * exists. mergeSaleInputs joins two such inputs into one. Because the steps run in the sale's
 * transaction, an error thrown in them undoes the order as well.
 */
import type { Cart } from '../../cashier/cart/cart-types'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { getCustomer } from '../../customers/customer-store'
import type { ServiceLink } from '../../editions/booking/sale/service-link'
import {
  type ContainerLoan,
  containerDepositDue,
  containerProblem,
  containerSaleEffects,
} from '../../editions/trade/sale/container-sales'
import { EMPTY_STOCK_ADD_SQL, LOAN_INSERT_SQL } from '../../editions/trade/sale/container-statements'
import { DELIVERY_START_SQL, SAVE_CUSTOMER_ADDRESS_SQL } from '../../editions/trade/sale/delivery-statements'
import type { PaymentMethod } from '../payment/tendering'
import { recordDrawerCash } from '../shifts/shift-store'
import { deleteHeldWithin } from './order-rows'
import { SaleError } from './sale-error'
import { type AfterSave, HELD_MONEY_NOTES, type SaleInputExtras, type SavedSale } from './sale-input'
import { CLOSE_SOURCE_SQL, depositSplit } from './service-checkout'

/** Days of credit that building-materials shops offer. */
const TEMPO_DAYS: readonly number[] = [7, 14, 30, 45, 60]

/** The usual terms with the shop's own among them. */
export function tempoDayChoices(days: number): number[] {
  // Rounded before the set removes duplicates, so 14.2 falls together with the usual 14. Zero, a
  // negative number or NaN adds nothing; 21 gives 7, 14, 21, 30, 45, 60.
  const own = Math.round(days)
  return [...new Set([...TEMPO_DAYS, ...(own > 0 ? [own] : [])])].sort((a, b) => a - b)
}

/** Later fields win, also with null; of the steps both run, the first one first. */
export function mergeSaleInputs(first: SaleInputExtras, second: SaleInputExtras): SaleInputExtras {
  const steps = [first.afterSave, second.afterSave].filter((step) => step !== undefined)
  // The steps are taken out before the spread; otherwise the second afterSave would replace the
  // first and its records would not be written.
  const { afterSave: _first, ...fields } = first
  const { afterSave: _second, ...laterFields } = second
  return { ...fields, ...laterFields, ...(steps.length > 0 && { afterSave: inTurn(steps) }) }
}

/** Settles the service record that the cart came from, with the deposit that was paid for it. */
export function serviceSaleInput(cart: Pick<Cart, 'serviceLink'>): SaleInputExtras {
  const link = cart.serviceLink
  // A cart that came from no service record adds nothing to the sale.
  if (!link) return {}
  const method = link.depositMethod ?? 'CASH'
  return {
    queueNo: link.queueNo,
    fromDeposit: link.deposit ? { amount: link.deposit, method, note: HELD_MONEY_NOTES.downPayment } : null,
    afterSave: (tx, sale) => closeService(tx, sale, link),
  }
}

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
  // Null alone stands for no delivery in the tests below.
  const address = delivery && hasFeature('delivery') ? delivery.address : null
  const { customerId } = cart
  // Refused while the input is being built, before any transaction starts. The prefix turns the
  // problem into one of the SaleError reasons.
  const problem = hasContainers && containerProblem(cart)
  if (problem) throw new SaleError(`container-${problem}`)
  if (empties.length === 0 && loans.length === 0 && address === null) return {}

  // This deposit is no part of the grand total, but saleFigures expects it to be paid along with
  // it: for a sale of 40000 with a deposit of 10000, the parts of a split must cover 50000.
  const depositIn = hasContainers ? containerDepositDue(cart, method) : 0
  return {
    ...(depositIn > 0 && { depositIn, depositMethod: method }),
    afterSave: async (tx, sale) => {
      for (const { productId, qty } of empties) await tx.run(EMPTY_STOCK_ADD_SQL, [qty, sale.at, productId])
      // Looked up again inside the transaction, because a loan needs someone who owes the
      // containers. Empties or a delivery alone pass without a customer.
      if (loans.length > 0 && !(customerId && (await getCustomer(tx, customerId))))
        throw new SaleError('container-customer-gone')
      for (const loan of loans) await lendContainers(tx, sale, loan, customerId, userId)
      if (address !== null) await startDelivery(tx, sale, address, customerId)
    },
  }
}

function inTurn(steps: readonly AfterSave[]): AfterSave {
  return async (tx, sale) => {
    // Each step starts only when the one before has finished, and one that throws keeps the rest
    // from running.
    for (const step of steps) await step(tx, sale)
  }
}

async function closeService(tx: Statements, sale: SavedSale, link: ServiceLink): Promise<void> {
  const { kind, id, deposit = 0, depositMethod } = link
  // The statement gets the deposit that the cart was built with, besides the record's id. Any
  // count of changed rows other than one is taken to mean that the record was closed or changed
  // meanwhile.
  const { changes } = await tx.run(CLOSE_SOURCE_SQL[kind], [sale.id, sale.at, id, deposit])
  if (changes !== 1) throw new SaleError('service-closed')
  if (kind === 'PLAY') await dropSnackBill(tx, id)
  // Without a cash deposit there is nothing to give back from the drawer.
  if (deposit === 0 || depositMethod !== 'CASH') return

  // SavedSale carries no amounts, so the total is read from the order's row. This works only
  // because afterSave runs after insertOrder.
  const order = await tx.getFirst<{ total: number }>('SELECT grand_total AS total FROM orders WHERE id = ?', [
    sale.id,
  ])
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'refund',
    source: DEPOSIT_SOURCES[kind] ?? 'WORK_ORDER',
    amount: depositSplit(deposit, order?.total ?? 0).refund,
    method: 'CASH',
    at: sale.at,
  })
}

/** The snacks of a play session are in the sale now; the bill that held them must not be paid again. */
async function dropSnackBill(tx: Statements, sessionId: string): Promise<void> {
  const session = await tx.getFirst<{ billId: string | null }>(
    'SELECT bill_id AS billId FROM play_sessions WHERE id = ?',
    [sessionId],
  )
  if (!session?.billId) return
  // The answer is not looked at: a bill that is no longer held stays as it is, and the session
  // lets go of it either way.
  await deleteHeldWithin(tx, session.billId)
  await tx.run('UPDATE play_sessions SET bill_id = NULL WHERE id = ?', [sessionId])
}

/**
 * Kinds that are not listed are booked as WORK_ORDER by closeService.
 */
const DEPOSIT_SOURCES: Partial<Record<ServiceLink['kind'], 'APPOINTMENT' | 'ARENA'>> = {
  APPOINTMENT: 'APPOINTMENT',
  PLAY: 'ARENA',
}

/**
 * Saves one loan with the sale's id and books its deposit as money coming in, apart from the
 * sale's own payments. Both carry the time of the sale.
 */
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
  // The delivery belongs to the sale, while the address is also saved for the customer if there is
  // one; a walk-in buyer gets the delivery alone.
  await tx.run(DELIVERY_START_SQL, [address, id])
  if (customerId) await tx.run(SAVE_CUSTOMER_ADDRESS_SQL, [address, at, customerId])
}
