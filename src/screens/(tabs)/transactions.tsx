/*
 * Lists the orders of a period, with a search and a view to narrow or arrange them, under a card
 * with today's takings. Period, view and search text go into one query for useSales, which returns
 * the loaded page data and, while there is more, a function to read on. The controls belong to the
 * loaded content and appear once the shop has some sale. Rows are drawn from the order alone and
 * open its detail page when pressed.
 */
import { useState } from 'react'
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useDates } from '../../i18n/use-dates'
import { useLocale, useT } from '../../i18n/use-t'
import type { OrderListRow } from '../../sales/orders/order-store'
import { PLAIN_ORDER_VIEW } from '../../sales/orders/order-view'
import { methodName } from '../../sales/payment/method-name'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { ChipGroup } from '../../ui/controls/chips'
import { methodLook } from '../../ui/feedback/method-look'
import { StatusChip } from '../../ui/feedback/status-chip'
import { SearchField } from '../../ui/fields/search-field'
import { useSearch } from '../../ui/fields/use-search'
import { Box, Row } from '../../ui/layout/box'
import { useIsTypingLow } from '../../ui/layout/use-is-typing-low'
import { RecordRow } from '../../ui/lists/record-row'
import { whenSeen } from '../../ui/lists/when-seen'
import { TabHeader } from '../../ui/page/headers'
import { ListPage } from '../../ui/page/list-page'
import { OrderViewButton } from './_transactions/order-view-button'
import { useSales } from './_transactions/use-sales'

/** The finished sales of a period, under what today has brought. */
export function TransactionsScreen() {
  const t = useT()
  // The field is bound to search.text and the query to search.query, so what is typed and what is
  // searched are two separate values.
  const search = useSearch()
  // What the search finds needs the room.
  const isTypingLow = useIsTypingLow()
  const [period, setPeriod] = useState<Period>('today')
  const [view, setView] = useState(PLAIN_ORDER_VIEW)
  // The view is spread first, so period and search from this screen win over fields of the same
  // name.
  const { sales, readMore } = useSales({ ...view, period, search: search.query })
  // Compared with false on purpose: before the first load the value is undefined, which must not
  // pass for an empty shop. During a later load the earlier data still gives the answer.
  const isShopEmpty = (sales.data ?? sales.earlier)?.anySale === false

  // The card takes its figures from today, so it stays the same whichever period the chips select.
  // While readMore is set, an unseen box follows the last row: its height of 1500 and margin of
  // -1500 cancel out, so it adds no length but comes into view 1500 pixels before the end.
  return (
    <ListPage
      header={<TabHeader title={t('tabs.transactions')} />}
      load={sales}
      skeleton={[104, 48, 72, 72]}
      rowsOf={({ orders }) => orders}
      renderRow={renderOrder}
      above={({ anySale, today }) =>
        anySale && (
          <>
            {!isTypingLow && (
              <HeroCard
                label={`${t('transactions.today')} · ${t('transactions.count', { count: today.orders })}`}
                value={formatRupiah(today.revenue)}
              />
            )}
            <Row style={TOOLS}>
              <SearchField
                aria-label={t('transactions.search')}
                placeholder={t('transactions.search')}
                autoCapitalize="none"
                value={search.text}
                onChangeText={search.setText}
                style={SEARCH}
              />
              <OrderViewButton view={view} onChange={setView} />
            </Row>
            <ChipGroup
              scroll
              bleed={16}
              options={PERIODS.map(({ value, label }) => ({ value, label: t(label) }))}
              value={period}
              onChange={setPeriod}
            />
          </>
        )
      }
      below={() => readMore && <Box ref={whenSeen(readMore)} style={NEAR_END} />}
      empty={
        isShopEmpty
          ? { art: 'receipt', title: t('transactions.empty'), body: t('transactions.emptyBody') }
          : { art: 'search', title: t('transactions.noMatch'), compact: true }
      }
    />
  )
}

/**
 * The labels are translation keys, resolved while rendering because t comes from a hook. The order
 * here is the order of the chips.
 */
const PERIODS = [
  { value: 'today', label: 'transactions.today' },
  { value: 'week', label: 'transactions.rangeWeek' },
  { value: 'month', label: 'transactions.rangeMonth' },
  { value: 'all', label: 'transactions.rangeAll' },
] as const

/**
 * Taken from the list, so an added period widens the type as well.
 */
type Period = (typeof PERIODS)[number]['value']

/**
 * Stands outside the component to stay the same function between renders. It returns an element
 * instead of building the row itself, since the row needs hooks of its own.
 */
const renderOrder = (order: OrderListRow) => <OrderLine order={order} />

function OrderLine({ order }: { order: OrderListRow }) {
  const t = useT()
  const dates = useDates()
  const locale = useLocale()
  const navigate = useNavigate()
  const { id, number, methods, balanceDue, refundStatus } = order
  const isCanceled = order.status === 'CANCELED'
  // The first method decides the icon. A sale paid in two ways shows the icon of the first, while
  // the subtitle names both.
  const { icon, tone } = methodLook(methods[0])
  // A canceled order shows that one chip, even if money is still due or was refunded. Otherwise
  // refund and debt can stand together: PARTIAL with 5000 due gives two chips. FULL and PARTIAL
  // can share a key because they exclude each other, and a condition that fails leaves false,
  // which React draws as nothing.
  const chips = isCanceled
    ? [<StatusChip key="state" tone="danger" label={t('transactions.canceled')} />]
    : [
        refundStatus === 'FULL' && <StatusChip key="state" label={t('transactions.refundFull')} />,
        refundStatus === 'PARTIAL' && (
          <StatusChip key="state" tone="warning" label={t('transactions.refundPartial')} />
        ),
        balanceDue > 0 && (
          <StatusChip
            key="debt"
            tone="danger"
            label={t('transactions.debt', { amount: formatRupiah(balanceDue) })}
          />
        ),
      ]
  // The no-break spaces keep a count with its word and joined methods with their plus sign on one
  // line. A canceled order still shows its full total, struck through.
  return (
    <RecordRow
      label={`${t('detail.title')} ${number}`}
      icon={icon}
      iconTone={isCanceled ? 'neutral' : tone}
      title={number}
      wholeTitle
      subtitle={[
        dates.dayMonthTime(order.paidAt),
        methods.map((method) => methodName(method, t)).join('\u00a0+\u00a0'),
        order.customerName,
        `${formatQty(order.itemCount, locale)}\u00a0item`,
      ]}
      chips={chips}
      amount={formatRupiah(order.grandTotal)}
      struck={isCanceled}
      onPress={() => navigate.push('transaction/[id]', { id })}
    />
  )
}

const TOOLS: Style = { gap: 8 }
/**
 * Takes the width that the view button leaves in the row.
 */
const SEARCH: Style = { flex: 1 }
// Lies over the last rows, so that more are there before the end comes into sight.
const NEAR_END: Style = { height: 1500, marginTop: -1500, pointerEvents: 'none' }
