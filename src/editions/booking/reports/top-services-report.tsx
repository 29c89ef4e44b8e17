/*
 * Draws a report of the services sold in a period: headline figures, a bar list, a table and a CSV
 * file. loadTopServices reads the period and the one before it, and the render callback ranks and
 * sums the loaded rows. The selected chip is component state and not part of the load, so changing
 * it ranks the same rows anew. Bars, table and file all take their rows from that one ranking,
 * which keeps them in the same order.
 */
import { useState } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { ChipGroup } from '../../../ui/controls/chips'
import { durationText } from './report-spans'
import {
  loadServiceSales,
  rankServices,
  SERVICE_FIGURES,
  type ServiceFigure,
  serviceTotals,
} from './service-sales-store'

/** The services that were sold, by their number, their sales or their working time. */
export function TopServicesReport() {
  const t = useT()
  const locale = useLocale()
  const [figure, setFigure] = useState<ServiceFigure>('qty')
  const report = useReportData(loadTopServices)
  // Keyed by the values of ServiceFigure, so the bar list can look up the formatter both for the
  // chosen figure and for the one beside it.
  const formats = {
    qty: (qty: number) => t('rb.svc.times', { count: formatQty(qty, locale) }),
    revenue: formatRupiah,
    minutes: (minutes: number) => durationText(minutes, locale),
  }
  // Serves the rows and the totals alike. The cells must stay in the order of the columns after
  // the name. The replacement joins a digit to the word after it: in a text like "2 h 30 min" only
  // the space before the 30 can still break.
  const cellsOf = ({ qty, revenue, minutes }: Record<ServiceFigure, number>) => [
    formatQty(qty, locale),
    formatRupiah(revenue),
    // A narrow column breaks between the hours and the minutes only.
    durationText(minutes, locale).replace(/(\d) /g, '$1\u00a0'),
  ]
  return (
    <ReportScaffold
      report={report}
      title={t('rb.svc.title')}
      description={t('rb.svc.intro')}
      emptyText={t('rb.svc.empty')}
    >
      {({ services, before }, { range }) => {
        // Only the chosen period counts here; sales in the previous period alone still give null.
        if (services.length === 0) return null
        const ranked = rankServices(services, figure)
        const totals = serviceTotals(services)
        // The small text under a bar never repeats the bar's own figure: revenue goes beside the
        // quantity, and the quantity beside revenue or minutes.
        const beside = figure === 'qty' ? 'revenue' : 'qty'
        // The labels head the CSV file too, so a new column also needs a cell in cellsOf and a
        // value in both the rows and the total of the export.
        const columns = [
          { key: 'name', label: t('rb.svc.col.name'), flex: 1.8 },
          { key: 'qty', label: t('rb.svc.col.qty') },
          { key: 'revenue', label: t('rb.svc.col.revenue'), flex: 1.4 },
          { key: 'minutes', label: t('rb.svc.col.minutes'), flex: 1.2 },
        ]
        // The bars stop at ten, while the totals and the number of kinds cover everything: with 14
        // services the list gets 10 bars, but its total is that of all 14.
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rb.svc.revenue'),
              value: formatRupiah(totals.revenue),
              change: change(totals.revenue, before.revenue),
              sub: t('rb.svc.revenueSub'),
              wide: true,
            },
            {
              key: 'qty',
              label: t('rb.svc.qty'),
              value: formatQty(totals.qty, locale),
              change: change(totals.qty, before.qty),
            },
            { key: 'minutes', label: t('rb.svc.minutes'), value: durationText(totals.minutes, locale) },
            { key: 'kinds', label: t('rb.svc.kinds'), value: String(ranked.length) },
          ],
          sections: (
            <>
              <ReportSection title={t('rb.svc.chartTitle')} note={t('rb.svc.chartNote')}>
                <ChipGroup
                  scroll
                  options={SERVICE_FIGURES.map((value) => ({ value, label: t(`rb.svc.sort.${value}`) }))}
                  value={figure}
                  onChange={setFigure}
                />
                <HBarList
                  items={ranked.slice(0, 10).map((row) => ({
                    key: row.key,
                    label: row.name,
                    value: row[figure],
                    sub: formats[beside](row[beside]),
                  }))}
                  format={formats[figure]}
                  total={totals[figure]}
                />
              </ReportSection>
              <ReportSection title={t('rb.svc.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={ranked.map((row) => ({ key: row.key, cells: [row.name, ...cellsOf(row)] }))}
                  total={[t('rb.total'), ...cellsOf(totals)]}
                />
              </ReportSection>
            </>
          ),
          // The file gets plain numbers instead of formatted text, and every ranked service
          // instead of the first ten.
          exportCsv: () => ({
            filename: reportFileName('layanan', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              ranked.map(({ name, qty, revenue, minutes }) => [name, qty, revenue, minutes]),
              [t('rb.total'), totals.qty, totals.revenue, totals.minutes],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The earlier period is reduced to its totals at once, since it is only used for the comparison in
 * the headline figures.
 */
async function loadTopServices({ db, range, previous }: ReportLoaderContext) {
  return {
    services: await loadServiceSales(db, range.from, range.to),
    before: serviceTotals(await loadServiceSales(db, previous.from, previous.to)),
  }
}
