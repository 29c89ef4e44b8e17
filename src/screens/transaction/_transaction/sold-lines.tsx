/*
 * Renders the items of an order as one divided card, a row for each item. Quantity, unit and unit
 * price form the subtitle and the item's own total stands as the amount, while discount, add-ons
 * and note come below where the item has them. The component adds nothing up and reads no
 * database: each figure is formatted from the fields it is handed.
 */
import { addonLabel } from '../../../cashier/add-sheets/addon-selection'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import type { OrderDetailItem } from '../../../sales/orders/order-detail'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'

/** The lines of a sale as they were sold. */
export function SoldLines({ items }: { items: readonly OrderDetailItem[] }) {
  const t = useT()
  const locale = useLocale()
  // A line with qty 3, unitPrice 5000 and refundedQty 1 shows 3 × the formatted 5000 and a
  // refunded quantity of 1. The amount is still the total as given; no refund is subtracted here.
  return (
    <Card divided title={t('detail.items')}>
      {items.map(({ id, name, qty, unit, unitPrice, refundedQty, total, lineDiscount, addons, note }) => (
        <RecordRow
          key={id}
          plain
          title={name}
          wholeTitle
          subtitle={[
            `${formatQty(qty, locale)} ${unit} × ${formatRupiah(unitPrice)}`,
            refundedQty > 0 && t('detail.refundedQty', { qty: formatQty(refundedQty, locale) }),
          ]}
          amount={formatRupiah(total)}
          style={LINE}
        >
          {lineDiscount > 0 && (
            <AppText variant="caption" tone="success">
              {`${t('cart.discount')} -${formatRupiah(lineDiscount)}`}
            </AppText>
          )}
          {addons.length > 0 && (
            <AppText variant="caption" tone="secondary">
              {`+ ${addons.map(addonLabel).join(', ')}`}
            </AppText>
          )}
          {note && (
            <AppText variant="caption" tone="muted">
              {`* ${note}`}
            </AppText>
          )}
        </RecordRow>
      ))}
    </Card>
  )
}

const LINE: Style = { gap: 2 }
