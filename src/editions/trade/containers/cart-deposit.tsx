import { cartTotals } from '../../../cashier/cart/cart-figures'
import type { Cart } from '../../../cashier/cart/cart-types'
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { useT } from '../../../i18n/use-t'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { containerDepositDue } from '../sale/container-sales'

/** What a customer who takes new containers home will be asked for: the button below names only the sale. */
export function CartDeposit({ cart }: { cart: Cart }) {
  const t = useT()
  const settings = useAppStore((store) => store.settings)
  const deposit = containerDepositDue(cart, 'CASH')
  if (deposit === 0) return null
  const total = cartTotals(cart, taxConfigFrom(settings)).grandTotal + deposit
  return (
    <KeyValueRow
      strong
      label={t('agen.cartDeposit', { amount: formatRupiah(deposit) })}
      value={formatRupiah(total)}
    />
  )
}
