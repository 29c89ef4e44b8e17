import { addCustomItem } from '../../../cashier/cart/cart'
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { lineTotal } from '../../../cashier/pricing/pricing'
import { roundQty } from '../../../catalog/products/quantities'
import { formatRupiah, wholeRupiah } from '../../../core/format/money'
import { sumOf } from '../../../reports/frame/row-sums'
import { periodLabel } from '../billing/period-texts'
import type { KosBillDetail, KosBillLine, NewBillLine } from './bill-types'

export const lineAmount = (qty: number, price: number) => lineTotal({ qty, unitPrice: wholeRupiah(price) })

/** The line as it is stored; null for one without a name, a quantity or a price. */
export function cleanLine({ kind, name, qty, unit, price }: NewBillLine): NewBillLine | null {
  const line = {
    kind,
    name: name.trim(),
    qty: roundQty(qty),
    unit: unit?.trim() || null,
    price: Math.round(price),
  }
  const isSound = line.qty > 0 && price >= 0 && Number.isSafeInteger(Math.ceil(line.qty) * line.price)
  return line.name && isSound ? line : null
}

/** Whether the line is worth telling as quantity times price. */
export const isMeasured = ({ qty, unit }: KosBillLine) => qty !== 1 || unit !== null

export const signedAmount = ({ kind, amount }: KosBillLine) =>
  `${kind === 'DISCOUNT' ? '-' : ''}${formatRupiah(amount)}`

/** The cart through which a bill is paid; without tax its total is the bill's. */
export function billCart({ bill, lines }: Pick<KosBillDetail, 'bill' | 'lines'>): Cart {
  const charges = lines.filter(({ kind }) => kind !== 'DISCOUNT')
  const charged = sumOf(charges, 'amount')
  const discount = Math.min(sumOf(lines, 'amount') - charged, charged)
  return {
    ...EMPTY_CART,
    customerId: bill.customerId,
    customerName: bill.tenantName,
    note: `Tagihan ${bill.subject} · ${periodLabel(bill.periodStart, bill.periodEnd)}`,
    lines: charges.flatMap((charge) =>
      addCustomItem(EMPTY_CART, { ...charge, cost: 0 }, charge.id).lines.map((line) => ({
        ...line,
        unit: charge.unit ?? line.unit,
      })),
    ),
    discount: discount > 0 ? { type: 'AMOUNT', value: discount } : null,
  }
}
