import { cartTotals } from '../../cashier/cart/cart-figures'
import type { Cart } from '../../cashier/cart/cart-types'
import type { TaxConfig } from '../../core/shop/settings-store'
import { createSale } from '../checkout/create-sale'
import { agenSaleInput, mergeSaleInputs, serviceSaleInput } from '../checkout/edition-sale-inputs'
import { goldSaleInput } from '../checkout/gold-sale-input'
import type { SaleInput } from '../checkout/sale-input'
import { depositSplit } from '../checkout/service-checkout'
import { partAmount, primaryMethod, SPLIT_METHODS, type SplitPart, saleRounding } from '../payment/tendering'
import { moveCash, moveDebt, type PlayedShop } from './played-shop'
import type { Random } from './seeded-random'

export const PLAYED_MEMBERSHIP = { enabled: true, earnPer: 10_000, pointValue: 100 }

export function playTax(random: Random): TaxConfig {
  return {
    taxRate: random.pick([0, 0, 0.5, 11, 12]),
    serviceChargeRate: random.pick([0, 0, 5, 7.5]),
    taxInclusive: random.chance(0.5),
    serviceChargeTaxable: random.chance(0.5),
  }
}

/** Sells a cart for any kind of money, now and then for too little, and reckons what it must bring. */
export async function playSale(shop: PlayedShop, cart: Cart, heldOrderId?: string): Promise<void> {
  const { db, random, userId, sales, touched } = shop
  const method = random.pick(['CASH', 'CASH', 'CASH', 'QRIS_STATIC', 'TRANSFER', 'KASBON'] as const)
  const service = serviceSaleInput(cart)
  const otherDeposit = random.chance(0.15) ? { amount: random.int(0, 90_000), method: 'OTHER' } : null
  const terms = {
    cart,
    tax: playTax(random),
    roundingStep: random.pick([0, 100, 500, 1000]),
    fromDeposit: cart.serviceLink ? service.fromDeposit : otherDeposit,
  }
  const split = method !== 'KASBON' && random.chance(0.2) ? playSplit(shop, terms) : null
  const paysCash = split ? partAmount(split, 'CASH') > 0 : method === 'CASH'
  const paidBy = paysCash ? 'CASH' : split ? primaryMethod(split) : method
  const containers = agenSaleInput({ cart, method: paidBy, delivery: null, userId })
  const extras = mergeSaleInputs(mergeSaleInputs(service, containers), goldSaleInput(cart, userId))
  const sale = await createSale(db, {
    ...terms,
    ...extras,
    method,
    split,
    cashReceived: random.chance(0.3) ? random.int(0, 400_000) : null,
    membership: random.chance(0.95) ? PLAYED_MEMBERSHIP : undefined,
    kasbon: { dueDays: 14, creditMode: random.pick(['OFF', 'WARN', 'BLOCK']) },
    userId,
    heldOrderId,
  })

  const { dueNow, refund } = depositSplit(terms.fromDeposit?.amount, sale.grandTotal)
  const cashPaid = split ? partAmount(split, 'CASH') : dueNow
  const cash = paysCash ? cashPaid + (containers.depositIn ?? 0) : 0
  sales.push({ id: sale.id, customerId: cart.customerId, cash, debt: sale.balanceDue })
  touched.orders.push(sale.id)
  moveCash(shop, cash)
  if (cart.serviceLink?.depositMethod === 'CASH') moveCash(shop, -refund)
  moveDebt(shop, cart.customerId, sale.balanceDue)
}

/** Two or three parts that come to what is due, but for the odd rupiah. */
function playSplit(
  { random }: PlayedShop,
  { cart, tax, roundingStep, fromDeposit }: Pick<SaleInput, 'cart' | 'tax' | 'roundingStep' | 'fromDeposit'>,
): SplitPart[] {
  const { grandTotal } = cartTotals(cart, tax)
  const deposit = fromDeposit?.amount ?? 0
  const left = random.chance(0.3) ? null : random.pick(SPLIT_METHODS)
  const methods = SPLIT_METHODS.filter((method) => method !== left)
  const rounding = saleRounding({
    step: roundingStep ?? 0,
    grandTotal,
    cash: left !== 'CASH',
    fromDeposit: deposit,
  })
  let due = depositSplit(deposit, grandTotal + rounding).dueNow + (random.chance(0.05) ? 1 : 0)
  return methods.map((method, index) => {
    const isLast = index === methods.length - 1
    const amount = isLast ? due : random.int(1, Math.max(due - 2, 1))
    due -= amount
    return { method, amount }
  })
}
