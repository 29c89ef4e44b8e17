/*
 * Shows the sums below a work order, from the computed bill while it is open and from its sale
 * afterwards. Both shapes are brought to the same props, and one shared component draws the
 * discount, tax, rounding and total in that order.
 */
import type { CartTotals } from '../../../cashier/cart/cart-types'
import { AddedTaxRows, RoundingRow } from '../../../cashier/cart-panel/order-totals'
import { formatRupiah } from '../../../core/format/money'
import { useTermT } from '../../../i18n/use-t'
import { sumOf } from '../../../reports/frame/row-sums'
import type { OrderDetail } from '../../../sales/orders/order-detail'
import { KeyValueRow } from '../../../ui/cards/key-value-row'

/** From the lines of a work order to the total that is told of it. */
export function BillRows({ bill }: { bill: CartTotals }) {
  return <Rows discountLabel="coupon.total.member" {...bill} />
}

/** The same, once it is picked up. */
export function SaleRows({ sale }: { sale: OrderDetail }) {
  const { items, tax: taxAmount, serviceCharge: serviceChargeAmount } = sale
  // The discount and tax must follow the spread, or the sale's own fields would replace them. An
  // order discount of 5,000 with line discounts of 2,000 is shown as 7,000.
  return (
    <Rows
      discountLabel="total.discount"
      {...sale}
      discount={sale.discount + sumOf(items, 'lineDiscount')}
      tax={{ ...sale, taxAmount, serviceChargeAmount }}
    />
  )
}

interface RowsProps extends Pick<CartTotals, 'discount' | 'grandTotal'> {
  discountLabel: 'coupon.total.member' | 'total.discount'
  tax: Omit<CartTotals['tax'], 'taxableBase'>
  rounding?: number
}

function Rows({ discountLabel, discount, tax, rounding = 0, grandTotal }: RowsProps) {
  const t = useTermT()
  return (
    <>
      {discount > 0 && (
        <KeyValueRow label={t(discountLabel)} value={`-${formatRupiah(discount)}`} tone="success" />
      )}
      <AddedTaxRows tax={tax} />
      <RoundingRow rounding={rounding} />
      <KeyValueRow strong label={t('wo.total')} value={formatRupiah(grandTotal)} />
    </>
  )
}
