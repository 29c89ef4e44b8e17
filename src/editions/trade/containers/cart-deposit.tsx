import type { Cart } from '../../../cashier/cart/cart-types'
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { containerDepositDue } from '../sale/container-sales'

/** What a customer who takes new containers home will be asked for: the button below names only the sale. */
export function CartDeposit({ cart, grandTotal }: { cart: Cart; grandTotal: number }) {
  const t = useT()
  const deposit = containerDepositDue(cart, 'CASH')
  if (deposit === 0) return null
  return (
    <KeyValueRow
      strong
      label={t('agen.cartDeposit', { amount: formatRupiah(deposit) })}
      value={formatRupiah(grandTotal + deposit)}
    />
  )
}
