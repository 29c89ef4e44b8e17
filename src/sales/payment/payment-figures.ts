import { cartTotals } from '../../cashier/cart/cart-figures'
import type { Cart, CartTotals } from '../../cashier/cart/cart-types'
import { hasFeature } from '../../core/edition/features'
import { parseRupiah } from '../../core/format/money'
import { type ShopSettings, taxConfigFrom } from '../../core/shop/settings-store'
import { containerDepositDue, containerProblem } from '../../editions/trade/sale/container-sales'
import { prefillAddress, withDeliveryFee } from '../../editions/trade/sale/delivery-rules'
import { type DepositSplit, depositSplit } from '../checkout/service-checkout'
import type { PaymentDraft } from './payment-draft'
import {
  asRoundingStep,
  type CleanPart,
  checkSplit,
  type PaymentMethod,
  parseCashInput,
  partAmount,
  primaryMethod,
  SPLIT_METHODS,
  type SplitMethod,
  saleRounding,
  splitRemaining,
} from './tendering'

/** What a cart comes to when it is paid as the draft says. */
export interface PaymentFigures extends DepositSplit {
  /** With the delivery fee as a line. */
  paidCart: Cart
  /** The rounding is in the grand total. */
  totals: CartTotals
  rounding: number
  /** What the sale is recorded under: of a split, its largest part. */
  saleMethod: PaymentMethod
  /** Null unless the payment is split. */
  parts: CleanPart[] | null
  /** Taken on top of the sale, by `depositMethod`. */
  containerDeposit: number
  depositMethod: PaymentMethod
  /** What the customer hands over now. */
  amountDue: number
  /** How much of that is cash. */
  cashDue: number
  /** 0 stands for the exact amount. */
  cashTyped: number
  /** Nothing that the figures can tell stands against finishing. */
  isReady: boolean
}

/** In this order: the method decides the rounding, the rounding what is due, and that the split. */
export function paymentFigures(cart: Cart, draft: PaymentDraft, settings: ShopSettings): PaymentFigures {
  const paidCart = isDelivered(draft) ? withDeliveryFee(cart, parseRupiah(draft.fee) ?? 0) : cart
  const unrounded = cartTotals(paidCart, taxConfigFrom(settings))
  const parts = draft.isSplit
    ? SPLIT_METHODS.map((method) => ({ method, amount: parseCashInput(draft.splitTexts[method]) }))
    : null
  const saleMethod = parts ? primaryMethod(parts) : draft.method
  const cashPart = parts ? partAmount(parts, 'CASH') : 0
  const takesCash = parts ? cashPart > 0 : saleMethod === 'CASH'

  const held = heldMoneyOf(cart)
  const rounding = saleRounding({
    step: asRoundingStep(settings.cashRounding),
    grandTotal: unrounded.grandTotal,
    cash: takesCash,
    fromDeposit: held,
  })
  const totals = { ...unrounded, grandTotal: unrounded.grandTotal + rounding }
  const deposit = depositSplit(held, totals.grandTotal)

  const depositMethod = takesCash ? 'CASH' : saleMethod
  const containerDeposit = hasFeature('containers') ? containerDepositDue(cart, depositMethod) : 0
  const amountDue = deposit.dueNow + containerDeposit
  const cashDue = takesCash ? (parts ? cashPart + containerDeposit : amountDue) : 0
  // What was typed for a cash payment that has since become another one counts for nothing.
  const cashTyped = takesCash ? parseCashInput(parts ? draft.splitCash : draft.cash) : 0

  const isReady =
    cart.lines.length > 0 &&
    (!parts || checkSplit(parts, deposit.dueNow).ok) &&
    (cashTyped === 0 || cashTyped >= cashDue) &&
    (saleMethod !== 'KASBON' || cart.customerId !== null) &&
    !(hasFeature('containers') && containerProblem(cart))

  return {
    ...deposit,
    paidCart,
    totals,
    rounding,
    saleMethod,
    parts,
    containerDeposit,
    depositMethod,
    amountDue,
    cashDue,
    cashTyped,
    isReady,
  }
}

/** What pays for the cart beside the money that is handed over. */
export function heldMoneyOf({ serviceLink, goldTrade }: Cart): number {
  return serviceLink?.deposit || (hasFeature('goldPricing') && goldTrade?.value) || 0
}

export const isDelivered = (draft: PaymentDraft): boolean => draft.isDelivered && hasFeature('delivery')

/** What the address field holds. One that was emptied stays empty until the customer changes. */
export function deliveryAddress(
  { address }: PaymentDraft,
  customerId: string | null,
  stored: string | null,
): string {
  return address?.typedFor === customerId ? address.text : prefillAddress(address?.text ?? '', stored)
}

/** What to ask for by one method of a split: its part, and the container deposit where that goes with it. */
export function amountAsked(
  { parts, containerDeposit, depositMethod }: PaymentFigures,
  method: SplitMethod,
): number {
  const part = partAmount(parts ?? [], method)
  return part > 0 && method === depositMethod ? part + containerDeposit : part
}

/** The part that makes a split exact. Worked out with that part in place, since cash brings the rounding along. */
export function restOfSplit(
  cart: Cart,
  draft: PaymentDraft,
  settings: ShopSettings,
  method: SplitMethod,
): number {
  const splitTexts = { ...draft.splitTexts, [method]: '1' }
  const { parts, dueNow } = paymentFigures(cart, { ...draft, splitTexts }, settings)
  const others = (parts ?? []).filter((part) => part.method !== method)
  return Math.max(splitRemaining(others, dueNow), 0)
}
