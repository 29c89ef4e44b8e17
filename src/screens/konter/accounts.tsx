/*
 * Shows the accounts one per row, with their summed balance above and a button for adding one
 * below. The list is loaded through useFocusLoad, and the button depends on the right to edit the
 * catalogue.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useCan } from '../../core/shop/app-store'
import { AccountRow, AddAccountButton } from '../../editions/konter/accounts/account-parts'
import { listAccounts } from '../../editions/konter/accounts/account-store'
import { useT } from '../../i18n/use-t'
import { sumOf } from '../../reports/frame/row-sums'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { ListPage } from '../../ui/page/list-page'

/** Where the counter's money stands, beside the drawer. */
export function KonterAccountsScreen() {
  const t = useT()
  // No filter on `deletedAt` is applied here, so the total covers the same rows that the list
  // receives. With no rows the total card is left out and the empty text stands alone.
  const accounts = useFocusLoad(listAccounts)
  return (
    <ListPage
      load={accounts}
      maxColumns={1}
      above={(rows) =>
        rows.length > 0 && (
          <Card>
            <KeyValueRow
              strong
              label={t('konter.accounts.total')}
              value={formatRupiah(sumOf(rows, 'balance'))}
            />
          </Card>
        )
      }
      renderRow={(account) => <AccountRow account={account} showsMark />}
      empty={{ art: 'expenses', title: t('konter.noAccounts'), body: t('konter.noAccountsBody') }}
      footer={useCan('editCatalog') && <AddAccountButton />}
    />
  )
}
