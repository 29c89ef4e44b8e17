/*
 * Shows unpaid rent as key figures, a bar chart by age and a table by tenant, with a CSV export of
 * the same tenants. The bills are loaded once and then grouped in two ways, by tenant and by age
 * bucket. Both groupings use the same moment from the scaffold, so a bill cannot be late in one
 * and current in the other merely because time went on.
 */
import { formatRupiah } from '../../../core/format/money'
import { AGING_BUCKETS } from '../../../customers/kasbon/credit-rules'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { dateText } from '../../../reports/maths/date-texts'
import { useTones } from '../../../theme/tokens'
import { listUnpaidBills } from '../bills/bill-store'
import { arrearsBuckets, arrearsByTenant } from './kos-figures'

/** What is owed now, whatever the period. */
export function KosArrearsReport() {
  const t = useT()
  const locale = useLocale()
  const tones = useTones()
  // Takes the database and no range: an old debt is still owed, whichever period is chosen on
  // screen.
  const report = useReportData(({ db }) => listUnpaidBills(db))

  return (
    <ReportScaffold
      report={report}
      title={t('rk.arr.title')}
      description={t('rk.arr.intro')}
      emptyText={t('rk.arr.empty')}
      skeletonHeight={200}
    >
      {(bills, { range, now }) => {
        // The tenant rows carry the remaining amount, the days late and the oldest due date. They
        // feed the totals, the table and the export, so these three agree.
        const tenants = arrearsByTenant(bills, now)
        if (tenants.length === 0) return null
        const buckets = arrearsBuckets(bills, now)
        const total = sumOf(tenants, 'remaining')
        // Late is whatever is not in the CURRENT bucket. With 1,500,000 owed in all and 600,000 of
        // it current, 900,000 is late. This holds only while both groupings cover the same bills.
        const late = total - buckets.CURRENT.amount
        // Counts tenants, not bills: someone with three late bills adds one.
        const lateTenants = tenants.filter(({ daysLate }) => daysLate > 0).length
        // The bars follow the order of AGING_BUCKETS, and each bucket key is also part of a text
        // key, so a new bucket needs its own label. The chart counts bills, whereas the first two
        // key figures count tenants.
        return {
          kpis: [
            {
              key: 'total',
              label: t('rk.arr.kpiTotal'),
              value: formatRupiah(total),
              sub: t('rk.arr.kpiTotalSub', { count: tenants.length }),
              wide: true,
            },
            {
              key: 'late',
              label: t('rk.arr.kpiLate'),
              value: formatRupiah(late),
              sub: t('rk.arr.kpiLateSub', { count: lateTenants }),
              tone: late > 0 ? 'danger' : undefined,
            },
            {
              key: 'old',
              label: t('rk.arr.kpiOld'),
              value: formatRupiah(buckets.D31.amount),
              sub: t('rk.arr.kpiOldSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rk.arr.chartTitle')} note={t('rk.arr.chartNote')}>
                <HBarList
                  items={AGING_BUCKETS.map((key) => ({
                    key,
                    label: t(`rk.arr.bucket.${key}`),
                    sub: t('rk.arr.bills', { count: buckets[key].count }),
                    value: buckets[key].amount,
                  }))}
                  format={formatRupiah}
                  color={tones('orange').fg}
                  showRank={false}
                />
              </ReportSection>
              <ReportSection title={t('rk.arr.listTitle')}>
                <DataTable
                  columns={[
                    { key: 'tenant', label: t('rk.col.tenant'), flex: 1.6 },
                    { key: 'room', label: t('rk.col.room'), flex: 1.2, align: 'left' },
                    { key: 'late', label: t('rk.col.late'), flex: 1 },
                    { key: 'owed', label: t('rk.col.owed'), flex: 1.4 },
                  ]}
                  rows={tenants.map(({ key, name, subject, daysLate, remaining }) => ({
                    key,
                    cells: [
                      name,
                      subject,
                      daysLate > 0 ? t('rk.arr.days', { count: daysLate }) : '-',
                      formatRupiah(remaining),
                    ],
                    tone: daysLate > 0 ? 'danger' : undefined,
                  }))}
                  total={[t('rs.total'), '', '', formatRupiah(total)]}
                />
              </ReportSection>
            </>
          ),
          // The range only goes into the file name. Amounts are written as plain numbers, not as
          // formatted rupiah, so a spreadsheet can add them up. The total row is matched by
          // position: three blanks keep the sum under the fifth column, and a new column needs
          // another blank.
          exportCsv: () => ({
            filename: reportFileName('tunggakan-kos', range),
            csv: tableToCsv(
              [
                t('rk.col.tenant'),
                t('rk.col.room'),
                t('rk.col.bills'),
                t('rk.col.oldestDue'),
                t('rk.col.owed'),
              ],
              tenants.map((row) => [
                row.name,
                row.subject,
                row.bills,
                dateText(row.oldestDue, locale),
                row.remaining,
              ]),
              [t('rs.total'), '', '', '', total],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
