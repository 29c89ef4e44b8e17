/*
 * Shows refunds and cancels of a period side by side, each with its reasons. Refunds are weighed
 * by money and cancels by how often they happened, and this choice runs through the key figures
 * and the bar lists. The data are the returns of this period and of the one before, plus the sales
 * needed for the refund rate. Charts show a limited number of reasons, while the CSV file has them
 * in full.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { HBarList } from '../../charts/h-bar-list'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { shareText } from '../../maths/number-texts'
import { amountBars } from '../../maths/trend'
import { loadDailySales, sumSales } from '../sales/sales-store'
import { loadReturns, type ReasonTally, type Tally } from './returns-store'

/**
 * Limits the bars only. They still get the total over the full list, so with more reasons than
 * this the bars shown add up to less than the whole.
 */
const CHARTED = 10

/** How often goods came back and sales were canceled, and why. */
export function ReturnsReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  // The earlier period is loaded for its two tallies alone; its reasons and days are not shown.
  const report = useReportData(async ({ db, range, previous, offsetMs }) => ({
    returns: await loadReturns(db, range.from, range.to, offsetMs),
    before: await loadReturns(db, previous.from, previous.to, offsetMs),
    sales: sumSales(await loadDailySales(db, range.from, range.to, offsetMs)),
  }))
  // Used as a caption for refunds and as the value format of the cancel bars, whose length is a
  // count.
  const timesText = (count: number) => t('rc.returns.times', { count })
  // The store gives null for a missing or blank reason, so such rows share one label.
  const reasonText = (reason: string | null) => reason ?? t('rc.returns.noReason')
  // Begins with a row for the whole kind, with an empty reason, followed by one row per reason.
  // Three refunds with two different reasons thus give three rows, and adding up the column would
  // count the money twice.
  const csvRows = (kind: string, all: Tally, reasons: readonly ReasonTally[]) => [
    [kind, null, all.count, all.amount],
    ...reasons.map(({ reason, count, amount }) => [kind, reasonText(reason), count, amount]),
  ]
  return (
    <ReportScaffold
      report={report}
      title={t('rc.returns.title')}
      description={t('rc.returns.intro')}
      emptyText={t('rc.returns.none')}
    >
      {({ returns, before, sales }, when) => {
        // Here before is the full result of the earlier period, and when carries the range that
        // the daily bars and the file name need.
        const { refunds, refundReasons, refundDays, cancels, cancelReasons } = returns
        // A period with only one of the two kinds is still shown, and the sections of the other
        // kind are then left out.
        if (refunds.count === 0 && cancels.count === 0) return null
        // The change of refunds compares amounts and that of cancels compares counts. The rate
        // divides the refunds by revenue plus refunds: with 900,000 of revenue and 100,000
        // refunded it is 10%, where dividing by revenue alone would give about 11%.
        return {
          kpis: [
            {
              key: 'refunds',
              label: t('rc.returns.refunds'),
              value: formatRupiah(refunds.amount),
              sub: timesText(refunds.count),
              change: change(refunds.amount, before.refunds.amount),
              invert: true,
            },
            {
              key: 'cancels',
              label: t('rc.returns.cancels'),
              value: formatRupiah(cancels.amount),
              sub: timesText(cancels.count),
              change: change(cancels.count, before.cancels.count),
              invert: true,
            },
            {
              key: 'rate',
              label: t('rc.returns.rate'),
              value: shareText(refunds.amount, sales.revenue + refunds.amount, locale),
              sub: t('rc.returns.rateNote'),
              wide: true,
            },
          ],
          sections: (
            <>
              {refunds.count > 0 && (
                <>
                  <ReportSection title={t('rc.returns.chartTitle')}>
                    <BarChartV2
                      bars={amountBars(refundDays, when, locale).bars}
                      format={formatRupiah}
                      color={toneOf('orange').fg}
                      idle={t('rs.tapBarHint')}
                      accessibilityLabel={t('rc.returns.a11y', {
                        count: refunds.count,
                        amount: formatRupiah(refunds.amount),
                      })}
                    />
                  </ReportSection>
                  <ReportSection title={t('rc.returns.refundReasons')}>
                    <HBarList
                      items={refundReasons.slice(0, CHARTED).map(({ reason, count, amount }, place) => ({
                        key: `r${place}`,
                        label: reasonText(reason),
                        value: amount,
                        sub: timesText(count),
                      }))}
                      total={refunds.amount}
                      format={formatRupiah}
                      showRank={false}
                      color={toneOf('orange').fg}
                    />
                  </ReportSection>
                </>
              )}
              {cancels.count > 0 && (
                <ReportSection title={t('rc.returns.cancelReasons')}>
                  <HBarList
                    items={cancelReasons.slice(0, CHARTED).map(({ reason, count, amount }, place) => ({
                      key: `c${place}`,
                      label: reasonText(reason),
                      value: count,
                      sub: formatRupiah(amount),
                    }))}
                    total={cancels.count}
                    format={timesText}
                    showRank={false}
                    color={toneOf('pink').fg}
                  />
                </ReportSection>
              )}
            </>
          ),
          // The column names are translated from the same four keys in the order in which csvRows
          // fills its cells, so a column added to one must be added to the other. Refunds come
          // before cancels, and each block keeps the order of reasons it got from the store.
          exportCsv: () => ({
            filename: reportFileName('retur', when.range),
            csv: tableToCsv(
              (['kind', 'reason', 'count', 'amount'] as const).map((name) => t(`rc.returns.col.${name}`)),
              [
                ...csvRows(t('rc.returns.refunds'), refunds, refundReasons),
                ...csvRows(t('rc.returns.cancels'), cancels, cancelReasons),
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
