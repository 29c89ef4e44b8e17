/*
 * Reports revenue, orders and services per staff name, followed by the commission per user.
 * loadStaff reads the staff rows for the period, the sums of the one before and the commission
 * rows. The render callback derives the tiles, bars, table and file from the staff rows and relies
 * on the store having sorted them by revenue. Commission is a list of its own, keyed by user id,
 * and is not matched to the staff names. Where services are switched off, their tile and column
 * are left out everywhere at once.
 */
import { formatQty, roundQty } from '../../../catalog/products/quantities'
import { rateText } from '../../../core/access/commission-rate'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { type CommissionRow, commissionRows, commissionTotal } from '../../../reports/overview/commission'
import { loadCommission } from '../../../reports/overview/commission-store'
import { loadStaffPerformance, type StaffPerformanceRow } from './service-sales-store'

/** Sales go by the staff name written on them, commission by the cashier who rang them up. */
export function StaffPerformanceReport() {
  const t = useT()
  const locale = useLocale()
  // Elsewhere no product has a duration, which is what makes it a service here.
  const hasServices = hasFeature('services')
  // Reads the services figure even where it is not shown; hiding it is left to the callback.
  const report = useReportData(loadStaff)
  return (
    <ReportScaffold
      report={report}
      title={t('rb.staff.title')}
      description={t('rb.staff.intro')}
      emptyText={t('rb.staff.empty')}
    >
      {({ staff, before, commission }, { range }) => {
        // With no staff rows the commission section is not shown either, as it is part of the same
        // result.
        if (staff.length === 0) return null
        // Includes the sales without a name, so the totals cover more than the named people do.
        const sums = sumsOf(staff)
        // Sales without a name have '' here, which the filter drops. The people tile counts what
        // remains, and a shorter list than `staff` triggers the note about unnamed sales.
        const named = staff.filter(({ name }) => name)
        // The first named row has the highest revenue thanks to the store's order. Sales without a
        // name can rank above it but are never shown as the best; with no named row at all the
        // tile shows "-".
        const [best] = named
        // The prefix gives the unnamed row a key that is not empty, and the label gives it a
        // readable text.
        const rows = staff.map((row) => ({
          ...row,
          key: `staff:${row.name}`,
          label: row.name || t('rb.nobody'),
        }))
        // The order here is binding for cellsOf and figuresOf, which leave out the first column
        // because their callers put the label in front. A column added here needs a value in both,
        // under the same condition.
        const columns = [
          { key: 'name', label: t('rb.staff.col.name'), flex: 1.6 },
          { key: 'orders', label: t('rb.staff.col.orders') },
          ...(hasServices ? [{ key: 'services', label: t('rb.staff.col.services') }] : []),
          { key: 'revenue', label: t('rb.staff.col.revenue'), flex: 1.4 },
        ]
        // Makes texts for the screen, for single rows as well as for the totals.
        const cellsOf = ({ orders, services, revenue }: Sums) => [
          orders,
          ...(hasServices ? [formatQty(services, locale)] : []),
          formatRupiah(revenue),
        ]
        // Makes the same figures as plain numbers for the file. Orders 3, services 4 and revenue
        // 90000 give [3, 4, 90000], or [3, 90000] without services.
        const figuresOf = ({ orders, services, revenue }: Sums) =>
          hasServices ? [orders, services, revenue] : [orders, revenue]
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rb.staff.revenue'),
              value: formatRupiah(sums.revenue),
              change: change(sums.revenue, before.revenue),
              wide: true,
            },
            ...(hasServices
              ? [
                  {
                    key: 'services',
                    label: t('rb.staff.services'),
                    value: formatQty(sums.services, locale),
                    change: change(sums.services, before.services),
                  },
                ]
              : []),
            { key: 'people', label: t('rb.staff.people'), value: String(named.length) },
            {
              key: 'best',
              label: t('rb.staff.best'),
              value: best?.name ?? '-',
              sub: best && formatRupiah(best.revenue),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rb.staff.chartTitle')} note={t('rb.staff.chartNote')}>
                <HBarList
                  items={rows.map(({ key, label, services, revenue }) => ({
                    key,
                    label,
                    sub: hasServices ? t('rb.svc.times', { count: formatQty(services, locale) }) : undefined,
                    value: revenue,
                  }))}
                  format={formatRupiah}
                />
                {named.length < staff.length && <ReportNote text={t('rb.staff.unnamedNote')} />}
              </ReportSection>
              <ReportSection title={t('rb.staff.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={rows.map((row) => ({ key: row.key, cells: [row.label, ...cellsOf(row)] }))}
                  total={[t('rb.total'), ...cellsOf(sums)]}
                />
              </ReportSection>
              {commission.length > 0 && <CommissionSection rows={commission} />}
            </>
          ),
          // Holds the staff table alone; commission is not part of the file.
          exportCsv: () => ({
            filename: reportFileName('staf', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              rows.map((row) => [row.label, ...figuresOf(row)]),
              [t('rb.total'), ...figuresOf(sums)],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Shows rows that are already filtered and sums exactly those. The total row leaves base and rate
 * blank, since rates differ per person and cannot be added up.
 */
function CommissionSection({ rows }: { rows: readonly CommissionRow[] }) {
  const t = useT()
  const locale = useLocale()
  return (
    <ReportSection title={t('rb.staff.commissionTitle')} note={t('rb.staff.commissionNote')}>
      <DataTable
        columns={[
          { key: 'name', label: t('rb.staff.col.name'), flex: 1.4 },
          { key: 'base', label: t('rb.staff.col.base'), flex: 1.3 },
          { key: 'rate', label: t('rb.staff.col.rate'), flex: 0.8 },
          { key: 'commission', label: t('rb.staff.col.commission'), flex: 1.3 },
        ]}
        rows={rows.map(({ userId, name, base, rateBp, amount }) => ({
          key: userId,
          cells: [name, formatRupiah(base), `${rateText(rateBp, locale)}%`, formatRupiah(amount)],
        }))}
        total={[t('rb.staff.commissionTotal'), '', '', formatRupiah(commissionTotal(rows))]}
      />
    </ReportSection>
  )
}

/**
 * People with a rate of 0 are removed here, so that an empty list means no commission section. The
 * earlier period is reduced to sums, because the tiles compare totals and not single people.
 */
async function loadStaff({ db, range, previous }: ReportLoaderContext) {
  return {
    staff: await loadStaffPerformance(db, range.from, range.to),
    before: sumsOf(await loadStaffPerformance(db, previous.from, previous.to)),
    commission: commissionRows(await loadCommission(db, range.from, range.to)).filter(
      ({ rateBp }) => rateBp > 0,
    ),
  }
}

/**
 * Without the name, one type fits both a staff row and a total, so the same cell functions serve
 * both.
 */
type Sums = Omit<StaffPerformanceRow, 'name'>

/**
 * Services may be fractional quantities, so their sum is rounded again to clear the residue of
 * adding parts such as 0.1 and 0.2.
 */
function sumsOf(rows: readonly Sums[]): Sums {
  return {
    orders: sumOf(rows, 'orders'),
    revenue: sumOf(rows, 'revenue'),
    services: roundQty(sumOf(rows, 'services')),
  }
}
