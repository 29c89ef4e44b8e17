/*
 * Draws the purchase form in three parts that share one draft: the commodity and the farmer, the
 * weights and the price, and the payment. Figures stay in the draft as typed text, and the
 * deduction is worked out again whenever a moisture or dirt reading changes. The quote comes from
 * the parent, and the payment part only displays it and what would remain owed.
 */
import { ProductChips } from '../../../catalog/products/product-chips'
import { formatQty } from '../../../catalog/products/quantities'
import type { CountableProduct } from '../../../catalog/stock/stock-list-store'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { quantityText } from '../../../reports/maths/number-texts'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { FormSection } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'
import { FarmerMethodChips } from './farmer-method-chips'
import { commodityChoice, deductionOf, type PurchaseDraft, workedDeduction } from './purchase-draft'
import type { PurchaseQuote } from './purchase-quote'
import { DEDUCTION_PRESETS } from './purchase-rules'

export interface Commodities {
  commodities: readonly CountableProduct[]
  /** The moisture standards, by product. */
  standards: ReadonlyMap<string, number>
}

interface FieldsProps {
  form: Form<PurchaseDraft>
}

/** What is bought, and from whom. */
export function CommodityFields({ form, commodities, standards }: FieldsProps & Commodities) {
  const t = useT()
  const locale = useLocale()
  // Undefined until a listed commodity is chosen, and then the line about its stock is not drawn.
  // Choosing one also fills in its moisture standard and clears the readings taken for the one
  // before.
  const chosen = commodities.find(({ id }) => id === form.draft.productId)
  return (
    <FormSection>
      <Field label={t('farm.commodity')}>
        <ProductChips
          scroll
          options={commodities.map(({ id, name }) => ({ value: id, name, productId: id }))}
          value={form.draft.productId}
          onChange={(id) => form.tap(commodityChoice(id, standards))}
        />
      </Field>
      {chosen && (
        <AppText variant="caption" tone="secondary">
          {t('farm.inStock', { qty: formatQty(chosen.stock, locale), unit: chosen.unit })}
        </AppText>
      )}
      <TextField
        data-passes-codes
        label={t('farm.farmer')}
        hint={t('common.optional')}
        autoCapitalize="words"
        {...form.text('farmer')}
      />
    </FormSection>
  )
}

/** What the scale and the moisture meter say. */
export function WeightFields({ form }: FieldsProps) {
  const t = useT()
  // The figure worked out from the readings goes before the typed one, so the field and the chips
  // below show whichever counts now.
  const deduction = deductionOf(form.draft)
  // Typing or picking a deduction drops the worked one. If that stayed, it would go on hiding the
  // new value, since deductionOf prefers it.
  const deducted = (text: string) => ({ deduction: onlyDecimal(text), worked: null })
  // Value and handler for one of the three readings, which all feed the same deduction.
  const reading = (name: 'target' | 'measured' | 'dirt') => ({
    value: form.draft[name],
    // Takes the draft from the form's update and not from this draw, because the result depends on
    // the other readings as well as on this one.
    onChangeText: (text: string) =>
      form.set((draft) => {
        // The new text has to be in place before the deduction is worked out, or the result would
        // lag one keystroke behind. Clearing both the measured moisture and the dirt gives null,
        // and the deduction typed earlier shows again.
        const next = { ...draft, [name]: onlyDecimal(text) }
        return { ...next, worked: workedDeduction(next) }
      }),
  })
  return (
    <FormSection>
      <QuantityField
        label={t('farm.gross')}
        value={form.draft.gross}
        onChangeText={(text) => form.set({ gross: onlyDecimal(text) })}
      />
      <QuantityField
        label={t('farm.moistureTarget')}
        hint={t('farm.moistureTargetHint')}
        {...reading('target')}
      />
      <QuantityField label={t('farm.moisture')} hint={t('farm.moistureHint')} {...reading('measured')} />
      <QuantityField label={t('farm.impurity')} {...reading('dirt')} />
      <QuantityField
        label={t('farm.deduction')}
        hint={t('farm.deductionHint')}
        value={deduction}
        onChangeText={(text) => form.set(deducted(text))}
      />
      <ChipGroup
        label={t('farm.deduction')}
        options={PRESETS}
        value={deduction}
        onChange={(percent) => form.tap(deducted(percent))}
      />
      <MoneyField label={t('farm.price')} {...form.money('price')} />
    </FormSection>
  )
}

/** What the load comes to, and how much of it is paid now. */
export function PaymentFields({ form, quote }: FieldsProps & { quote: PurchaseQuote | undefined }) {
  const t = useT()
  const locale = useLocale()
  // No amount typed means all is paid now. For a total of 500000, an empty field owes 0, a typed
  // 200000 owes 300000, and a typed 0 owes everything, since `??` replaces only null. Paying more
  // than the total gives a negative figure, and no line is shown.
  const owed = quote ? quote.total - (parseRupiah(form.draft.paidNow) ?? quote.total) : 0
  return (
    <>
      {quote && (
        <Card>
          <KeyValueRow label={t('farm.net')} value={quantityText(quote.netKg, 'kg', locale)} />
          <KeyValueRow
            label={t('farm.shrink')}
            value={quantityText(quote.deductionKg, 'kg', locale)}
            tone="muted"
          />
          <KeyValueRow label={t('farm.total')} value={formatRupiah(quote.total)} strong />
        </Card>
      )}
      <FormSection>
        <MoneyField label={t('farm.paidNow')} hint={t('farm.paidNowHint')} {...form.money('paidNow')} />
        {owed > 0 && (
          <AppText variant="caption" tone="danger">
            {t('farm.owedLine', { owed: formatRupiah(owed) })}
          </AppText>
        )}
        <FarmerMethodChips {...form.choice('method')} />
      </FormSection>
    </>
  )
}

/**
 * Keeps digits, dots and commas: '12,5 kg' becomes '12,5' and '-3' becomes '3'. Several separators
 * can still get through, so the text may not be a number until parseQty has read it.
 */
const onlyDecimal = (text: string) => text.replace(/[^\d.,]/g, '')

/**
 * The values are text because the draft holds the deduction as text, and a picked chip goes
 * through the same path as typing.
 */
const PRESETS = DEDUCTION_PRESETS.map((percent) => ({ value: String(percent), label: `${percent}%` }))
