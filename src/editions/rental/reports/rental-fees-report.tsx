/*
 * Shows the late and damage fees of a period against those of the period before, and who still
 * owes for a return. loadFees reads the totals of both periods and the single rows of the current
 * one, and useReportData passes them through ReportScaffold to the render function. That function
 * answers with null or with the figures, the sections and a CSV export. The totals are summed in
 * SQL while items and debtors are grouped from the rows; they agree because both queries build on
 * the same SQL fragments and the same range.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { ValueRow } from '../../../reports/cards/value-row'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { loadRentalFees } from './rental-fees-store'
import { debtors, feesByItem } from './rental-figures'
import { loadFeeRows } from './rental-report-store'
import { MAX_BARS } from './rental-report-texts'

/** What returns were charged for lateness and damage, and who still owes for one. */
export function RentalFeesReport() {
  const t = useT()
  const report = useReportData(loadFees)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.fees.title')}
      description={t('rr.fees.intro')}
      emptyText={t('rr.fees.empty')}
    >
      {({ fees, before, rows }, { range }) => {
        const { lateFees, lateCount, damage, damageCount, documented, debt } = fees
        const sum = lateFees + damage
        // Debt counts here as well, because it covers whatever a return left on kasbon, not just
        // its fees. A return on time with 40,000 unpaid has a sum of 0 and still gets a report.
        if (sum + debt === 0) return null
        // Rows that left a debt but no fee drop out here, so items can be empty while owing is
        // not. Each section below therefore has a check of its own.
        const items = feesByItem(rows)
        const owing = debtors(rows)
        // The values stay numbers because the donut filters and draws them; the kpis format a
        // copy. With 20,000 for lateness and no damage, both figures appear but the donut gets a
        // single slice.
        const kinds = [
          {
            key: 'late',
            label: t('rr.fees.late'),
            value: lateFees,
            sub: t('rr.fees.lateSub', { count: lateCount }),
            change: change(lateFees, before.lateFees),
          },
          {
            key: 'damage',
            label: t('rr.fees.damage'),
            value: damage,
            sub: t('rr.fees.damageSub', { count: damageCount }),
            change: change(damage, before.damage),
          },
        ]
        // The table and the CSV share these columns, so the cells of both have to keep this order.
        // The CSV adds a fourth for the total of the item.
        const columns = [
          { key: 'item', label: t('rr.col.item') },
          { key: 'late', label: t('rr.fees.col.late'), flex: 1.2 },
          { key: 'damage', label: t('rr.fees.col.damage'), flex: 1.2 },
        ]
        // Returns without a customer count as one debtor, so the number under the debt can be
        // lower than the number of unpaid walk-in returns. The bars stop at MAX_BARS, but the
        // table lists every item: its total line covers the whole period and would not add up
        // under a shortened list.
        return {
          kpis: [
            ...kinds.map((kind) => ({ ...kind, value: formatRupiah(kind.value) })),
            {
              key: 'debt',
              label: t('rr.fees.debt'),
              value: formatRupiah(debt),
              sub: t('rr.fees.debtSub', { count: owing.length }),
              tone: debt > 0 ? 'danger' : undefined,
            },
            {
              key: 'doc',
              label: t('rr.fees.documented'),
              value: `${documented}/${damageCount}`,
              sub: t('rr.fees.documentedSub'),
            },
          ],
          sections: (
            <>
              {sum > 0 && (
                <ReportSection title={t('rr.fees.chartTitle')} note={t('rr.fees.chartNote')}>
                  <DonutChart
                    slices={kinds.filter(({ value }) => value > 0)}
                    format={formatRupiah}
                    centerLabel={t('rr.fees.centerLabel')}
                    accessibilityLabel={t('rr.fees.a11y', {
                      late: formatRupiah(lateFees),
                      damage: formatRupiah(damage),
                    })}
                  />
                </ReportSection>
              )}
              {items.length > 0 && (
                <ReportSection title={t('rr.fees.itemTitle')} note={t('rr.fees.itemNote')}>
                  <HBarList
                    format={formatRupiah}
                    items={items.slice(0, MAX_BARS).map(({ key, name, returns, total }) => ({
                      key,
                      label: name,
                      sub: t('rr.fees.itemSub', { count: returns }),
                      value: total,
                    }))}
                  />
                  <DataTable
                    columns={columns}
                    total={[t('rs.total'), formatRupiah(lateFees), formatRupiah(damage)]}
                    rows={items.map((item) => ({
                      key: item.key,
                      cells: [item.name, formatRupiah(item.lateFees), formatRupiah(item.damage)],
                    }))}
                  />
                </ReportSection>
              )}
              {owing.length > 0 && (
                <ReportSection title={t('rr.fees.debtTitle')} note={t('rr.fees.debtNote')}>
                  {owing.map((debtor) => (
                    <ValueRow
                      key={debtor.key}
                      tone="danger"
                      label={debtor.name || t('rr.walkIn')}
                      sub={t('rr.fees.debtSince', { count: debtor.returns })}
                      value={formatRupiah(debtor.debt)}
                    />
                  ))}
                </ReportSection>
              )}
            </>
          ),
          // Amounts go out as plain numbers, not as formatted text. Fees of 20,000 and 50,000
          // close with a total of 70,000; debts are not part of the export.
          exportCsv: () => ({
            filename: reportFileName('denda-kerusakan', range),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rr.fees.col.total')],
              items.map((item) => [item.name, item.lateFees, item.damage, item.total]),
              [t('rs.total'), lateFees, damage, sum],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The rows must cover the same range as fees, or the table would not match its total line. The
 * previous period needs no rows, since it only feeds the two changes.
 */
async function loadFees({ db, range, previous }: ReportLoaderContext) {
  return {
    fees: await loadRentalFees(db, range.from, range.to),
    before: await loadRentalFees(db, previous.from, previous.to),
    rows: await loadFeeRows(db, range.from, range.to),
  }
}
