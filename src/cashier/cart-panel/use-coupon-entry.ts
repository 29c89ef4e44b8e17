/*
 * Keeps the coupon code being typed and turns it into a coupon on the cart. Text lives in the cart
 * panel's shared text store, the refusal in local state. Both ways in, apply and the typed entry,
 * go through enter, which checks the code against the database, then reads the cart store afresh
 * before it writes.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { formatRupiah } from '../../core/format/money'
import { checkCoupon } from '../../customers/coupons/coupon-store'
import { useT } from '../../i18n/use-t'
import { useAction } from '../../ui/controls/use-action'
import { cartDiscount, cartSubtotal } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import type { Cart } from '../cart/cart-types'
import { useNextCart } from '../cart/use-next-cart'
import { useTypedEntry } from './typed-entries'
import { useCartText } from './use-cart-text'

export type CouponEntry = ReturnType<typeof useCouponEntry>

type Reference = Parameters<typeof checkCoupon>[1]

/** The code that is typed for a coupon, also while its row is closed. */
export function useCouponEntry(cart: Cart, onApplied: (replacedManual: boolean) => void) {
  const t = useT()
  const db = useDatabase()
  const { typed, type } = useCartText('coupon', cart)
  const code = typed?.text ?? ''
  const [refusal, setRefusal] = useState<string | null>(null)
  useNextCart(() => setRefusal(null))

  async function enter(reference: Reference, isTakenAlong = false): Promise<string | null> {
    // Read before the wait: setCustomer, load and clear all move this number on, which is how the
    // answer below is found to be late.
    const { customerChoice } = useCartStore.getState()
    const result = await checkCoupon(db, reference, {
      subtotal: cartSubtotal(cart),
      customerId: cart.customerId,
    })
    const store = useCartStore.getState()
    // Checked for another customer, or for a cart that is gone.
    if (store.customerChoice !== customerChoice) return null
    if (!result.ok) {
      const amount = formatRupiah(result.coupon?.minPurchase ?? 0)
      return t(`coupon.problem.${result.reason}`, { amount })
    }
    // Mirrors what setCoupon does to a manual discount, so the comparison sees the cart as it
    // would become. With a base of 10,000 now and 5,000 with the coupon, a code taken along is
    // refused.
    const withCoupon = { ...store.cart, discount: null, coupon: result.cart }
    // Only typed, it must not raise the total that the button shows.
    if (isTakenAlong && cartDiscount(withCoupon).base < cartDiscount(store.cart).base)
      return t('coupon.cart.smaller', { code: result.cart.code })
    store.setCoupon(result.cart)
    type('')
    // This snapshot predates setCoupon, so it still shows the manual discount that was just
    // replaced.
    onApplied(store.cart.discount !== null)
    return null
  }
  const apply = useAction(async (reference: Reference) => {
    setRefusal(null)
    setRefusal(await enter(reference))
  })
  useTypedEntry(code, () => enter({ code }, true))

  return {
    code,
    apply,
    refusal,
    type(text: string) {
      type(text)
      setRefusal(null)
      apply.clearError()
    },
  }
}
