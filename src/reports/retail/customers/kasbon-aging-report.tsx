/*
 * Shows the open customer debts of this moment, split by how late they are, as headline figures, a
 * donut, a table of late payers and a CSV file. The data is a snapshot without a date range:
 * `useSnapshot` gets the loader and the credit term from the shop settings, and the scaffold
 * passes the result to the function inside it. Late means everything outside the CURRENT bucket,
 * and the figures, the donut and the file all derive from the same buckets.
 */
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { AGING_BUCKETS } from '../../../customers/kasbon/credit-rules'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTheme, useTones } from '../../../theme/tokens'
import { AppText } from '../../../ui/text/app-text'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useSnapshot } from '../../frame/use-report-data'
import { shareText } from '../../maths/number-texts'
import { loadKasbonReceivables } from '../../overview/receivables-store'

/** What customers owe now, by how late it is. */
export function KasbonAgingReport() {
  const t = useT()
  const locale = useLocale()
  const theme = useTheme()
  const toneOf = useTones()
  // The term in days from the settings; it goes both to the loader and into the description, so
  // the text names the term that was used.
  const days = useAppStore(({ settings }) => settings.kasbonDueDays)
  const report = useSnapshot(
    ({ db, now }, termDays: number) => loadKasbonReceivables(db, now, termDays),
    days,
  )
  // Looked up by bucket key when the donut is drawn, so each key in `AGING_BUCKETS` needs an entry
  // here.
  const colors = {
    CURRENT: theme.success,
    D0_7: toneOf('amber').fg,
    D8_30: toneOf('orange').fg,
    D31: theme.danger,
  }
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.aging.title')}
      description={t('rr.aging.intro', { days })}
      emptyText={t('rr.aging.empty')}
    >
      {({ total, buckets, overdue }) => {
        // Past this point the total is not zero, which the share of late debt further down divides
        // by.
        if (total === 0) return null
        // `AGING_BUCKETS` gives the order, and each bucket adds its amount and count. The list
        // keeps empty buckets: the donut leaves them out, the CSV file writes them as rows.
        const ages = AGING_BUCKETS.map((key) => ({
          key,
          label: t(`rr.aging.bucket.${key}`),
          ...buckets[key],
        }))
        // The number of unpaid sales, not of customers.
        const sales = sumOf(ages, 'count')
        const current = buckets.CURRENT
        // By subtraction, so that late and current make up the total exactly: of 500,000 owed with
        // 300,000 current, 200,000 is late. The count of late sales is found in the same way.
        const late = total - current.amount
        // The table has one row for each late customer, and more than 30 days turns a row to the
        // danger tone, in step with the colour of the D31 bucket. Days below zero are shown as 0.
        // If nobody is late, a sentence replaces the table and the note above it goes as well.
        return {
          kpis: [
            {
              key: 'total',
              label: t('rr.aging.total'),
              value: formatRupiah(total),
              sub: t('rr.aging.totalSub', { count: sales }),
              wide: true,
            },
            {
              key: 'overdue',
              label: t('rr.aging.overdue'),
              value: formatRupiah(late),
              sub: t('rr.aging.overdueSub', { count: sales - current.count }),
              tone: late > 0 ? 'danger' : 'default',
            },
            {
              key: 'current',
              label: t('rr.aging.current'),
              value: formatRupiah(current.amount),
              sub: t('rr.aging.overdueSub', { count: current.count }),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.aging.chartTitle')} note={t('rr.aging.chartNote')}>
                <DonutChart
                  slices={ages
                    .filter(({ amount }) => amount > 0)
                    .map(({ key, label, amount, count }) => ({
                      key,
                      label,
                      value: amount,
                      sub: t('rr.aging.count', { count }),
                      color: colors[key],
                    }))}
                  format={formatRupiah}
                  centerLabel={t('rr.aging.centerLabel')}
                  accessibilityLabel={t('rr.aging.a11y', {
                    total: formatRupiah(total),
                    overdue: formatRupiah(late),
                  })}
                />
                <ReportNote
                  text={`${shareText(late, total, locale)} ${t('rr.aging.overdue').toLowerCase()}`}
                />
              </ReportSection>
              <ReportSection
                title={t('rr.aging.tableTitle')}
                note={overdue.length > 0 ? t('rr.aging.tableNote') : undefined}
              >
                {overdue.length === 0 ? (
                  <AppText as="p" tone="secondary">
                    {t('rr.aging.noneOverdue')}
                  </AppText>
                ) : (
                  <DataTable
                    columns={[
                      { key: 'customer', label: t('rr.aging.col.customer'), flex: 1.8 },
                      { key: 'late', label: t('rr.aging.col.late') },
                      { key: 'amount', label: t('rr.aging.col.amount'), flex: 1.3 },
                    ]}
                    rows={overdue.map((row) => ({
                      key: row.customerId,
                      cells: [
                        row.name,
                        t('rr.dayCount', { count: Math.max(row.days, 0) }),
                        formatRupiah(row.amount),
                      ],
                      tone: row.days > 30 ? 'danger' : 'default',
                    }))}
                  />
                )}
              </ReportSection>
            </>
          ),
          // Amounts are written as plain numbers. The third argument is a closing row with the
          // total and the number of sales, in the column order of the header. The file lists the
          // buckets and names no customers.
          exportCsv: () => ({
            filename: snapshotFileName('piutang-kasbon'),
            csv: tableToCsv(
              [t('rr.aging.col.bucket'), t('rr.aging.col.amount'), t('rr.aging.col.count')],
              ages.map(({ label, amount, count }) => [label, amount, count]),
              [t('rs.total'), total, sales],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}
