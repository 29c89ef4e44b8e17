/*
 * Holds the form of an account, as a page for a new one and as a sheet for one that exists. Both
 * use the same inputs, the same rules and the same step from draft to stored fields, so a change
 * to any of these reaches both. They differ in where they start and what follows the save: the
 * page moves on to the new account, the sheet reloads the one behind it.
 */
import { useDatabase } from '../../../../core/database/database-context'
import { parseRupiah } from '../../../../core/format/money'
import { useNavigate } from '../../../../core/routes/navigate'
import { type AccountFields, saveAccount } from '../../../../editions/konter/accounts/account-store'
import { ACCOUNT_KINDS, type AccountKind } from '../../../../editions/konter/konter-types'
import { KONTER_REFUSALS } from '../../../../editions/konter/ledger/konter-error'
import type { Translator } from '../../../../i18n/translate'
import { useT } from '../../../../i18n/use-t'
import { ChipGroup } from '../../../../ui/controls/chips'
import { Field } from '../../../../ui/fields/field'
import { MoneyField } from '../../../../ui/fields/money-field'
import { TextField } from '../../../../ui/fields/text-field'
import type { Form } from '../../../../ui/fields/use-form'
import { FormSheet } from '../../../../ui/overlays/form-sheet'
import { FormPage } from '../../../../ui/page/form-page'
import { usePageHeader } from '../../../../ui/page/use-page-header'
import type { AccountSheetProps } from './balance-sheets'

/**
 * Amounts stay text while they are typed, so that a blank field can be told from a zero; fieldsOf
 * makes numbers of them on saving.
 */
interface AccountDraft {
  name: string
  kind: AccountKind
  opening: string
  low: string
}

const EMPTY: AccountDraft = { name: '', kind: 'BANK', opening: '', low: '' }

/**
 * The save gives back the new id, and the account's page then replaces this one, so going back
 * does not lead to the filled form again. A failed save never gets as far as navigating.
 */
export function NewAccountPage() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  usePageHeader({ title: t('konter.addAccount') })
  return (
    <FormPage
      {...rulesOf(t)}
      start={EMPTY}
      onSave={async (draft) =>
        navigate.replace('konter/account/[id]', { id: await saveAccount(db, null, fieldsOf(draft)) })
      }
    >
      {(form) => <AccountInputs form={form} isNew />}
    </FormPage>
  )
}

/**
 * A low balance of 0 is shown as a blank field, and a blank field is read back as 0, so opening
 * and saving leaves it unchanged; 50000 likewise goes to '50000' and back.
 */
export function EditAccountSheet({
  account: { id, name, kind, lowBalance },
  reload,
  ...sheet
}: AccountSheetProps) {
  const t = useT()
  const db = useDatabase()
  return (
    <FormSheet
      {...sheet}
      {...rulesOf(t)}
      title={t('konter.editAccount')}
      start={{ ...EMPTY, name, kind, low: String(lowBalance || '') }}
      onSave={(draft) => saveAccount(db, id, fieldsOf(draft)).then(reload)}
    >
      {(form) => <AccountInputs form={form} />}
    </FormSheet>
  )
}

/**
 * The opening balance is asked for only on a new account. The low balance comes last in both
 * forms, which is why submitting from its keyboard sends the form.
 */
function AccountInputs({ form, isNew = false }: { form: Form<AccountDraft>; isNew?: boolean }) {
  const t = useT()
  return (
    <>
      <TextField
        label={t('konter.accountName')}
        placeholder={t('konter.accountNameHint')}
        {...form.text('name')}
      />
      <Field label={t('konter.kindLabel')}>
        <ChipGroup
          options={ACCOUNT_KINDS.map((value) => ({ value, label: t(`konter.kind.${value}`) }))}
          {...form.choice('kind')}
        />
      </Field>
      {isNew && (
        <MoneyField label={t('konter.opening')} hint={t('konter.openingHint')} {...form.money('opening')} />
      )}
      <MoneyField
        label={t('konter.lowAtLabel')}
        hint={t('konter.lowAtHint')}
        {...form.money('low')}
        onSubmitEditing={form.submit}
      />
    </>
  )
}

/**
 * Needs the translator, so it is a function called in each form and not a constant. A name of
 * spaces alone is refused; for a good one the check gives false, meaning no error.
 */
const rulesOf = (t: Translator) => ({
  check: ({ name }: AccountDraft) => ({ name: !name.trim() && t('field.required') }),
  refusals: [KONTER_REFUSALS],
})

/**
 * Both balances fall back to 0 when their text does not parse to a number, a blank field included.
 */
function fieldsOf({ name, kind, opening, low }: AccountDraft): AccountFields {
  return { name, kind, openingBalance: parseRupiah(opening) ?? 0, lowBalance: parseRupiah(low) ?? 0 }
}
