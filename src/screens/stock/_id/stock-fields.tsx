/*
 * Draws the inputs of the stock form: goods in or a recount, the unit, the quantity, the
 * delivery's details and a note. It keeps no state of its own: values, errors and the reading of
 * what was typed come from the form, and changes go back through its set and choose. Below the
 * quantity and the price stands what saving would lead to.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { ChipGroup } from '../../../ui/controls/chips'
import { DateField } from '../../../ui/fields/date-field'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import type { ProductStock } from './product-stock'
import type { StockForm } from './use-stock-form'

interface StockFieldsProps {
  form: StockForm
  data: ProductStock
  /** Whoever goes through a shelf or a delivery types the number next. */
  isScanned: boolean
}

/**
 * The cursor is placed by autoFocus, which acts when a field is mounted. For a later scan to move
 * it there again, the caller has to mount these fields anew.
 */
export function StockFields({ form, data: { product, units }, isScanned }: StockFieldsProps) {
  const t = useT()
  const locale = useLocale()
  const { draft, unit, set } = form
  // Either is null while there is no outcome to show. The quantity read is in the product's own
  // unit, whatever unit was typed in: 2 boxes of 12 read as 24.
  const { qty, stockAfter } = form.reading
  const inBaseUnit = (amount: number) => ({ qty: formatQty(amount, locale), unit: product.unit })
  // The empty value stands for the product's own unit, both as a chip and when no unit is chosen.
  // The converted quantity is shown only with another unit, as it would otherwise repeat the
  // field. The delivery fields go away for a recount, but what they show is held in the form's
  // draft and not in them.
  return (
    <>
      <ChipGroup
        label={t('stock.title')}
        options={[
          { value: 'IN', label: t('stock.in') },
          { value: 'COUNT', label: t('stock.count') },
        ]}
        value={draft.mode}
        onChange={(mode) => set({ mode })}
      />
      {units.length > 0 && (
        <Field label={t('bgn.stock.unit')}>
          <ChipGroup
            scroll
            bleed={16}
            options={[
              { value: '', label: product.unit },
              ...units.map(({ id, name }) => ({ value: id, label: name })),
            ]}
            value={unit?.id ?? ''}
            onChange={(unitId) => form.choose({ unitId })}
          />
        </Field>
      )}
      <Box style={WITH_OUTLOOK}>
        <QuantityField
          data-count
          autoFocus={isScanned}
          label={t(draft.mode === 'IN' ? 'stock.qtyIn' : 'stock.qtyCount')}
          unit={unit?.name ?? product.unit}
          value={draft.qty}
          onChangeText={(text) => set({ qty: text })}
          error={form.errors.qty ?? null}
        />
        {qty !== null && stockAfter !== null && (
          <Outlook
            first={unit && t('bgn.stock.equals', inBaseUnit(qty))}
            text={t('stock.after', inBaseUnit(stockAfter))}
          />
        )}
      </Box>
      {draft.mode === 'IN' && <DeliveryFields form={form} />}
      <TextField
        data-passes-codes
        label={t('stock.note')}
        hint={t('stock.noteHint')}
        value={draft.note}
        onChangeText={(note) => set({ note })}
      />
    </>
  )
}

/**
 * The price, supplier, batch and expiry date of goods coming in.
 */
function DeliveryFields({ form }: { form: StockForm }) {
  const t = useT()
  const { draft, cost, errors, set } = form
  const { costAfter } = form.reading
  // The present cost is left out when it is null, so a first delivery shows just the cost after
  // it; a cost of 0 is still shown. The batch number depends on the expiry feature, and its hint
  // tells whether it is required. The expiry date is asked for either way.
  return (
    <>
      <Box style={WITH_OUTLOOK}>
        <MoneyField
          label={t('stockcost.unitCost')}
          hint={t('stockcost.unitCostHint')}
          value={draft.price}
          onChangeValue={(price) => set({ price })}
        />
        {costAfter !== null && (
          <Outlook
            first={cost === null ? undefined : t('stockcost.costNow', { amount: formatRupiah(cost) })}
            text={t('stockcost.costAfter', { amount: formatRupiah(costAfter) })}
          />
        )}
      </Box>
      <TextField
        data-passes-codes
        label={t('stockcost.supplier')}
        hint={t('common.optional')}
        autoCapitalize="words"
        value={draft.supplier}
        onChangeText={(supplier) => set({ supplier })}
      />
      {hasFeature('expiry') && (
        <TextField
          label={t('obat.batchField')}
          hint={t(form.needsBatch ? 'obat.batchRequired' : 'common.optional')}
          autoCapitalize="characters"
          autoComplete="off"
          value={draft.batchNo}
          onChangeText={(batchNo) => set({ batchNo })}
          error={errors.batchNo ?? null}
        />
      )}
      <DateField
        label={t('stockcost.expiry')}
        hint={t('stockcost.expiryHint')}
        value={draft.expiry}
        onChangeText={(expiry) => set({ expiry })}
        error={errors.expiry ?? null}
      />
    </>
  )
}

/** What saving would make of the field above it. */
function Outlook({ first, text }: { first: string | undefined; text: string }) {
  // The first part and its dot drop out together, so the line never begins with a separator.
  return (
    <AppText variant="caption" tone="secondary">
      {first ? `${first} · ${text}` : text}
    </AppText>
  )
}

/**
 * Keeps the outlook close to the field it speaks of.
 */
const WITH_OUTLOOK: Style = { gap: 6 }
