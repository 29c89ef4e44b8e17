/*
 * Records a counter transaction from a form that needs accounts, fee tiers and price items to work
 * out its figures. These are loaded first, and without a usable account a notice takes the form's
 * place. From then on `quoteTxn` is the one source for the error messages, the label of the save
 * button, the figures passed to the parts of the form and the input that is stored. After saving,
 * the screen gives way to the new transaction.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { NoAccounts } from '../../editions/konter/accounts/account-parts'
import { listAccounts } from '../../editions/konter/accounts/account-store'
import { typeOptions } from '../../editions/konter/konter-looks'
import { isKonterType, KONTER_TYPES } from '../../editions/konter/konter-types'
import { createKonterTxn } from '../../editions/konter/ledger/txn-store'
import {
  type CounterSetup,
  emptyTxnDraft,
  quoteTxn,
  typeChosen,
} from '../../editions/konter/recording/txn-draft'
import { listFeeTiers, listPriceItems } from '../../editions/konter/tariffs/tariff-store'
import { useT } from '../../i18n/use-t'
import { ChipGroup } from '../../ui/controls/chips'
import { Grid } from '../../ui/layout/grid'
import { useLayout } from '../../ui/layout/use-layout'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { AmountEntry } from './_new/amount-entry'
import { TxnDetails } from './_new/txn-details'

/** Records one transaction of the counter, and goes on to its slip. */
export function KonterNewScreen() {
  const setup = useFocusLoad(loadSetup)
  // The form is mounted only once the setup is there, so `quoteTxn` never has to deal with missing
  // tiers or accounts that are still loading.
  return (
    <LoadedPage load={setup} skeleton={[44, 128, 248]}>
      {(loaded) =>
        loaded.accounts.length > 0 ? (
          <TxnForm setup={loaded} />
        ) : (
          <Screen edges={['bottom']}>
            <NoAccounts />
          </Screen>
        )
      }
    </LoadedPage>
  )
}

/**
 * Gathers what a quote depends on. The three lists are read together, and one failure fails the
 * setup as a whole.
 */
async function loadSetup(db: Statements): Promise<CounterSetup> {
  const [accounts, tiers, priceItems] = await Promise.all([
    listAccounts(db),
    listFeeTiers(db),
    listPriceItems(db),
  ])
  // Deleted accounts are dropped here, so they can be neither chosen nor quoted. If only deleted
  // ones are left, the list is empty and the notice is shown.
  return { accounts: accounts.filter(({ deletedAt }) => deletedAt === null), tiers, priceItems }
}

function TxnForm({ setup }: { setup: CounterSetup }) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const userId = useUserId()
  const { wide } = useLayout()
  // A route can carry any text as its type, so it is tested before use; an unknown or absent one
  // starts the form with TARIK_TUNAI.
  const { type } = useRouteParams('konter/new')
  return (
    <FormPage
      start={emptyTxnDraft(isKonterType(type) ? type : 'TARIK_TUNAI')}
      check={(draft) => {
        // A quote names at most one problem, so one field at a time gets a message.
        const { problem } = quoteTxn(draft, setup)
        return {
          amount: problem === 'amount' && t('konter.amountRequired'),
          price: problem === 'price' && t('konter.priceRequired'),
          cost: problem === 'cost' && t('konter.costRequired'),
        }
      }}
      saveLabel={(draft) => {
        // The button names the sum that changes hands: what the customer receives for TARIK_TUNAI,
        // and what the customer pays for the other types.
        const { customerGets, customerPays } = quoteTxn(draft, setup).effect
        return draft.type === 'TARIK_TUNAI'
          ? t('konter.saveGive', { amount: formatRupiah(customerGets) })
          : t('konter.saveTake', { amount: formatRupiah(customerPays) })
      }}
      onSave={async (draft) => {
        // Quotes the draft once more at the moment of saving, so what is stored follows from the
        // same draft and setup as the figures on screen.
        const id = await createKonterTxn(db, quoteTxn(draft, setup).input, userId)
        // Replaces the form instead of stacking on top of it, so going back does not return to a
        // draft that is already recorded.
        navigate.replace('konter/[id]', { id, fresh: '1' })
      }}
    >
      {(form) => {
        // Worked out once per render and shared, so that both halves of the form show figures from
        // the same quote.
        const parts = { form, setup, quote: quoteTxn(form.draft, setup) }
        return (
          <>
            <ChipGroup
              scroll={!wide}
              bleed={16}
              label={t('konter.typeLabel')}
              options={typeOptions(t, KONTER_TYPES)}
              value={form.draft.type}
              onChange={(chosen) => {
                form.begin(typeChosen(chosen))
                // Errors raised for the previous type may not apply to the chosen one, so they are
                // hidden along with the change.
                form.hideErrors()
              }}
            />
            <Grid max={2} gap={16}>
              <AmountEntry {...parts} />
              <TxnDetails {...parts} />
            </Grid>
          </>
        )
      }}
    </FormPage>
  )
}
