/*
 * Shows the counter's accounts as list rows and as chip options, and offers to add one where there
 * are none yet. Rows and the add button push the same route: a row passes the id of its account,
 * the button the word `new` in its place.
 */
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useCan } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import type { ChipOption } from '../../../ui/controls/chips'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { ACCOUNT_KIND_ICON } from '../konter-looks'
import { isLowBalance } from '../ledger/konter-rules'
import type { KonterAccount } from './account-store'

/** An account with its balance; it leads to its page. */
export function AccountRow({ account, showsMark = false }: { account: KonterAccount; showsMark?: boolean }) {
  const t = useT()
  const navigate = useNavigate()
  const { id, name, kind, balance, lowBalance } = account
  // Drives both the chip and the outline. The danger tone of the amount depends on the sign alone,
  // so a balance below 0 shows it whatever the limit is.
  const isLow = isLowBalance(balance, lowBalance)
  // The caption with the limit needs showsMark and a limit above 0, so an account without a limit
  // never shows one.
  return (
    <RecordRow
      icon={ACCOUNT_KIND_ICON[kind]}
      iconTone="neutral"
      title={name}
      subtitle={t(`konter.kind.${kind}`)}
      captions={[showsMark && lowBalance > 0 && t('konter.lowAt', { amount: formatRupiah(lowBalance) })]}
      amount={formatRupiah(balance)}
      amountTone={balance < 0 ? 'danger' : undefined}
      underAmount={isLow && <StatusChip tone="warning" label={t('konter.low')} />}
      outline={isLow && 'warning'}
      onPress={() => navigate.push('konter/account/[id]', { id })}
    />
  )
}

/** Nothing can be recorded before there is an account. */
export function NoAccounts({ compact = false }: { compact?: boolean }) {
  const t = useT()
  // useCan is a hook and runs on each render here; it must not move behind a condition. Without
  // that permission the empty state has no button.
  return (
    <EmptyState
      art="expenses"
      title={t('konter.noAccounts')}
      body={t('konter.noAccountsBody')}
      action={useCan('editCatalog') && <AddAccountButton />}
      compact={compact}
    />
  )
}

export function AddAccountButton() {
  const t = useT()
  const navigate = useNavigate()
  return (
    <Button
      label={t('konter.addAccount')}
      icon="add"
      onPress={() => navigate.push('konter/account/[id]', { id: 'new' })}
    />
  )
}

export function accountOption({ id, name, balance }: KonterAccount): ChipOption {
  // The id is the value, so accounts with the same name remain separate choices; the balance in
  // the label helps to tell them apart.
  return { value: id, label: `${name} · ${formatRupiah(balance)}` }
}
