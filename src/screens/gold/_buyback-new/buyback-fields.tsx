/*
 * Draws the sections of the buyback form: the gold and its rate, the quote, what becomes of the
 * piece, and how the seller is paid. The field groups keep no state of their own; they read
 * `form.draft` and write through the form's helpers, so they all work on one draft. `QuoteCard`
 * knows nothing of the form and prints figures that its caller worked out.
 */
import { formatRupiah } from '../../../core/format/money'
import {
  type BuybackDraft,
  type BuybackQuote,
  type BuybackTerms,
  withKadar,
} from '../../../editions/emas/buybacks/buyback-draft'
import { KadarChips, WeightField } from '../../../editions/emas/items/piece-fields'
import { formatGrams, parseGrams } from '../../../editions/emas/sale/gold-weights'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { ChipGroup } from '../../../ui/controls/chips'
import { Notice } from '../../../ui/feedback/notice'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { Box, Row } from '../../../ui/layout/box'

interface FieldsProps {
  form: Form<BuybackDraft>
}

/** What the gold is, and what it is worth. */
export function GoldFields({ form, terms: { kadars, book } }: FieldsProps & { terms: BuybackTerms }) {
  const t = useT()
  // The weight is the text as typed, parsed again at each drawing. A blank one shows no error
  // here, only text from which `parseGrams` gets null. A tap on a kadar hands the draft and the
  // rate book to `withKadar` instead of setting the id alone, and the hint about a missing rate
  // shows only when a kadar is chosen that the book does not hold.
  const { kadarId, weight } = form.draft
  return (
    <>
      <TextField
        label={t('emas.description')}
        placeholder={t('emas.descriptionPlaceholder')}
        autoCapitalize="words"
        {...form.text('description')}
      />
      <KadarChips
        kadars={kadars}
        value={kadarId}
        onChange={(id) => form.tap((draft) => withKadar(draft, id, book))}
      />
      <WeightField
        {...form.text('weight')}
        error={!!weight.trim() && parseGrams(weight) === null && t('emas.weightInvalid')}
      />
      <MoneyField
        label={t('emas.buybackRate')}
        {...(kadarId && !book.has(kadarId) && { hint: t('emas.noRateToday') })}
        {...form.money('rate')}
      />
      <Row style={CUTS}>
        <Box style={NARROW}>
          <QuantityField label={t('emas.cutPercent')} {...form.text('cutPercent')} />
        </Box>
        <Box style={WIDE}>
          <MoneyField
            label={t('emas.cutAmount')}
            hint={t('emas.cutAmountHint')}
            {...form.money('cutAmount')}
          />
        </Box>
      </Row>
      <TextField
        label={t('emas.seller')}
        hint={t('common.optional')}
        autoCapitalize="words"
        {...form.text('seller')}
      />
    </>
  )
}

/**
 * Prints the figures as they come and adds nothing up, so the total is right only if the quote is.
 * The deduction arrives as a positive number and gets its minus sign here: 50000 is shown with a
 * minus in front, and 0 leaves the row out.
 */
export function QuoteCard({ quote: { weightMg, rate, gross, deduction, total } }: { quote: BuybackQuote }) {
  const t = useT()
  const weight = formatGrams(weightMg, useLocale())
  return (
    <Card>
      <KeyValueRow
        label={t('emas.gross', { weight, rate: formatRupiah(rate) })}
        value={formatRupiah(gross)}
      />
      {deduction > 0 && <KeyValueRow label={t('emas.deduction')} value={`-${formatRupiah(deduction)}`} />}
      <KeyValueRow strong label={t('emas.total')} value={formatRupiah(total)} />
    </Card>
  )
}

/**
 * Asks for the resale fee only while `SECOND` is chosen. Hiding the field does not by itself empty
 * `resaleFee`, so code that reads the draft must look at the disposition as well.
 */
export function DispositionFields({ form }: FieldsProps) {
  const t = useT()
  return (
    <>
      <Field label={t('emas.disposition')}>
        <ChipGroup
          options={[
            { value: 'SECOND', label: t('emas.dispSecond') },
            { value: 'MELT', label: t('emas.dispMelt') },
          ]}
          {...form.choice('disposition')}
        />
      </Field>
      {form.draft.disposition === 'SECOND' && (
        <MoneyField label={t('emas.secondFee')} hint={t('emas.secondFeeHint')} {...form.money('resaleFee')} />
      )}
    </>
  )
}

/**
 * The notice only informs: with cash chosen and no shift open, both chips stay usable and the form
 * is not told. A transfer shows no notice.
 */
export function PaymentFields({ form, isShiftOpen }: FieldsProps & { isShiftOpen: boolean }) {
  const t = useT()
  return (
    <>
      <Field label={t('emas.payWith')}>
        <ChipGroup
          options={[
            { value: 'CASH', label: t('emas.payCash') },
            { value: 'TRANSFER', label: t('emas.payTransfer') },
          ]}
          {...form.choice('method')}
        />
      </Field>
      {form.draft.method === 'CASH' && !isShiftOpen && <Notice tone="danger" text={t('emas.noShift')} />}
    </>
  )
}

const CUTS: Style = { gap: 12, alignItems: 'flex-end' }
/**
 * Beside `WIDE` this takes a third of what the gap leaves: in a row 312 wide, 100 for the
 * percentage and 200 for the amount.
 */
const NARROW: Style = { flex: 1 }
const WIDE: Style = { flex: 2 }
