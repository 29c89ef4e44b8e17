/*
 * Draws a product's stock movements as a card of rows in the order they are given, or a line of
 * text when there are none. Each row names the kind of movement, its details and the change in
 * quantity.
 */
import { formatQtyChange } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useDates } from '../../../i18n/use-dates'
import { useLocale, useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { Rise } from '../../../ui/motion/entrances'
import { AppText } from '../../../ui/text/app-text'
import type { ProductStock } from './product-stock'

export function MovementHistory({ movements, variants }: Pick<ProductStock, 'movements' | 'variants'>) {
  const t = useT()
  const dates = useDates()
  const locale = useLocale()
  // Details a movement lacks come out as undefined, false or null in the subtitle. Cost and expiry
  // are compared with null, so a cost of 0 is still shown. A variant that isn't in the list has no
  // name here. The sign picks the chip: -3 is red with an arrow down, 5 is green with an arrow up.
  return (
    <Card title={t('stock.history')} divided>
      {movements.length === 0 && <AppText tone="secondary">{t('stock.historyEmpty')}</AppText>}
      {movements.map(({ id, type, variantId, qtyDelta, createdAt, unitCost, supplier, expiryAt, note }) => (
        <Rise key={id}>
          <RecordRow
            plain
            title={t(`stock.type.${type}`)}
            subtitle={[
              variants.find((variant) => variant.id === variantId)?.name,
              dates.dayMonthTime(createdAt),
              unitCost !== null && t('stockcost.costLine', { amount: formatRupiah(unitCost) }),
              supplier,
              expiryAt !== null && t('stockcost.expires', { date: dates.date(expiryAt) }),
              note,
            ]}
            trailing={
              <StatusChip
                tone={qtyDelta < 0 ? 'danger' : 'success'}
                icon={qtyDelta < 0 ? 'arrow-down' : 'arrow-up'}
                label={formatQtyChange(qtyDelta, locale)}
              />
            }
          />
        </Rise>
      ))}
    </Card>
  )
}
