/*
 * Makes one random sale through `createSale` and books in the played shop the cash and the debt
 * that it should bring. The terms are drawn first, then perhaps a split that fits them, and the
 * records follow once the sale has succeeded. When `createSale` throws, the error goes to the
 * caller and nothing is booked.
 */
import { cartTotals } from '../cashier/cart-figures'
import type { Cart } from '../cashier/cart-types'
import { NO_TAX } from '../cashier/pricing'
import type { TaxConfig } from '../core/settings'
import { createSale, type SaleInput } from './create-sale'
import { agenSaleInput } from './edition-sale-inputs'
import { moveCash, moveDebt, type PlayedShop } from './played-shop'
import { depositSplit } from './service-checkout'
import { partAmount, type SplitPart, saleRounding } from './tendering'

export const PLAYED_MEMBERSHIP = { enabled: true, earnPer: 10_000, pointValue: 100 }

/**
 * No tax, tax on top of the prices with a taxed service charge, and tax within the prices with an
 * untaxed one.
 */
export const PLAYED_TAXES: readonly TaxConfig[] = [
  NO_TAX,
  { taxRate: 11, serviceChargeRate: 5, taxInclusive: false, serviceChargeTaxable: true },
  { taxRate: 11, serviceChargeRate: 7.5, taxInclusive: true, serviceChargeTaxable: false },
]

/** Sells a cart for any kind of money, now and then for too little, and reckons what it must bring. */
export async function playSale(shop: PlayedShop, cart: Cart, heldOrderId?: string): Promise<void> {
  const { db, random, userId, sales, touched } = shop
  const method = random.pick(['CASH', 'CASH', 'CASH', 'QRIS_STATIC', 'TRANSFER', 'KASBON'] as const)
  // Drawn once and used for both the split and the sale, so that the parts are reckoned from the
  // same tax, rounding and deposit.
  const terms = {
    cart,
    tax: random.pick(PLAYED_TAXES),
    roundingStep: random.pick([0, 100, 500, 1000]),
    fromDeposit: random.chance(0.15)
      ? { amount: random.int(0, 90_000), method: 'TRANSFER', note: 'DP' }
      : null,
  }
  const split = method !== 'KASBON' && random.chance(0.2) ? playSplit(shop, terms) : null
  // A split from `playSplit` has at least 1 in cash, so it counts as cash here whatever `method`
  // was drawn.
  const paysCash = split ? partAmount(split, 'CASH') > 0 : method === 'CASH'
  const containers = agenSaleInput({ cart, method: paysCash ? 'CASH' : method, delivery: null, userId })
  const sale = await createSale(db, {
    ...terms,
    ...containers,
    method,
    split,
    cashReceived: random.chance(0.3) ? random.int(0, 400_000) : null,
    membership: random.chance(0.95) ? PLAYED_MEMBERSHIP : undefined,
    kasbon: { dueDays: 14, creditMode: random.pick(['OFF', 'WARN', 'BLOCK']) },
    userId,
    heldOrderId,
  })

  const { dueNow } = depositSplit(terms.fromDeposit?.amount, sale.grandTotal)
  const cashPaid = split ? partAmount(split, 'CASH') : dueNow
  // What stays in the till, not what was handed over: with 47,000 due and 20,000 for containers it
  // is 67,000, even if `cashReceived` was 100,000.
  const cash = paysCash ? cashPaid + (containers.depositIn ?? 0) : 0
  sales.push({ id: sale.id, customerId: cart.customerId, cash, debt: sale.balanceDue })
  touched.orders.push(sale.id)
  moveCash(shop, cash)
  moveDebt(shop, cart.customerId, sale.balanceDue)
}

/** Two parts that come to what is due, but for the odd rupiah. */
function playSplit(
  { random }: PlayedShop,
  { cart, tax, roundingStep, fromDeposit }: Pick<SaleInput, 'cart' | 'tax' | 'roundingStep' | 'fromDeposit'>,
): SplitPart[] {
  const { grandTotal } = cartTotals(cart, tax)
  const deposit = fromDeposit?.amount ?? 0
  // Rounded as cash because one part is cash. A total of 10,250 in steps of 500 makes 10,500 to
  // divide; with a deposit the rounding is 0.
  const rounding = saleRounding({ step: roundingStep ?? 0, grandTotal, cash: true, fromDeposit: deposit })
  const { dueNow } = depositSplit(deposit, grandTotal + rounding)
  // The inner maximum keeps the upper bound from falling below 1 when 0 or 1 is due.
  const cash = random.int(1, Math.max(dueNow - 1, 1))
  // Now and then makes the parts come to one rupiah more than is due.
  const mistake = random.chance(0.05) ? 1 : 0
  return [
    { method: 'CASH', amount: cash },
    { method: random.pick(['QRIS_STATIC', 'TRANSFER']), amount: dueNow - cash + mistake },
  ]
}
