/*
 * Draws the counter's day from a single load: accounts, totals and recent transactions are read
 * together and handed down as props. The sections below keep no state and do no reading of their
 * own; they draw rows and navigate. Two permissions shape the page, one choosing the headline
 * figure and the other showing the setup rows.
 */
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { rangeFor } from '../../core/format/dates'
import { formatRupiah, signedRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useCan } from '../../core/shop/app-store'
import { AccountRow, NoAccounts } from '../../editions/konter/accounts/account-parts'
import { type KonterAccount, listAccounts } from '../../editions/konter/accounts/account-store'
import { isLowBalance } from '../../editions/konter/ledger/konter-rules'
import { KonterTxnRow } from '../../editions/konter/ledger/konter-txn-row'
import { type KonterTxn, konterDay, listKonterTxns } from '../../editions/konter/ledger/txn-store'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { SectionTitle } from '../../ui/cards/section-title'
import { TextLink } from '../../ui/controls/text-link'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Loaded } from '../../ui/feedback/loaded'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { FadeIn } from '../../ui/motion/entrances'
import { TabHeader } from '../../ui/page/headers'
import { Screen } from '../../ui/page/screen'
import { TypeTiles } from './_konter/type-tiles'

/**
 * Limits the transaction list only. The totals are read separately by konterDay, so the headline
 * figures are not added up from the listed rows, and a busy day can count more than the list
 * shows.
 */
const LISTED = 50

/** The counter's home: today's figures, a tile for each kind of work, and the balances. */
export function KonterScreen() {
  const t = useT()
  // Without this right the headline is the number of transactions instead of the profit. Label and
  // value are switched by the same flag and must stay in step.
  const seesIncome = useCan('viewReports')
  const maySetUp = useCan('editCatalog')
  const today = useFocusLoad(loadToday)
  return (
    <Screen scroll edges={['top']} header={<TabHeader title={t('konter.title')} />}>
      <Loaded load={today} skeleton={[112, 180]}>
        {({ accounts, totals: { count, profit, cash }, txns }) => (
          <>
            <FadeIn>
              <HeroCard
                label={t(seesIncome ? 'konter.todayIncome' : 'konter.todayCount')}
                value={seesIncome ? formatRupiah(profit) : String(count)}
                caption={t('konter.todaySub', { count, cash: signedRupiah(cash) })}
              />
            </FadeIn>
            <SectionTitle title={t('konter.newTitle')} />
            <TypeTiles />
            <Balances accounts={accounts} />
            <TodaysTxns txns={txns} />
            {maySetUp && <Setup />}
          </>
        )}
      </Loaded>
    </Screen>
  )
}

/**
 * The day's range is worked out once and given to both reads, so the totals and the list cover the
 * same day even when the load runs around midnight.
 */
async function loadToday(db: Statements) {
  const { from, to } = rangeFor('today', new Date())
  // The reads do not depend on one another, so they are started together. If one rejects, the
  // whole load fails, and no half-filled day is shown.
  const [accounts, totals, txns] = await Promise.all([
    listAccounts(db),
    konterDay(db, from, to),
    listKonterTxns(db, from, to, LISTED),
  ])
  return { accounts, totals, txns }
}

function Balances({ accounts }: { accounts: readonly KonterAccount[] }) {
  const t = useT()
  const navigate = useNavigate()
  // Each account is measured against its own lowBalance, so the same balance can be low for one
  // account and fine for another. At 0 the warning chip is left out.
  const count = accounts.filter(({ balance, lowBalance }) => isLowBalance(balance, lowBalance)).length
  return (
    <Box as="section" style={SECTION}>
      <SectionTitle
        title={t('konter.saldoTitle')}
        trailing={
          <>
            {count > 0 && (
              <StatusChip
                tone="warning"
                icon="warning"
                label={t('konter.lowCount', { count })}
                style={IN_LINE}
              />
            )}
            <TextLink label={t('konter.manage')} onPress={() => navigate.push('konter/accounts')} />
          </>
        }
      />
      {accounts.length === 0 && <NoAccounts compact />}
      {accounts.map((account) => (
        <AccountRow key={account.id} account={account} />
      ))}
    </Box>
  )
}

/**
 * Gets at most the LISTED rows of today; older or further ones are reached through the history
 * link. An empty day shows a compact empty state in place of rows.
 */
function TodaysTxns({ txns }: { txns: readonly KonterTxn[] }) {
  const t = useT()
  const navigate = useNavigate()
  return (
    <Box as="section" style={SECTION}>
      <SectionTitle
        title={t('konter.todayList')}
        trailing={<TextLink label={t('konter.history')} onPress={() => navigate.push('konter/history')} />}
      />
      {txns.length === 0 && <EmptyState art="receipt" title={t('konter.noTxns')} compact />}
      {txns.map((txn) => (
        <KonterTxnRow key={txn.id} txn={txn} />
      ))}
    </Box>
  )
}

function Setup() {
  const t = useT()
  const navigate = useNavigate()
  return (
    <ListSection title={t('konter.setupTitle')}>
      {SETUP_PAGES.map(({ page, icon, tone }) => (
        <ListRow
          key={page}
          icon={icon}
          iconTone={tone}
          title={t(`konter.${page}.title`)}
          subtitle={t(`konter.${page}.row`)}
          onPress={() => navigate.push(`konter/${page}`)}
        />
      ))}
    </ListSection>
  )
}

/**
 * The page name serves as React key, route and translation key at once: 'fees' opens konter/fees
 * and takes its texts from konter.fees.title and konter.fees.row. A new entry therefore needs a
 * route and both texts. "as const" keeps the names as literal types, so the strings built from
 * them can be checked.
 */
const SETUP_PAGES = [
  { page: 'fees', icon: 'pricetags-outline', tone: 'amber' },
  { page: 'prices', icon: 'list-outline', tone: 'violet' },
  { page: 'accounts', icon: 'wallet-outline', tone: 'teal' },
] as const

const SECTION: Style = { gap: 8 }
const IN_LINE: Style = { alignSelf: 'center' }
