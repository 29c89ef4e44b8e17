/*
 * Draws two warning blocks about stock: a list of products that run low or near their expiry date,
 * and a card with the cost of batches past or near theirs. Each block takes its limits from the
 * shop settings and passes them through useEveryFocusLoad to its own loader at the end of the
 * code. SideLoad then chooses between a failure notice, a hidden marker and the drawn content. A
 * loader reads the clock once, so one load is judged against one moment. With the 'expiry' feature
 * on, the list leaves expiring products out.
 */
import { alertHorizon, listExpiringLots } from '../../../catalog/batches/batch-action-store'
import { bucketLots, resolveExpiryAlertDays } from '../../../catalog/batches/expiry-buckets'
import { formatQty } from '../../../catalog/products/quantities'
import { listExpiring, listLowStock } from '../../../catalog/stock/stock-list-store'
import { expiryStatus } from '../../../catalog/stock/stock-rules'
import type { Statements } from '../../../core/database/database'
import { useEveryFocusLoad } from '../../../core/database/use-focus-load'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { useDates } from '../../../i18n/use-dates'
import { useLocale, useT } from '../../../i18n/use-t'
import { sumOf } from '../../../reports/frame/row-sums'
import type { Style } from '../../../theme/style'
import { useCardStyles } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { TextLink } from '../../../ui/controls/text-link'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { SideLoad } from './side-load'
import { WatchRow } from './watch-row'

/** The products that run out or expire, whatever the period. */
export function StockWatchSection() {
  const t = useT()
  const locale = useLocale()
  const dates = useDates()
  const navigate = useNavigate()
  // Both settings go to loadStockWatch as arguments after the database. soonDays is used a second
  // time below, to choose the chip of an expiring row, so the query and the chip must share it.
  const threshold = useAppStore(({ settings }) => settings.lowStockDefault)
  const soonDays = useAppStore(({ settings }) => settings.expiringSoonDays)
  const load = useEveryFocusLoad(loadStockWatch, threshold, soonDays)
  // Takes the ids first and gives back the press handler, so a row can call it while drawing
  // without navigating. A null variantId becomes undefined before it goes into the route
  // parameters.
  const opening = (id: string, variantId?: string | null) => () =>
    navigate.push('stock/[id]', { id, variantId: variantId ?? undefined })
  // With both lists empty the function gives false, which SideLoad turns into null, so no empty
  // block takes up a gap. Low rows are keyed by variant where there is one, because two variants
  // of a product share its id. A stock of 3 gets the warning tone; 0 or less gets danger.
  return (
    <SideLoad load={load} title={t('stockcost.low')}>
      {({ low, expiring, now }) =>
        low.length + expiring.length > 0 && (
          <>
            {low.length > 0 && <SectionTitle title={t('stockcost.low')} />}
            {low.map(({ id, variantId, name, stock, unit }) => (
              <WatchRow key={variantId ?? id} name={name} onPress={opening(id, variantId)}>
                <StatusChip
                  dot={false}
                  tone={stock > 0 ? 'warning' : 'danger'}
                  label={t('stockcost.lowRow', { qty: formatQty(stock, locale), unit })}
                />
              </WatchRow>
            ))}
            <MoreLink list={low} report="stock-low" />
            {expiring.length > 0 && <SectionTitle title={t('stockcost.expiring')} />}
            {expiring.map(({ id, variantId, name, stock, unit, expiryAt }) => (
              <WatchRow
                key={id}
                name={name}
                caption={`${t('stockcost.expires', { date: dates.date(expiryAt) })} · ${formatQty(stock, locale)} ${unit}`}
                onPress={opening(id, variantId)}
              >
                {expiryStatus(expiryAt, now, soonDays) === 'expired' ? (
                  <StatusChip dot={false} tone="danger" label={t('stockcost.expiredChip')} />
                ) : (
                  <StatusChip dot={false} tone="warning" label={t('stockcost.soonChip')} />
                )}
              </WatchRow>
            ))}
            <MoreLink list={expiring} report="stock-expiry" />
          </>
        )
      }
    </SideLoad>
  )
}

