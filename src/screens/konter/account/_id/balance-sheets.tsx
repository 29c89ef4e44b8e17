/*
 * Two form sheets that change the balance of one account: the first moves money in from the drawer
 * or from another account, the second sets the balance to a figure the user types. Both take the
 * same path: the form holds its fields as text, `check` turns a bad field into a message, `onSave`
 * writes through the account store under the user's id, and `reload` then refreshes the caller's
 * data. While the second sheet is being filled in, a chip previews how far the typed balance is
 * from the recorded one.
 */
import { useDatabase } from '../../../../core/database/database-context'
import { parseRupiah, signedRupiah } from '../../../../core/format/money'
import { useUserId } from '../../../../core/shop/app-store'
import { accountOption } from '../../../../editions/konter/accounts/account-parts'
import {
  adjustAccount,
  type KonterAccount,
  topUpAccount,
} from '../../../../editions/konter/accounts/account-store'
import { KONTER_REFUSALS } from '../../../../editions/konter/ledger/konter-error'
import { adjustmentFor } from '../../../../editions/konter/ledger/konter-rules'
import { useT } from '../../../../i18n/use-t'
import type { Style } from '../../../../theme/style'
import { ChipGroup } from '../../../../ui/controls/chips'
import { StatusChip } from '../../../../ui/feedback/status-chip'
import { Field } from '../../../../ui/fields/field'
import { MoneyField } from '../../../../ui/fields/money-field'
import { TextField } from '../../../../ui/fields/text-field'
import { Box } from '../../../../ui/layout/box'
import { FormSheet } from '../../../../ui/overlays/form-sheet'
import { AppText } from '../../../../ui/text/app-text'

/**
 * What both sheets need. `visible` and `onClose` go straight on to FormSheet through the rest
 * props, while `account` and `reload` are used by the sheets themselves.
 */
export interface AccountSheetProps {
  account: KonterAccount
  visible: boolean
  onClose: () => void
  reload: () => Promise<void>
}

/**
 * Stands for the drawer among the chips. It shares one field with the ids of the other accounts,
 * so it must never equal one of those ids.
 */
const DRAWER: string = 'drawer'

/** Fills the account from the drawer, or from one of the others. */
export function TopUpSheet({
  account,
  others,
  reload,
  ...sheet
}: AccountSheetProps & { others: readonly KonterAccount[] }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  return (
    <FormSheet
      {...sheet}
      title={t('konter.topUp')}
      subtitle={accountOption(account).label}
      start={{ source: DRAWER, amount: '', note: '' }}
      check={({ amount }) => ({ amount: !parseRupiah(amount) && t('konter.invalid') })}
      refusals={[KONTER_REFUSALS]}
      onSave={async ({ source, amount, note }) => {
        // The drawer has no account id, so it is passed on as null; otherwise the choice is itself
        // the id of the account that pays.
        const fromAccountId = source === DRAWER ? null : source
        // `check` refuses a null amount and a zero alike, as both are falsy. The `?? 0` below is
        // there for the number type.
        await topUpAccount(db, {
          fromAccountId,
          toAccountId: account.id,
          amount: parseRupiah(amount) ?? 0,
          note,
          userId,
        })
        // Runs after the write has finished, so that the refreshed balance includes it. A write
        // that throws skips this step.
        await reload()
      }}
    >
      {(form) => (
        <>
          <Field label={t('konter.topUpFrom')}>
            <ChipGroup
              options={[{ value: DRAWER, label: t('konter.fromDrawer') }, ...others.map(accountOption)]}
              {...form.choice('source')}
            />
          </Field>
          <MoneyField label={t('konter.topUpAmount')} {...form.money('amount')} />
          <TextField
            label={t('konter.note')}
            hint={t('common.optional')}
            {...form.text('note')}
            onSubmitEditing={form.submit}
          />
          <AppText variant="caption" tone="muted">
            {t(form.draft.source === DRAWER ? 'konter.topUpDrawerHint' : 'konter.topUpAccountHint')}
          </AppText>
        </>
      )}
    </FormSheet>
  )
}

/** Brings the balance to what the bank or the server shows. */
export function AdjustSheet({ account, reload, ...sheet }: AccountSheetProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  // The amount is tested as text: '0' passes, because an account can really be empty, while a
  // blank field is refused. The reason is looked at once an amount is there, and spaces alone do
  // not count as a reason.
  return (
    <FormSheet
      {...sheet}
      title={t('konter.adjust')}
      subtitle={accountOption(account).label}
      start={{ actual: '', reason: '' }}
      check={({ actual, reason }) =>
        actual ? { reason: !reason.trim() && t('konter.adjustNeeds') } : { actual: t('konter.adjustNeeds') }
      }
      refusals={[KONTER_REFUSALS]}
      onSave={async ({ actual, reason }) => {
        // Passes the balance to arrive at, not the difference. The figure in the chip is only
        // shown, never saved from here.
        await adjustAccount(db, { accountId: account.id, actualBalance: Number(actual), reason, userId })
        await reload()
      }}
    >
      {(form) => (
        <>
          <AppText tone="secondary">{t('konter.adjustBody')}</AppText>
          <MoneyField label={t('konter.actual')} {...form.money('actual')} />
          <Box style={CHIP_ROOM}>
            {form.draft.actual && (
              <Difference amount={adjustmentFor(account.balance, Number(form.draft.actual))} />
            )}
          </Box>
          <TextField
            label={t('konter.adjustReason')}
            placeholder={t('konter.adjustReasonHint')}
            {...form.text('reason')}
            onSubmitEditing={form.submit}
          />
        </>
      )}
    </FormSheet>
  )
}

/**
 * Zero has a wording of its own, so the user can tell "nothing to correct" from a field that is
 * still blank, which shows no chip.
 */
function Difference({ amount }: { amount: number }) {
  const t = useT()
  if (amount === 0) return <StatusChip tone="success" label={t('konter.adjustSame')} />
  return <StatusChip tone="warning" label={t('konter.adjustDiff', { amount: signedRupiah(amount) })} />
}

// Kept free, so that the sheet does not grow under the field that is being typed in.
const CHIP_ROOM: Style = { minHeight: 24 }
