/*
 * Lists the shop's bank accounts and lets them be added, changed and deleted on the same screen.
 * The list comes from useFocusLoad and is loaded again after each write, while the form below it
 * is replaced whenever another account is opened or a change ends. Deleting goes through a dialog:
 * a press on the bin only records which account is asked about, and remove does the work once it
 * is confirmed.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useT } from '../../../i18n/use-t'
import {
  type BankAccount,
  deleteBankAccount,
  groupAccountNo,
  listBankAccounts,
} from '../../../sales/payment/bank-account-store'
import { Divider } from '../../../ui/cards/divider'
import { IconButton } from '../../../ui/controls/icon-button'
import { Loaded } from '../../../ui/feedback/loaded'
import { useLeaveForm } from '../../../ui/fields/use-unsaved'
import { Row } from '../../../ui/layout/box'
import { RecordRow } from '../../../ui/lists/record-row'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { AppText } from '../../../ui/text/app-text'
import { AccountForm } from './account-form'

/** The shop's accounts, with the form that adds or changes one below them. */
export function BankAccounts() {
  const t = useT()
  const db = useDatabase()
  const load = useFocusLoad(listBankAccounts)
  // Each round has a form of its own, which starts clean.
  const [{ edited, round }, setForm] = useState<{ edited: BankAccount | null; round: number }>({
    edited: null,
    round: 0,
  })
  // The account whose deletion is being asked about. Null closes the dialog.
  const [asked, setAsked] = useState<BankAccount | null>(null)
  const leaveForm = useLeaveForm()
  // The round goes up on each call, and as it is the form's key, React mounts a new form even for
  // the same account. Opening an account takes round 0 to 1, and saving it goes on to 2 with an
  // empty form. Without the count, adding two accounts in a row would keep the first one's form
  // mounted.
  const openForm = (account: BankAccount | null) =>
    setForm((last) => ({ edited: account, round: last.round + 1 }))

  async function remove() {
    if (!asked) return
    await deleteBankAccount(db, asked.id)
    // The form may be open on the account that has just gone. It is emptied, as saving it would
    // otherwise aim at a deleted record.
    if (edited?.id === asked.id) openForm(null)
    await load.reload()
    // Comes last, so the dialog stays up until the list has been read again. If the deletion or
    // the reload throws, this is not reached and the account remains asked about.
    setAsked(null)
  }

  // Edit goes through leaveForm because it replaces the form and whatever was typed there; the bin
  // leaves the form alone. The dialog stays mounted with no account asked about, hence the empty
  // fallbacks in its message.
  return (
    <>
      <Loaded load={load} skeleton={[56]}>
        {(accounts) =>
          accounts.length === 0 ? (
            <AppText tone="secondary">{t('paysetup.bankEmpty')}</AppText>
          ) : (
            accounts.map((account) => (
              <RecordRow
                key={account.id}
                plain
                title={`${account.bankName} ${groupAccountNo(account.accountNo)}`}
                subtitle={account.accountName}
                trailing={
                  <Row>
                    <IconButton
                      icon="create-outline"
                      label={t('common.edit')}
                      onPress={() => leaveForm(() => openForm(account))}
                    />
                    <IconButton
                      icon="trash-outline"
                      label={t('common.delete')}
                      onPress={() => setAsked(account)}
                    />
                  </Row>
                }
              />
            ))
          )
        }
      </Loaded>
      <Divider />
      <AccountForm key={round} account={edited} onWritten={load.reload} onDone={() => openForm(null)} />
      <ConfirmDialog
        visible={asked !== null}
        title={t('common.delete')}
        message={t('paysetup.deleteConfirm', {
          bank: asked?.bankName ?? '',
          number: groupAccountNo(asked?.accountNo ?? ''),
        })}
        confirmLabel={t('common.delete')}
        destructive
        onConfirm={remove}
        onCancel={() => setAsked(null)}
      />
    </>
  )
}
