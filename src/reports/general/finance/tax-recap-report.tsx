/*
 * Loads the tax figures of the chosen period and turns them into KPI cards, a step-by-step
 * summary, a day table and a CSV export. The loader hands over days, totals and rates; the render
 * function given to ReportScaffold receives them with the range and returns either null or one
 * object holding kpis, sections and exportCsv. Screen and export are built from the same days and
 * totals, so they agree. The tax label from the settings is woven into the texts and heads the tax
 * column.
 */
import { formatRupiah } from '../../../core/format/money'
import { withComma } from '../../../core/format/numbers'
import { useAppStore } from '../../../core/shop/app-store'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { ValueRow } from '../../cards/value-row'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { dayLabel } from '../../maths/date-texts'
import { stepText } from '../../maths/profit-loss'
import { stepsToBase, type TaxFigures } from '../../maths/tax-sums'
import { loadTaxRecap } from './finance-store'

/** The tax and the service charge that were collected, day by day. */
export function TaxRecapReport() {
  const t = useT()
  const locale = useLocale()
  // A label of nothing but spaces is trimmed to an empty string, and || then picks PPN; with ??
  // the blank would stay and leave gaps in the texts and an unnamed column.
  const name = useAppStore(({ settings }) => settings.taxLabel.trim() || 'PPN')
  const report = useReportData(({ db, range, offsetMs }) => loadTaxRecap(db, range.from, range.to, offsetMs))
  return (
    <ReportScaffold
      report={report}
      title={t('rc.tax.title')}
      description={t('rc.tax.intro', { name })}
      emptyText={t('rc.tax.none', { name })}
    >
      {({ days, totals, rates }, { range }) => {
        // One positive amount is enough to show the report: a shop that collects a service charge
        // but no tax still gets it.
        if (totals.tax <= 0 && totals.serviceCharge <= 0) return null
        const tax = formatRupiah(totals.tax)
        const service = formatRupiah(totals.serviceCharge)
        const base = formatRupiah(totals.base)
        const revenue = formatRupiah(totals.revenue)
        // Looked up by the key of each step that stepsToBase returns, so a step added there needs
        // its label here as well.
        const stepLabels = {
          untaxed: t('rc.tax.minusUntaxed', { name }),
          tax: t('rc.tax.minus', { name }),
          service: t('rc.tax.minusService', { name }),
          rounding: t('total.rounding'),
        }
        // With no rates the join yields an empty string, which || turns into undefined, so the
        // card gets no sub text. The summary starts at the revenue, lists the steps and ends at
        // the base.
        return {
          kpis: [
            {
              key: 'tax',
              label: t('rc.tax.collected', { name }),
              value: tax,
              sub: rates.map((rate) => `${withComma(rate)}%`).join(', ') || undefined,
            },
            { key: 'service', label: t('rc.tax.service'), value: service },
            { key: 'base', label: t('rc.tax.base'), value: base, sub: t('rc.tax.baseNote') },
            { key: 'revenue', label: t('rc.tax.revenue'), value: revenue },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.tax.summaryTitle')}>
                <ValueRow label={t('rc.tax.col.revenue')} value={revenue} />
                {stepsToBase(totals).map(({ key, amount }) => (
                  <ValueRow
                    key={key}
                    label={stepLabels[key]}
                    value={stepText({ amount, total: false }, formatRupiah)}
                  />
                ))}
                <ValueRow label={t('rc.tax.base')} value={base} strong />
              </ReportSection>
              <ReportSection title={t('rc.tax.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'date', label: t('rc.tax.col.date'), flex: 1.2 },
                    { key: 'base', label: t('rc.tax.col.base'), flex: 1.5 },
                    { key: 'tax', label: name, flex: 1.2 },
                    { key: 'service', label: t('rc.tax.serviceShort'), flex: 1.2 },
                  ]}
                  rows={days.map((row) => ({
                    key: String(row.day),
                    cells: [dayLabel(row.day, locale), ...partsOf(row).map(formatRupiah)],
                  }))}
                  total={[t('rs.total'), base, tax, service]}
                />
              </ReportSection>
              <ReportNote text={t('rc.tax.footnote')} />
            </>
          ),
          // The amounts stay plain numbers here, unlike the formatted table cells. The file also
          // carries the order count and the revenue, which the day table leaves out.
          exportCsv: () => ({
            filename: reportFileName('pajak', range),
            csv: tableToCsv(
              [
                t('rc.tax.col.date'),
                t('rc.tax.col.orders'),
                t('rc.tax.col.base'),
                name,
                t('rc.tax.service'),
                t('rc.tax.col.revenue'),
              ],
              days.map((row) => [dayLabel(row.day, locale), row.orders, ...partsOf(row), row.revenue]),
              [t('rs.total'), totals.orders, ...partsOf(totals), totals.revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Sets the order of the three amounts for the table rows, the CSV rows and the CSV total: base
 * 100000, tax 11000 and service charge 5000 give [100000, 11000, 5000]. The headings, and the
 * table's total row that is written out by hand, have to follow the same order.
 */
const partsOf = ({ base, tax, serviceCharge }: TaxFigures) => [base, tax, serviceCharge]
