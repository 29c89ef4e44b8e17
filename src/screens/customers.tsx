/*
 * Lists customers with their debt, its age and their membership, under tiles with the shop's
 * totals. The search text, the credit term and whether membership is on all go to
 * loadCustomerList, so matching is done by the loader and the screen only draws what it returns. A
 * search that finds no one is carried over into the form for a new customer.
 */
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { type CustomerList, type ListedCustomer, loadCustomerList } from '../customers/customer-list'
import { MemberAvatar, TierChip } from '../customers/membership/member-badges'
import { membershipFrom } from '../customers/membership/membership-rules'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { StatTiles } from '../ui/cards/stat-tiles'
import { StatusChip } from '../ui/feedback/status-chip'
import { useSearch } from '../ui/fields/use-search'
import { Row } from '../ui/layout/box'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'
import { AppText } from '../ui/text/app-text'

/** Every customer, those who owe the most first. */
export function CustomersScreen() {
  const t = useT()
  const navigate = useNavigate()
  const search = useSearch()
  const termDays = useAppStore(({ settings }) => settings.kasbonDueDays)
  // Reduced to a yes or no here, since the loader needs to know only whether membership is on.
  const withMembers = useAppStore(({ settings }) => membershipFrom(settings).enabled)
  const list = useFocusLoad(loadCustomerList, { search: search.query, termDays, withMembers })
  // Text in the field keeps the search open even when it matches no one. With an empty field the
  // shop must be known to have customers, going by the current data or else the earlier one. When
  // neither has arrived the comparison is with undefined, so the search stays hidden.
  const canSearch = search.text !== '' || (list.data ?? list.earlier)?.isShopEmpty === false
  const open = (id: string) => navigate.push('customer/[id]', { id })
  // Whoever was searched for in vain need not be typed again.
  const searched = list.data?.rows.length === 0 && search.query

  return (
    <ListPage
      load={list}
      rowsOf={({ rows }) => rows}
      skeleton={[72, 72, 72, 72, 72]}
      search={
        canSearch
          ? {
              ...search,
              placeholder: t('customers.search'),
              noMatch: t('customers.noMatch'),
              autoCapitalize: 'words',
            }
          : undefined
      }
      above={(loaded) => <Totals {...loaded} />}
      renderRow={(customer) => <CustomerRow customer={customer} onPress={() => open(customer.id)} />}
      empty={{ art: 'customers', title: t('customers.empty'), body: t('customers.emptyBody') }}
      add={{
        label: t('customers.add'),
        // A search for "ani" that returned no rows opens the form with "ani" passed along. If rows
        // were found, the list is still loading or the query is empty, the form opens with the id
        // "new" alone.
        onPress: () => navigate.push('customer/[id]', searched ? { id: 'new', searched } : { id: 'new' }),
      }}
    />
  )
}

/**
 * Null points leave the tile out, while 0 points still show it. The debt tile needs an amount
 * above 0. Points are rounded for display, so 12.6 reads as 13.
 */
function Totals({ points, owed }: CustomerList) {
  const t = useT()
  const stats = [
    points !== null &&
      ({
        icon: 'ribbon-outline',
        tone: 'violet',
        label: t('members.outstanding'),
        value: t('members.points', { points: Math.round(points) }),
      } as const),
    owed > 0 &&
      ({
        icon: 'alert-circle',
        tone: 'warning',
        label: t('customers.totalDebt'),
        value: formatRupiah(owed),
      } as const),
  ]
  // Removes the false left by each condition that did not hold, so StatTiles receives real tiles
  // only, and possibly an empty list.
  return <StatTiles stats={stats.filter((stat) => stat !== false)} />
}

function CustomerRow({ customer, onPress }: { customer: ListedCustomer; onPress: () => void }) {
  const t = useT()
  // Two balances meet in this row: this one is money owed, while member.balance below counts
  // points. The age chip sits inside the lower row, so it appears only when that row is drawn for
  // a tier or a debt.
  const { name, phone, balance, aging, member } = customer
  const tier = member?.tier
  // Tests for the member and not for the number, so a member with 0 points still gets a caption.
  const points = member && t('members.points', { points: member.balance })
  return (
    <RecordRow
      leading={<MemberAvatar name={name} color={tier?.color ?? null} />}
      title={name}
      subtitle={phone}
      amountCaption={points}
      onPress={onPress}
      style={ROW}
    >
      {(tier || balance > 0) && (
        // Under the whole row: beside a name, a phone has no room for them.
        <Row style={UNDER}>
          {balance > 0 && (
            <AppText variant="label" tone="danger" style={DEBT}>
              {t('customers.owes', { amount: formatRupiah(balance) })}
            </AppText>
          )}
          <Row style={CHIPS}>
            {tier && <TierChip name={tier.name} color={tier.color} />}
            {aging && (
              <StatusChip
                dot={false}
                tone={aging === 'CURRENT' ? 'neutral' : 'warning'}
                label={t(`kasbon.bucket.${aging}`)}
              />
            )}
          </Row>
        </Row>
      )}
    </RecordRow>
  )
}

const ROW: Style = { gap: 4 }
// The debt is read out first, and stands at the right.
const UNDER: Style = { flexFlow: 'row-reverse wrap', justifyContent: 'space-between', gap: '4px 8px' }
/**
 * Heavier than the chips beside it, as the debt is plain text without a background of its own.
 */
const DEBT: Style = { fontWeight: '700' }
/**
 * Several chips may break onto a second line on a narrow screen.
 */
const CHIPS: Style = { flexWrap: 'wrap', gap: 6 }
