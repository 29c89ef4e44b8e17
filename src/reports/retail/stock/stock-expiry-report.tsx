/*
 * Shows lots that have expired or will within a chosen number of days, and what they cost. Stock
 * items and lots are loaded together, and expiring matches them for the horizon each time the
 * report is drawn. Its rows are split by expiryGroup into expired, week and later, which supply
 * the donut and the cards. The table and the export list the same rows one by one.
 */
import { useState } from 'react'
import { hasFeature } from '../../../core/edition/features'
import { startOfDay } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTheme, useTones } from '../../../theme/tokens'
import { ChipGroup } from '../../../ui/controls/chips'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { type ChartSlice, DonutChart } from '../../charts/donut-chart'
import { CONTROLS_BLEED } from '../../frame/period-selector'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { useSnapshot } from '../../frame/use-report-data'
import { dateText } from '../../maths/date-texts'
import { quantityText } from '../../maths/number-texts'
import { type ExpiryRow, expiring, expiryGroup } from './stock-figures'
import { loadLots, loadStockItems } from './stock-line-store'

/**
 * In days from today. The 7 matters beyond the label, because the card for later lots is shown
 * only above it.
 */
const HORIZONS = [7, 14, 30, 60]

/** The goods on hand that have expired or soon will, by the dates of their stock-ins. */
export function StockExpiryReport() {
  const t = useT()
  const locale = useLocale()
  const theme = useTheme()
  const toneOf = useTones()
  const [horizon, setHorizon] = useState(30)
  // Loads without regard to the horizon, which is applied afterwards, so the choice of a chip
  // needs nothing more from the database.
  const report = useSnapshot(async ({ db }) => ({
    items: await loadStockItems(db),
    lots: await loadLots(db),
  }))
  // Used for the cards and as the format of the donut, so that both word a number of lots alike.
  const lotsText = (count: number) => t('rr.expiry.lots', { count })
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.expiry.title')}
      description={t(hasFeature('expiry') ? 'rr.expiry.introBatches' : 'rr.expiry.intro')}
      emptyText={t('rr.expiry.empty')}
      controls={
        <ChipGroup
          scroll
          bleed={CONTROLS_BLEED}
          options={HORIZONS.map((value) => ({ value, label: t('rr.dayCount', { count: value }) }))}
          value={horizon}
          onChange={setHorizon}
        />
      }
    >
      {({ items, lots }, { now }) => {
        // Expiry dates are midnights: counted from the clock, today's would be past already.
        const rows = expiring(items, lots, startOfDay(now), horizon)
        if (rows.length === 0) return null
        // Makes one slice out of the rows of a group. Its value is the number of lots, not of
        // pieces: two lots of 10 and 40 pieces count as 2. The cost of the group goes into the
        // line below.
        const sliceOf = (key: ReturnType<typeof expiryGroup>, color: string) => {
          const group = rows.filter(({ days }) => expiryGroup(days) === key)
          return {
            key,
            label: t(`rr.expiry.${key}`),
            value: group.length,
            sub: formatRupiah(costOf(group)),
            color,
          }
        }
        // The three slices are made even when a group is empty, since the cards and the spoken
        // text need their zeros. The donut alone filters out the empty ones.
        const expired = sliceOf('expired', theme.danger)
        const week = sliceOf('week', toneOf('orange').fg)
        const later = sliceOf('later', toneOf('amber').fg)
        // Takes its number from the slice, so a card cannot differ from the chart. The label comes
        // separately because the cards use other texts than the slices.
        const cardOf = ({ key, value }: ChartSlice, label: string) => ({
          key,
          label,
          value: String(value),
          sub: lotsText(value),
        })
        // Shared by the table and the export, which adds a fourth heading for the capital. A
        // change here must be followed in the cells of both.
        const columns = [
          { key: 'item', label: t('rr.col.item'), flex: 1.8 },
          { key: 'qty', label: t('rr.expiry.col.qty') },
          { key: 'date', label: t('rr.expiry.col.date'), flex: 1.5 },
        ]
        // The amount at risk covers the rows of all groups, expired lots included. In the table,
        // the place in the list is part of the row key, which keeps the keys unique when an item
        // has several lots. A lot that expires today has 0 days and is not marked; the marking
        // starts at -1.
        return {
          kpis: [
            { ...cardOf(expired, t('rr.expiry.expiredKpi')), tone: expired.value > 0 ? 'danger' : 'default' },
            cardOf(week, t('rr.expiry.weekKpi')),
            // Within a week, nothing is later.
            ...(horizon > 7 ? [cardOf(later, t('rr.expiry.laterKpi', { count: horizon }))] : []),
            {
              key: 'risk',
              label: t('rr.expiry.atRisk'),
              value: formatRupiah(costOf(rows)),
              sub: t('rr.expiry.atRiskSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.expiry.chartTitle')} note={t('rr.expiry.chartNote')}>
                <DonutChart
                  slices={[expired, week, later].filter(({ value }) => value > 0)}
                  format={lotsText}
                  centerLabel={t('rr.expiry.centerLabel')}
                  accessibilityLabel={t('rr.expiry.a11y', {
                    expired: expired.value,
                    week: week.value,
                    later: later.value,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rr.expiry.tableTitle')} note={t('rr.expiry.tableNote')}>
                <DataTable
                  columns={columns}
                  rows={rows.map(({ key, name, qty, unit, expiryAt, days }, place) => ({
                    key: `${key}-${place}`,
                    cells: [
                      name,
                      quantityText(qty, unit, locale),
                      `${dateText(expiryAt, locale)}\n${daysText(days, t)}`,
                    ],
                    tone: days < 0 ? 'danger' : 'default',
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Quantity and cost are exported as raw values, so a lot without a known cost gets an
          // empty value here, though it adds 0 to the sums on screen. The date is written without
          // the count of days, which would be outdated the next day.
          exportCsv: () => ({
            filename: snapshotFileName('kedaluwarsa'),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rr.col.capital')],
              rows.map(({ name, qty, expiryAt, cost }) => [name, qty, dateText(expiryAt, locale), cost]),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * A lot without a known cost adds 0, so the sum is a lower bound when costs are missing.
 */
const costOf = (rows: readonly ExpiryRow[]) => rows.reduce((sum, { cost }) => sum + (cost ?? 0), 0)

/**
 * Puts the distance to the expiry date into words. The sign picks the text and the count is made
 * positive: -3 gives the text for expired with 3, and 5 the text for days to come with 5.
 */
function daysText(days: number, t: Translator): string {
  // Zero is taken out first, as it would otherwise read as 'in 0 days'.
  if (days === 0) return t('rr.expiry.today')
  return t(days < 0 ? 'rr.expiry.expiredAgo' : 'rr.expiry.inDays', { count: Math.abs(days) })
}