/** Leads to the report that shows them all. */
function MoreLink({ list, report }: { list: readonly { total: number }[]; report: string }) {
  // Each row carries the total of the whole result, so the first row is enough to tell how many
  // are not listed. With 10 rows and a total of 14 the link says 4. An empty list has no first row
  // and counts 0 - 0, which shows no link.
  const t = useT()
  const navigate = useNavigate()
  const count = (list[0]?.total ?? 0) - list.length
  const open = () => navigate.push('report/[id]', { id: report })
  return count > 0 && <TextLink label={t('stockcost.more', { count })} onPress={open} />
}

/** What the batches that have expired, or soon will, have cost. */
export function ExpiryAlertCard() {
  const t = useT()
  const navigate = useNavigate()
  const { card } = useCardStyles()
  // Resolved once and used for both the query and the "soon" label, so the number of days on the
  // chip is the one the lots were loaded with.
  const days = resolveExpiryAlertDays(useAppStore(({ settings }) => settings.expiryAlertDays))
  const load = useEveryFocusLoad(loadExpiryTotals, days)
  // A cell appears for a count above zero. When both counts are zero the card is false and
  // SideLoad draws nothing.
  return (
    <SideLoad load={load} title={t('obat.expiryTitle')}>
      {({ expired, soon }) =>
        expired.count + soon.count > 0 && (
          <PressableScale onPress={() => navigate.push('expiry')} style={[card, CARD]}>
            <AppText variant="heading">{t('obat.expiryTitle')}</AppText>
            <Row style={CELLS}>
              {expired.count > 0 && (
                <Cell
                  tone="danger"
                  label={t('obat.cardExpired', { count: expired.count })}
                  value={expired.value}
                />
              )}
              {soon.count > 0 && (
                <Cell
                  tone="warning"
                  label={t('obat.cardSoon', { count: soon.count, days })}
                  value={soon.value}
                />
              )}
            </Row>
            <AppText variant="caption" tone="secondary">
              {t('obat.cardHint')}
            </AppText>
          </PressableScale>
        )
      }
    </SideLoad>
  )
}

function Cell({ tone, label, value }: { tone: 'danger' | 'warning'; label: string; value: number }) {
  return (
    <Box style={CELL}>
      <StatusChip tone={tone} label={label} />
      <AppText variant="heading">{formatRupiah(value)}</AppText>
    </Box>
  )
}

/**
 * Returns now with the rows, so that expiryStatus compares dates with the same moment the horizon
 * was worked out from. A fresh clock reading while drawing could disagree with the query.
 */
async function loadStockWatch(db: Statements, threshold: number, soonDays: number) {
  const now = Date.now()
  const low = await listLowStock(db, threshold, 10)
  // Where batches are kept, the expiry card speaks for them.
  const expiring = hasFeature('expiry') ? [] : await listExpiring(db, alertHorizon(soonDays, now), 10)
  return { low, expiring, now }
}

/**
 * Groups the lots by how far off their expiry is and keeps only the totals. Each lot gets its
 * batchId as the key that bucketLots works with.
 */
async function loadExpiryTotals(db: Statements, days: number) {
  const now = Date.now()
  const lots = await listExpiringLots(db, alertHorizon(days, now))
  const { expired, d30, d60, d90 } = bucketLots(
    lots.map((lot) => ({ ...lot, key: lot.batchId })),
    now,
    days,
  ).totals
  // The three later groups are merged into one "soon" figure, while expired stays apart. Counts of
  // 2, 1 and 0 give 3, and their values are added up the same way.
  const soon = [d30, d60, d90]
  return { expired, soon: { count: sumOf(soon, 'count'), value: sumOf(soon, 'value') } }
}

const CARD: Style = { gap: 12 }
const CELLS: Style = { flexWrap: 'wrap', alignItems: 'flex-start', gap: 12 }
/**
 * Two cells stand side by side from 292 pixels on (140 + 12 + 140). In less room the second wraps
 * below, and a cell grows to fill its line.
 */
const CELL: Style = { flex: '1 1 auto', minWidth: 140, alignItems: 'flex-start', gap: 4 }
