/*
 * Draws the fields of a transaction that follow its amount, choosing them by the transaction's
 * type. What the user types goes into the form's draft, and the quote passed in beside it supplies
 * the figures for whatever the draft leaves open. In the draft, null means "not typed, use the
 * quote", while an empty string means the user cleared the field. The card near the end shows what
 * the quote does to drawer, account and income.
 */
import { useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { useCan } from '../../../core/shop/app-store'
import { accountOption } from '../../../editions/konter/accounts/account-parts'
import { accountsFor, isBankType, usesFeeTiers } from '../../../editions/konter/konter-types'
import type { KonterEffect } from '../../../editions/konter/ledger/konter-rules'
import { feeTyped } from '../../../editions/konter/recording/txn-draft'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { TextLink } from '../../../ui/controls/text-link'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { Box } from '../../../ui/layout/box'
import type { TxnPartProps } from './txn-part'

/** Everything but the amount: the account, what is charged, and for whom it is. */
export function TxnDetails(props: TxnPartProps) {
  const t = useT()
  const { form, setup, quote } = props
  const { type } = form.draft
  const isBank = isBankType(type)
  // For the account, the value from the quote is written after the spread of form.choice and so
  // wins over one from there. The chip marked is thus the account the quote is reckoned with.
  // Moving the spread below it could undo that.
  return (
    <Box style={COLUMN}>
      <Field label={t('konter.account')}>
        <ChipGroup
          options={accountsFor(type, setup.accounts).map(accountOption)}
          {...form.choice('accountId')}
          value={quote.input.accountId}
        />
      </Field>
      {usesFeeTiers(type) && <FeeField {...props} />}
      {!isBank && <PriceFields {...props} />}
      <TextField
        label={t(`konter.dest.${type}`)}
        inputMode={isBank ? 'text' : 'tel'}
        {...AS_TYPED}
        {...form.text('destination')}
      />
      {!isBank && (
        <TextField
          label={t('konter.product')}
          hint={t('common.optional')}
          placeholder={t('konter.productHint')}
          {...form.text('productName')}
        />
      )}
      <TextField
        label={t(type === 'TOKEN_PLN' ? 'konter.refToken' : 'konter.ref')}
        hint={t('common.optional')}
        {...AS_TYPED}
        {...form.text('refNo')}
      />
      <EffectCard effect={quote.effect} />
      <CustomerFields {...props} />
    </Box>
  )
}

/**
 * While fee is null, the field shows the tier's fee. With a tier fee of 5000 it reads 5000; if the
 * draft then holds '7000', it reads 7000, the hint turns to the manual one, and a link offers 5000
 * again by setting null. Without a tier the field starts blank and there is no link, as there is
 * nothing to go back to.
 */
function FeeField({ form, quote: { tierFee } }: TxnPartProps) {
  const t = useT()
  const { fee } = form.draft
  const automaticHint = tierFee === null ? 'konter.feeNoTier' : 'konter.feeFromTier'
  return (
    <Box>
      <MoneyField
        label={t('konter.fee')}
        hint={t(fee === null ? automaticHint : 'konter.feeManual')}
        value={fee ?? String(tierFee ?? '')}
        onChangeValue={(typed) => form.set(feeTyped(typed))}
      />
      {fee !== null && tierFee !== null && (
        <TextLink
          label={t('konter.feeReset', { amount: formatRupiah(tierFee) })}
          onPress={() => form.set({ fee: null })}
        />
      )}
    </Box>
  )
}

/**
 * Price and cost fall back to the quote's figures while the draft holds null. A quoted 0 is shown
 * as a blank field, because 0 || '' gives ''. The fallback uses ?? so that a field the user has
 * emptied stays empty and is not filled again under their fingers. The hint for an automatic price
 * goes as soon as something is typed.
 */
function PriceFields({ form, quote: { input } }: TxnPartProps) {
  const t = useT()
  const { price, cost } = form.draft
  return (
    <>
      <MoneyField
        label={t('konter.price')}
        {...(price === null && { hint: t('konter.priceAuto') })}
        value={price ?? String(input.price || '')}
        onChangeValue={(typed) => form.set({ price: typed })}
        error={form.errors.price || null}
      />
      <MoneyField
        label={t('konter.cost')}
        hint={t('konter.costHint')}
        value={cost ?? String(input.cost || '')}
        onChangeValue={(typed) => form.set({ cost: typed })}
        error={form.errors.cost || null}
      />
    </>
  )
}

/**
 * The direction is told by the label and the size by the amount: a cash change of -50000 reads as
 * cash out of 50000, with no minus sign. Zero counts as coming in. The income keeps its sign,
 * turns to the danger tone below zero, and is shown only to those who may view costs.
 */
function EffectCard({ effect: { cash, saldo, profit } }: { effect: KonterEffect }) {
  const t = useT()
  const size = (change: number) => ({ amount: formatRupiah(Math.abs(change)) })
  return (
    <Card>
      <KeyValueRow
        label={t('konter.drawer')}
        value={t(cash >= 0 ? 'konter.cashIn' : 'konter.cashOut', size(cash))}
      />
      <KeyValueRow
        label={t('konter.saldoAccount')}
        value={t(saldo >= 0 ? 'konter.saldoIn' : 'konter.saldoOut', size(saldo))}
      />
      {useCan('viewCost') && (
        <KeyValueRow
          strong
          label={t('konter.income')}
          value={formatRupiah(profit)}
          tone={profit < 0 ? 'danger' : undefined}
        />
      )}
    </Card>
  )
}

/**
 * These seldom needed fields stay behind a button until asked for. Only the open state is local;
 * the values live in the draft. For bank types the cost is asked here, since the price fields that
 * hold it for the other types are not drawn for them.
 */
function CustomerFields({ form }: TxnPartProps) {
  const t = useT()
  const [isOpen, setOpen] = useState(false)
  if (!isOpen) return <Button label={t('konter.more')} variant="ghost" onPress={() => setOpen(true)} />
  const hint = t('common.optional')
  return (
    <>
      {isBankType(form.draft.type) && (
        <MoneyField
          label={t('konter.bankCost')}
          hint={t('konter.bankCostHint')}
          value={form.draft.cost ?? ''}
          onChangeValue={(cost) => form.set({ cost })}
        />
      )}
      <TextField
        label={t('konter.customerName')}
        hint={hint}
        autoComplete="off"
        {...form.text('customerName')}
      />
      <TextField
        label={t('konter.customerPhone')}
        hint={hint}
        inputMode="tel"
        autoComplete="off"
        {...form.text('customerPhone')}
      />
      <TextField label={t('konter.note')} hint={hint} multiline {...form.text('note')} />
    </>
  )
}

/**
 * For numbers and codes that must stay as entered, without the browser completing or correcting
 * them. The const assertion keeps 'off' a literal type, which a plain object would widen to
 * string.
 */
const AS_TYPED = { autoComplete: 'off', autoCorrect: 'off', spellCheck: false } as const
const COLUMN: Style = { gap: 16 }
