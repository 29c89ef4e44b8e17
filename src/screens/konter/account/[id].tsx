/*
 * Shows one account with its balance and movements, or the form for a new one when the route gives
 * no id. The account, the other accounts and the movements come from a single load, and all the
 * sheets share its reload, so a saved change refreshes them together. One mode state decides which
 * sheet is open. Topping up is open to everyone who reaches the page, while adjusting, editing and
 * deleting need the right to edit the catalogue.
 */
import { useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate, useRecordId } from '../../../core/routes/navigate'
import { useCan } from '../../../core/shop/app-store'
import { deleteAccount, listAccounts } from '../../../editions/konter/accounts/account-store'
import { KONTER_REFUSALS } from '../../../editions/konter/ledger/konter-error'
import { isLowBalance } from '../../../editions/konter/ledger/konter-rules'
import { listAccountMovements } from '../../../editions/konter/ledger/movement-store'
import { useT } from '../../../i18n/use-t'
import { HeroCard } from '../../../ui/cards/hero-card'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { Notice } from '../../../ui/feedback/notice'
import { DeleteButton } from '../../../ui/overlays/delete-button'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { usePageHeader } from '../../../ui/page/use-page-header'
import { EditAccountSheet, NewAccountPage } from './_id/account-form'
import { AdjustSheet, TopUpSheet } from './_id/balance-sheets'
import { MovementList } from './_id/movement-list'

/** One account with its balance and what moved it, or the form of a new one. */
export function KonterAccountScreen() {
  const id = useRecordId()
  // The choice is made between two components and not inside one, so each keeps its own hooks and
  // the new account's form never starts a load.
  return id === null ? <NewAccountPage /> : <AccountPage id={id} />
}

function AccountPage({ id }: { id: string }) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  // Read here and not in the function given to LoadedPage below, which is no component of its own
  // and so no place for a hook.
  const mayEdit = useCan('editCatalog')
  const load = useFocusLoad(loadAccount, id)
  // A single value and not three flags, so two sheets can never be open at once; null means none
  // is.
  const [mode, setMode] = useState<'EDIT' | 'TOPUP' | 'ADJUST' | null>(null)
  // The title is undefined until the account has loaded, and follows a new name after a reload.
  usePageHeader({ title: load.data?.account.name })
  return (
    <LoadedPage load={load} skeleton={[128]} notFound={t('konter.notFound')}>
      {({ account, others, movements }) => {
        // What the three sheets have in common. Closing any of them sets the mode back to null.
        const sheet = { account, onClose: () => setMode(null), reload: load.reload }
        return (
          <Screen scroll edges={['bottom']}>
            <HeroCard
              label={t(`konter.kind.${account.kind}`)}
              value={formatRupiah(account.balance)}
              caption={t('konter.openingWas', { amount: formatRupiah(account.openingBalance) })}
            />
            {isLowBalance(account.balance, account.lowBalance) && (
              <Notice
                tone="warning"
                icon="warning"
                text={t('konter.lowWarn', { amount: formatRupiah(account.lowBalance) })}
              />
            )}
            <ButtonRow>
              <Button label={t('konter.topUp')} onPress={() => setMode('TOPUP')} />
              {mayEdit && (
                <Button label={t('konter.adjust')} variant="secondary" onPress={() => setMode('ADJUST')} />
              )}
            </ButtonRow>
            <TopUpSheet {...sheet} visible={mode === 'TOPUP'} others={others} />
            <MovementList movements={movements} />
            {mayEdit && (
              <>
                <Button label={t('konter.editAccount')} variant="ghost" onPress={() => setMode('EDIT')} />
                <DeleteButton
                  label={t('konter.deleteAccount')}
                  message={t('konter.deleteBody')}
                  refusals={[KONTER_REFUSALS]}
                  onDelete={() => deleteAccount(db, id)}
                  onDeleted={navigate.back}
                />
                <AdjustSheet {...sheet} visible={mode === 'ADJUST'} />
                <EditAccountSheet {...sheet} visible={mode === 'EDIT'} />
              </>
            )}
          </Screen>
        )
      }}
    </LoadedPage>
  )
}

/**
 * The account is looked up in the full list because the top-up sheet needs the others as well: of
 * A, B and C with the id of B, others holds A and C. Comparing by identity is enough there, since
 * account comes out of that same array. An unknown id gives null, whatever the movements were.
 */
async function loadAccount(db: Statements, id: string) {
  // Neither read needs the other's result, so they are started together; if one fails, the whole
  // load fails.
  const [accounts, movements] = await Promise.all([listAccounts(db), listAccountMovements(db, id)])
  const account = accounts.find((each) => each.id === id)
  return account ? { account, others: accounts.filter((each) => each !== account), movements } : null
}
