import { cartTotals } from '../../cashier/cart/cart-figures'
import type { Cart, CartTotals } from '../../cashier/cart/cart-types'
import { hasFeature } from '../../core/edition/features'
import { parseRupiah } from '../../core/format/money'
import { MONEY_METHODS, type MoneyMethod, type PaymentMethod } from '../../core/shop/payment-methods'
import { type ShopSettings, taxConfigFrom } from '../../core/shop/settings-store'
import { containerDepositDue, containerProblem } from '../../editions/trade/sale/container-sales'
import { prefillAddress, withDeliveryFee } from '../../editions/trade/sale/delivery-rules'
import type { TextKey } from '../../i18n/dictionaries'
import { type DepositSplit, depositSplit } from '../checkout/service-checkout'
import type { PaymentDraft } from './payment-draft'
import {
  asRoundingStep,
  type CleanPart,
  divideParts,
  parseCashInput,
  partAmount,
  primaryMethod,
  type SplitPart,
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
  /** What is handed over by each method, the container deposit included. Null unless the payment is split. */
  parts: SplitPart[] | null
  /** Of a split: what is left to pay, or negative. */
  remaining: number
  /** Taken on top of the sale. */
  containerDeposit: number
  /** Of a split: what the parts pay of that deposit, and of the sale. */
  divided: { ofDeposit: CleanPart[]; ofSale: CleanPart[] } | null
  /** What the customer hands over now. */
  amountDue: number
  /** How much of that is cash. */
  cashDue: number
  /** 0 stands for the exact amount. */
  cashTyped: number
  /** What stands against finishing, as far as the figures can tell. */
  problem: PaymentProblem | null
}

export interface PaymentProblem {
  label: TextKey
  amount?: number
}

/** In this order: the method decides the rounding, the rounding what is due, and that the split. */
export function paymentFigures(cart: Cart, draft: PaymentDraft, settings: ShopSettings): PaymentFigures {
  const paidCart = isDelivered(draft) ? withDeliveryFee(cart, parseRupiah(draft.fee) ?? 0) : cart
  const unrounded = cartTotals(paidCart, taxConfigFrom(settings))
  const parts = draft.isSplit
    ? MONEY_METHODS.map((method) => ({ method, amount: parseCashInput(draft.splitTexts[method]) }))
    : null
  const containerDeposit = hasFeature('containers')
    ? containerDepositDue(cart, parts ? 'CASH' : draft.method)
    : 0
  const divided = parts && divideParts(parts, containerDeposit)
  // Where the deposit takes everything, the sale goes by what is handed over.
  const saleMethod = divided
    ? primaryMethod(divided.ofSale.length > 0 ? divided.ofSale : divided.ofDeposit)
    : draft.method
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

  const amountDue = deposit.dueNow + containerDeposit
  const remaining = parts ? splitRemaining(parts, amountDue) : 0
  const cashDue = takesCash ? (parts ? cashPart : amountDue) : 0
  // What was typed for a cash payment that has since become another one counts for nothing.
  const cashTyped = takesCash ? parseCashInput(parts ? draft.splitCash : draft.cash) : 0

  function findProblem(): PaymentProblem | null {
    if (hasFeature('containers') && containerProblem(cart)) return { label: 'agen.pickCustomer' }
    if (saleMethod === 'KASBON' && (cart.customerId === null || cart.isCustomerDeleted))
      return { label: 'payment.kasbonNeedsCustomer' }
    if (remaining > 0) return { label: 'split.remaining', amount: remaining }
    if (remaining < 0) return { label: 'split.over', amount: -remaining }
    const isShort = cashTyped > 0 && cashTyped < cashDue
    return isShort ? { label: 'payment.short', amount: cashDue - cashTyped } : null
  }

  return {
    ...deposit,
    paidCart,
    totals,
    rounding,
    saleMethod,
    parts,
    remaining,
    containerDeposit,
    divided,
    amountDue,
    cashDue,
    cashTyped,
    problem: findProblem(),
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

/** The part that makes a split exact. Worked out with that part in place, since cash brings the rounding along. */
export function restOfSplit(
  cart: Cart,
  draft: PaymentDraft,
  settings: ShopSettings,
  method: MoneyMethod,
): number {
  const splitTexts = { ...draft.splitTexts, [method]: '1' }
  const { remaining } = paymentFigures(cart, { ...draft, splitTexts }, settings)
  return Math.max(remaining + 1, 0)
}
