/*
 * Holds the two forms that unfold on the bill page, one to add a line and one to record a payment.
 * Both hand their start values, checks and save call to ActionPanel, which gives them a `form` to
 * bind the fields to. Drafts stay text while the user types; quantityOf and amountOf turn them
 * into numbers for the checks and again on save, so both work with the same reading.
 */
import { parseQty } from '../../../../catalog/products/quantities'
import { useDatabase } from '../../../../core/database/database-context'
import { formatRupiah, parseRupiah } from '../../../../core/format/money'
import { useUserId } from '../../../../core/shop/app-store'
import { MONEY_METHODS } from '../../../../core/shop/payment-methods'
import { ActionPanel, type PanelOwner } from '../../../../editions/kos/action-panel'
import { payBill } from '../../../../editions/kos/bills/bill-payment-store'
import { addBillLine } from '../../../../editions/kos/bills/bill-store'
import type { BillMethod } from '../../../../editions/kos/bills/bill-types'
import { useT } from '../../../../i18n/use-t'
import { MethodChips } from '../../../../sales/payment/method-chips'
import { ChipGroup } from '../../../../ui/controls/chips'
import { FieldPair } from '../../../../ui/fields/field-pair'
import { MoneyField } from '../../../../ui/fields/money-field'
import { QuantityField } from '../../../../ui/fields/quantity-field'
import { TextField } from '../../../../ui/fields/text-field'
import { AppText } from '../../../../ui/text/app-text'

/**
 * These are the endings of the `kos.charge.` translation keys. A chip writes its translated label
 * into `name`, the same draft field the text box below edits, so a chosen label can still be
 * altered and is saved as plain text in the language of that moment.
 */
const QUICK_CHARGES = ['electricity', 'water', 'washing', 'parking', 'wifi'] as const

/** Adds a charge, such as electricity by the meter, or a discount. */
export function LinePanel({
  kind,
  billId,
  ...owner
}: PanelOwner & { kind: 'CHARGE' | 'DISCOUNT'; billId: string }) {
  const t = useT()
  const db = useDatabase()
  // A discount shows neither quantity nor unit, so these keep their start values '1' and ''. The
  // amount typed is therefore the whole discount, and it is entered as a positive number; `kind`
  // is what tells it from a charge.
  const isCharge = kind === 'CHARGE'
  return (
    <ActionPanel
      {...owner}
      start={{ name: '', qty: '1', unit: '', price: '' }}
      saveLabel={t('kos.bill.addLine')}
      isReady={({ name, qty, price }) => name.trim() !== '' && price !== '' && quantityOf(qty) > 0}
      onSave={({ name, qty, unit, price }) =>
        addBillLine(db, billId, { kind, name, qty: quantityOf(qty), unit, price: parseRupiah(price) ?? 0 })
      }
    >
      {(form) => (
        <>
          {isCharge && (
            <ChipGroup
              options={QUICK_CHARGES.map((charge) => t(`kos.charge.${charge}`)).map((label) => ({
                value: label,
                label,
              }))}
              {...form.choice('name')}
            />
          )}
          <TextField
            label={t(isCharge ? 'kos.bill.chargeName' : 'kos.bill.discountName')}
            {...form.text('name')}
          />
          {isCharge && (
            <FieldPair long>
              <QuantityField
                label={t('kos.bill.qty')}
                hint={t('kos.bill.qtyHint')}
                {...form.text('qty')}
                error={quantityOf(form.draft.qty) <= 0 && t('kos.invalid')}
              />
              <TextField label={t('kos.bill.unit')} hint={t('common.optional')} {...form.text('unit')} />
            </FieldPair>
          )}
          <MoneyField
            label={t(isCharge ? 'kos.bill.price' : 'kos.bill.discountAmount')}
            {...form.money('price')}
          />
        </>
      )}
    </ActionPanel>
  )
}

interface PayPanelProps extends PanelOwner {
  billId: string
  /**
   * The most that can be taken, and also the amount the form starts with, so confirming at once
   * pays the rest of the bill. The page shows this panel only while it is above zero.
   */
  payable: number
  /** The page keeps it from one opening to the next. */
  method: BillMethod
  onMethodChange: (method: BillMethod) => void
}

/** Takes all that is left of a bill, or a part of it. */
export function PayPanel({ billId, payable, method, onMethodChange, ...owner }: PayPanelProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  // Shared by the hint and the "too much" message, so both quote the same limit.
  const left = { amount: formatRupiah(payable) }
  return (
    <ActionPanel
      {...owner}
      start={{ amount: String(payable) }}
      saveLabel={t('kos.bill.payConfirm')}
      check={({ amount }) => ({
        amount:
          amountOf(amount) > payable
            ? t('kos.bill.amountTooMuch', left)
            : amountOf(amount) === 0 && t('kos.bill.amountZero'),
      })}
      onSave={({ amount }) => payBill(db, { billId, amount: amountOf(amount), method, userId })}
    >
      {(form) => {
        // With 500,000 payable and 200,000 typed, 300,000 is left and the note about a part
        // payment appears. An empty field counts as 0, so the rest equals `payable` and no note is
        // shown; typing 600,000 gives -100,000, which the first condition keeps out and the check
        // reports as too much.
        const rest = payable - amountOf(form.draft.amount)
        return (
          <>
            <MoneyField
              label={t('kos.bill.payAmount')}
              hint={t('kos.bill.payHint', left)}
              {...form.money('amount')}
            />
            <MethodChips methods={MONEY_METHODS} value={method} onChange={onMethodChange} />
            {rest > 0 && rest < payable && (
              <AppText variant="caption" tone="secondary">
                {t('kos.bill.partialNote', { amount: formatRupiah(rest) })}
              </AppText>
            )}
          </>
        )
      }}
    </ActionPanel>
  )
}

/**
 * Text that can't be read as a quantity becomes 0, which isReady rejects and the field marks as
 * invalid. One fallback thus covers both unreadable and zero input.
 */
const quantityOf = (text: string) => parseQty(text) ?? 0
/**
 * An unreadable or empty amount becomes 0 and so gets the "zero" message, without a separate case
 * for null.
 */
const amountOf = (text: string) => parseRupiah(text) ?? 0
