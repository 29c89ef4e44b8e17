/*
 * Shows the stock settings of a product and, where counting is already saved, its current count.
 * The draft says what the user wants now, while the stored product says what is in force, and
 * `StockFields` compares the two to choose what to show. The count itself is not edited in
 * `StockBox`; its button leads to the stock page.
 */
import type { UnitDraft } from '../../../catalog/options/option-types'
import { describeInUnits } from '../../../catalog/options/units'
import type { Product } from '../../../catalog/products/product-types'
import { formatQty } from '../../../catalog/products/quantities'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { useLocale, useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Notice } from '../../../ui/feedback/notice'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { RecordRow } from '../../../ui/lists/record-row'
import type { BlockProps } from './block-props'

/** Whether the stock is counted, how much there is, and when that is little. */
export function StockFields({ form, stored: { product }, shape }: BlockProps) {
  const t = useT()
  const lowDefault = useAppStore(({ settings }) => settings.lowStockDefault)
  // With tracking on in the draft there are three cases: a saved product that already tracks shows
  // its count, one that doesn't yet shows a notice to save first, and a new product shows neither.
  // Switching tracking off in the draft hides both.
  const { trackStock, unit, units } = form.draft
  return (
    <>
      {shape.isPlain && (
        <SwitchRow
          label={t('product.trackStock')}
          body={t('product.trackStockBody')}
          {...form.choice('trackStock')}
        />
      )}
      {!shape.hidden.includes('stock') && (
        <QuantityField label={t('product.initialStock')} unit={unit} {...form.text('stock')} />
      )}
      {trackStock && product?.trackStock && <StockBox product={product} units={units} />}
      {trackStock && product && !product.trackStock && <Notice text={t('product.saveForStock')} />}
      {!shape.hidden.includes('reorderPoint') && (
        <QuantityField
          label={t('product.reorder')}
          hint={t(shape.piece ? 'product.reorderNone' : 'product.reorderHint', { count: lowDefault })}
          unit={unit}
          {...form.text('reorderPoint')}
        />
      )}
    </>
  )
}

/**
 * Count and base unit come from the saved product, but `units` comes from the draft, so unit rows
 * not saved yet already affect the breakdown. The subtitle needs a unit larger than the base: a
 * factor of 12 brings it up, a factor of 0.5 alone does not.
 */
function StockBox({ product, units }: { product: Product; units: readonly UnitDraft[] }) {
  const t = useT()
  const locale = useLocale()
  const navigate = useNavigate()
  const { id, stock, unit } = product
  return (
    <RecordRow
      icon="cube-outline"
      iconTone="blue"
      title={`${t('product.currentStock')}: ${formatQty(stock, locale)} ${unit}`}
      subtitle={
        units.some(({ factor }) => factor > 1) &&
        t('bgn.units.stockIn', { text: describeInUnits(stock, unit, units, locale) })
      }
    >
      <Button
        label={t('product.manageStock')}
        variant="secondary"
        onPress={() => navigate.push('stock/[id]', { id })}
      />
    </RecordRow>
  )
}
