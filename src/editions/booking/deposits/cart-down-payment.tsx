import type { Cart } from '../../../cashier/cart/cart-types'
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { givenBackLabel } from './given-back'

/** What is left to pay after the deposit, or goes back of it: the button below names the whole sale. */
export function CartDownPayment({ cart, grandTotal }: { cart: Cart; grandTotal: number }) {
  const t = useT()
  const { deposit, depositMethod } = cart.serviceLink ?? {}
  if (!deposit) return null
  const { dueNow, refund } = depositSplit(deposit, grandTotal)
  const [label, amount] =
    refund > 0
      ? [givenBackLabel(t('booking.depositRest'), refund, depositMethod, t), refund]
      : [t('wo.left'), dueNow]
  return <KeyValueRow strong label={label} value={formatRupiah(amount)} />
}
