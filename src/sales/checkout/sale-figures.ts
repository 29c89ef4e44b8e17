import { cartDiscount, cartTotals, lineUnitPrice } from '../../cashier/cart/cart-figures'
import type { Cart, CartTotals, DiscountResolution, DiscountSpec } from '../../cashier/cart/cart-types'
import { roundQty } from '../../catalog/products/quantities'
import { wholeRupiah } from '../../core/format/money'
import type { PaymentMethod } from '../../core/shop/payment-methods'
import { pointsEarned } from '../../customers/membership/loyalty-rules'
import {
  type CleanPart,
  checkSplit,
  normalizeParts,
  partAmount,
  primaryMethod,
  saleCash,
  saleRounding,
} from '../payment/tendering'
import { SaleError } from './sale-error'
import type { SaleInput } from './sale-input'

/** Everything that a sale comes to, worked out before anything is written. */
export interface SaleFigures {
  method: PaymentMethod
  /** What the parts of a split payment pay of the sale. */
  parts: CleanPart[] | null
  totals: CartTotals
  resolution: DiscountResolution
  /** The discount as chosen, of the source that applies. */
  discount: DiscountSpec | null
  rounding: number
  /** After rounding. */
  grandTotal: number
  /** The part that money held earlier pays. */
  fromDeposit: number
  dueNow: number
  cashReceived: number | null
  change: number
  pointsEarned: number
  pointsRedeemed: number
}

/** The most that any amount of a sale may be, as many digits as a money field takes. */
const MAX_AMOUNT = 999_999_999_999

/** Refuses a sale that cannot be, by the same rules that the payment screen shows. */
export function saleFigures(input: SaleInput): SaleFigures {
  const { cart, tax, membership } = input
  const depositIn = wholeRupiah(input.depositIn ?? 0)
  const depositParts = input.depositParts ?? [{ method: 'CASH', amount: depositIn }]
  // All that was split may have been the deposit: goods can be free.
  const split = input.split?.length || depositParts.length > 1 ? (input.split ?? []) : null
  if (cart.lines.length === 0) throw new SaleError('empty')
  if (split && input.method === 'KASBON') throw new SaleError('split-invalid')
  const method = split?.length ? primaryMethod(split) : input.method
  const handedOver = split && [...split, ...depositParts]
  const cashPart = handedOver ? partAmount(handedOver, 'CASH') : 0
  const isKasbon = method === 'KASBON'
  if (isKasbon && !cart.customerId) throw new SaleError('kasbon-needs-customer')

  checkLines(cart)
  const totals = cartTotals(cart, tax)
  const depositHeld = Math.round(input.fromDeposit?.amount ?? 0)
  checkAmounts(totals.subtotal, totals.grandTotal, input.cashReceived ?? 0, input.depositIn ?? 0)
  const rounding = saleRounding({
    step: input.roundingStep ?? 0,
    grandTotal: totals.grandTotal,
    cash: split ? cashPart > 0 : method === 'CASH',
    fromDeposit: depositHeld,
  })
  const grandTotal = totals.grandTotal + rounding
  const fromDeposit = Math.min(Math.max(depositHeld, 0), grandTotal)
  const dueNow = grandTotal - fromDeposit

  if (handedOver && !checkSplit(handedOver, dueNow + depositIn).ok) throw new SaleError('split-invalid')
  const { cashReceived } = input
  const { cash, change, short } = saleCash(
    cashPart > 0
      ? { method: 'CASH', dueNow: cashPart, cashReceived }
      : { method, dueNow, depositIn, cashReceived },
  )
  if (short) throw new SaleError('cash-short')

  const resolution = cartDiscount(cart)
  const isMember = membership?.enabled === true && cart.customerId !== null
  return {
    method,
    parts: split && normalizeParts(split),
    totals,
    resolution,
    discount: chosenDiscount(cart, resolution),
    rounding,
    grandTotal,
    fromDeposit,
    dueNow,
    cashReceived: cash,
    change,
    pointsEarned: isMember && !isKasbon ? pointsEarned(grandTotal, membership.earnPer) : 0,
    pointsRedeemed: isMember ? resolution.pointsUsed : 0,
  }
}

/** Used for held orders too, so that what is held can also be sold. */
export function checkLines(cart: Cart): void {
  for (const line of cart.lines) {
    if (!(roundQty(line.qty) > 0)) throw new SaleError('invalid-amount')
    checkAmounts(line.qty, lineUnitPrice(line), lineUnitPrice(line) * line.qty)
  }
}

function checkAmounts(...amounts: number[]): void {
  // Written so that it also refuses what is no number.
  if (!amounts.every((amount) => Math.abs(amount) <= MAX_AMOUNT)) throw new SaleError('invalid-amount')
}

function chosenDiscount(cart: Cart, { source }: DiscountResolution): DiscountSpec | null {
  switch (source) {
    case 'MANUAL':
      return cart.discount
    case 'COUPON':
      return cart.coupon && { type: cart.coupon.type, value: cart.coupon.value }
    case 'MEMBER':
      return { type: 'PERCENT', value: cart.memberPercent }
    default:
      return null
  }
}
