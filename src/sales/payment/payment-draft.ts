import { create } from 'zustand'
import { useCartStore } from '../../cashier/cart/cart-store'
import type { MoneyMethod, PaymentMethod } from '../../core/shop/payment-methods'
import type { DeliveryErrors } from '../../editions/trade/sale/delivery-rules'

/** What has been chosen and typed on the payment page. Amounts are digits; none typed means exact. */
export interface PaymentDraft {
  method: PaymentMethod
  cash: string
  isSplit: boolean
  splitTexts: Readonly<Partial<Record<MoneyMethod, string>>>
  /** Handed over for the cash part of a split. */
  splitCash: string
  /** Null for the shop's own term. */
  tempoDays: number | null
  isDelivered: boolean
  /** Null until it is edited: the customer's own stands in, and changes with the customer. */
  address: { text: string; typedFor: string | null } | null
  fee: string
  deliveryErrors: DeliveryErrors
}

export const EMPTY_DRAFT: PaymentDraft = {
  method: 'CASH',
  cash: '',
  isSplit: false,
  splitTexts: {},
  splitCash: '',
  tempoDays: null,
  isDelivered: false,
  address: null,
  fee: '',
  deliveryErrors: {},
}

/** It lives as long as the cart does: the lock and a look back at the cart both close the page. */
export const usePaymentDraft = create<PaymentDraft>()(() => EMPTY_DRAFT)

export const changeDraft = (patch: Partial<PaymentDraft>): void => usePaymentDraft.setState(patch)

useCartStore.subscribe(({ cart, split }, before) => {
  if (usePaymentDraft.getState() === EMPTY_DRAFT) return
  const isSameSale =
    split === before.split && cart.lines.some(({ key }) => before.cart.lines.some((line) => line.key === key))
  if (!isSameSale) forgetDraft()
})

export const forgetDraft = (): void => usePaymentDraft.setState(EMPTY_DRAFT, true)
