/*
 * A form that adds a bank account, or changes the one it is given. useForm holds the draft, check
 * returns a text for each field that is wrong, and onSave writes to the database and then waits
 * for the parent's onWritten. Whether an account was passed in decides the start values, the store
 * call and the labels.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useT } from '../../../i18n/use-t'
import {
  type BankAccount,
  type BankAccountForm,
  COMMON_BANKS,
  createBankAccount,
  isValidAccountNo,
  updateBankAccount,
} from '../../../sales/payment/bank-account-store'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { TextField } from '../../../ui/fields/text-field'
import { useForm } from '../../../ui/fields/use-form'

interface AccountFormProps {
  /** Null to add one. */
  account: BankAccount | null
  /**
   * Awaited as part of the save, so the save is not finished until this promise settles.
   */
  onWritten: () => Promise<unknown>
  /** After saving, and when a change is called off. */
  onDone: () => void
}

export function AccountForm({ account, onWritten, onDone }: AccountFormProps) {
  const t = useT()
  const db = useDatabase()
  // Gives the text for an empty field, or false when something is there. Blanks alone count as
  // empty.
  const missing = (text: string) => !text.trim() && t('field.required')
  const { form, save } = useForm<BankAccountForm>(
    {
      start: account ?? { bankName: '', accountNo: '', accountName: '' },
      // An empty number gets the text for a required field, and the format is looked at just when
      // there is something to judge. A field that is in order gives false.
      check: ({ bankName, accountNo, accountName }) => ({
        bankName: missing(bankName),
        accountNo: missing(accountNo) || (!isValidAccountNo(accountNo) && t('paysetup.accountNoInvalid')),
        accountName: missing(accountName),
      }),
      async onSave(draft) {
        await (account ? updateBankAccount(db, account.id, draft) : createBankAccount(db, draft))
        // Runs after the write has succeeded, so a reload sees the new data. If the write throws,
        // this is not reached.
        await onWritten()
      },
    },
    onDone,
  )

  // The chips and the text field edit the same bankName: a chip fills in the field, and a typed
  // name that equals a listed one marks its chip, even with blanks around it. The focus goes to
  // the first field just when an account is being changed. Cancel is disabled during a save.
  return (
    <>
      <SectionTitle title={t(account ? 'paysetup.editAccount' : 'paysetup.addAccount')} />
      <TextField
        label={t('paysetup.bankName')}
        placeholder={t('paysetup.bankNamePlaceholder')}
        autoCapitalize="characters"
        autoFocus={account !== null}
        {...form.text('bankName')}
      />
      <ChipGroup
        scroll
        bleed={16}
        options={BANKS}
        value={form.draft.bankName.trim()}
        onChange={(bankName) => form.set({ bankName })}
      />
      <TextField label={t('paysetup.accountNo')} inputMode="tel" {...form.text('accountNo')} />
      <TextField
        label={t('paysetup.accountName')}
        autoCapitalize="words"
        enterKeyHint="done"
        onSubmitEditing={form.submit}
        {...form.text('accountName')}
      />
      <Button label={t(account ? 'common.save' : 'common.add')} action={save} />
      {account && <Button label={t('common.cancel')} variant="ghost" disabled={save.busy} onPress={onDone} />}
    </>
  )
}

const BANKS = COMMON_BANKS.map((name) => ({ value: name, label: name }))
