/*
 * Shows how each account's balance moved over the chosen range. loadAccountFlows supplies the rows
 * through useReportData, and ReportScaffold hands them to the render function, which builds the
 * headline figures, one section per account and the CSV from that same array. A section runs from
 * opening through the moves to closing; money in and out per account appear only in the export.
 */
import { formatRupiah, signedRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { loadAccountFlows } from './konter-report-store'

/**
 * Each name serves both as a field of the flow built by accountFlows and as the end of an
 * `rk.col.` text key, so a new move needs both. The order here sets the table rows and the last
 * CSV columns.
 */
const MOVES = ['txn', 'topUp', 'adjust'] as const
/**
 * These are text keys for the header only. The values are listed separately in exportCsv and must
 * keep this order; 'in' and 'out' head moneyIn and moneyOut.
 */
const CSV_COLUMNS = ['account', 'kind', 'opening', 'in', 'out', 'closing', ...MOVES] as const

/** Each account from its opening to its closing balance, to hold against the bank's statement. */
export function KonterAccountsReport() {
  const t = useT()
  const report = useReportData(loadFlows)
  return (
    <ReportScaffold
      report={report}
      title={t('rk.acc.title')}
      description={t('rk.acc.intro')}
      emptyText={t('rk.acc.empty')}
    >
      {(flows, { range }) => {
        // An account without movements still gets a row, so a quiet range does not end here; only
        // a list without accounts does.
        if (flows.length === 0) return null
        // A void raises both money figures but not the transaction line: -92 and +92 add 92 to in
        // and 92 to out, yet give 0 under txn.
        return {
          kpis: [
            {
              key: 'closing',
              label: t('rk.acc.kpi.closing'),
              value: formatRupiah(sumOf(flows, 'closing')),
              sub: t('rk.acc.kpi.closingSub'),
              wide: true,
            },
            {
              key: 'in',
              label: t('rk.acc.kpi.in'),
              value: formatRupiah(sumOf(flows, 'moneyIn')),
              sub: t('rk.acc.kpi.inSub'),
            },
            {
              key: 'out',
              label: t('rk.acc.kpi.out'),
              value: formatRupiah(sumOf(flows, 'moneyOut')),
              sub: t('rk.acc.kpi.outSub'),
            },
          ],
          sections: flows.map((flow) => (
            <ReportSection key={flow.id} title={flow.name} note={t(`konter.kind.${flow.kind}`)}>
              <DataTable
                columns={[
                  { key: 'l', label: t('rk.col.part'), flex: 1.6 },
                  { key: 'v', label: t('rk.col.amount'), flex: 1.4 },
                ]}
                rows={[
                  { key: 'opening', cells: [t('rk.col.opening'), formatRupiah(flow.opening)] },
                  ...MOVES.map((key) => ({
                    key,
                    cells: [t(`rk.col.${key}`), flow[key] === 0 ? formatRupiah(0) : signedRupiah(flow[key])],
                  })),
                ]}
                total={[t('rk.col.closing'), formatRupiah(flow.closing)]}
              />
            </ReportSection>
          )),
          // Amounts are exported as plain numbers, without rupiah formatting, so a spreadsheet can
          // calculate with them.
          exportCsv: () => ({
            filename: reportFileName('konter-mutasi-saldo', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((column) => t(`rk.col.${column}`)),
              flows.map((flow) => [
                flow.name,
                t(`konter.kind.${flow.kind}`),
                flow.opening,
                flow.moneyIn,
                flow.moneyOut,
                flow.closing,
                ...MOVES.map((move) => flow[move]),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Kept outside the component so that every render passes useReportData the same function.
 */
const loadFlows = ({ db, range }: ReportLoaderContext) => loadAccountFlows(db, range.from, range.to)
