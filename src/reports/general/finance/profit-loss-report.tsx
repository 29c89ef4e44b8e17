/*
 * Loads the sums of the chosen period and of the one before, and turns both into steps with
 * profitLossSteps. The current steps feed the chart, the table and the CSV file, so the three
 * agree; the earlier ones serve only the changes shown in the key figures. Notes below the table
 * appear when the figure they explain is present.
 */
import { formatRupiah } from '../../../core/format/money'
import type { Translator } from '../../../i18n/translate'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import type { KpiItem } from '../../cards/kpi-grid'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { ValueRow } from '../../cards/value-row'
import { WaterfallChart } from '../../charts/waterfall-chart'
import { reportFileName } from '../../frame/report-file'
import { wholeDays } from '../../frame/report-period'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { marginText } from '../../maths/number-texts'
import { type ProfitLossFigures, profitLossSteps, stepText } from '../../maths/profit-loss'
import { sumExpenses } from '../../overview/overview-store'
import { hasPlExtras } from '../../overview/profit-extras'
import { loadProfitLoss } from './profit-loss-store'

/** From the sales before discount down to the net profit, one figure at a time. */
export function ProfitLossReport() {
  const t = useT()
  // The order inside the spread matters: the expenses summed over wholeDays(previous) replace
  // those that loadProfitLoss summed for the bare bounds. Both periods must load before there is
  // anything to compare.
  const report = useReportData(async ({ db, range, previous }) => ({
    sums: await loadProfitLoss(db, range.from, range.to),
    before: profitLossSteps({
      ...(await loadProfitLoss(db, previous.from, previous.to)),
      expenses: await sumExpenses(db, wholeDays(previous)),
    }),
  }))
  return (
    <ReportScaffold report={report} title={t('rc.profitLoss.title')} description={t('rc.pl.intro')}>
      {({ sums, before }, { range }) => {
        // Goods that were given away, or refunded and not put back, are a loss without a sale.
        if (sums.orders === 0 && sums.expenses === 0 && sums.cogs === 0 && !hasPlExtras(sums)) return null
        // Returns the ordered steps along with named figures such as netProfit and margin, which
        // the key figures and the last CSV rows read directly.
        const now = profitLossSteps(sums)
        // The label is attached once here, so a step has the same name on screen and in the file.
        const steps = now.steps.map((step) => ({ ...step, label: t(`rc.pl.step.${step.key}`) }))
        // The optional figures are tested against undefined and not for being above zero, so a
        // note also appears where such a figure is 0. The warning about missing costs needs at
        // least one line without a cost.
        return {
          kpis: kpisOf(now, before, t),
          sections: (
            <>
              <ReportSection title={t('rc.pl.chartTitle')} note={t('rc.pl.chartNote')}>
                <WaterfallChart steps={steps} format={formatRupiah} />
              </ReportSection>
              <ReportSection title={t('rc.pl.tableTitle')}>
                {steps.map((step) => (
                  <ValueRow
                    key={step.key}
                    label={step.label}
                    value={stepText(step, formatRupiah)}
                    strong={step.key === 'grossProfit' || step.key === 'netProfit'}
                    tone={step.key === 'netProfit' && step.amount < 0 ? 'danger' : 'default'}
                  />
                ))}
              </ReportSection>
              {sums.uncostedLines > 0 && (
                <ReportNote text={t('report.costWarning', { count: sums.uncostedLines })} tone="danger" />
              )}
              <ReportNote text={t('rc.pl.footnote')} />
              {sums.konterIncome !== undefined && <ReportNote text={t('rc.pl.note.konterIncome')} />}
              {sums.forfeitedDeposits !== undefined && (
                <ReportNote text={t('rc.pl.note.forfeitedDeposits')} />
              )}
              {sums.stockLoss !== undefined && <ReportNote text={t('rc.pl.note.stockLoss')} />}
            </>
          ),
          // Amounts go out as plain numbers, so a spreadsheet can add them up, while both margins
          // are written as text. The steps include subtotals such as grossProfit, so adding the
          // whole column would count sales more than once.
          exportCsv: () => ({
            filename: reportFileName('laba-rugi', range),
            csv: tableToCsv(
              [t('rc.pl.col.item'), t('rc.pl.col.amount')],
              [
                ...steps.map(({ label, amount }) => [label, amount]),
                [t('rc.pl.col.margin'), percentText(now.margin)],
                [t('rc.pl.col.netMargin'), percentText(now.netMargin)],
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

function kpisOf(now: ProfitLossFigures, before: ProfitLossFigures, t: Translator): KpiItem[] {
  // The name serves both as the key of the label and as the field read from the two periods, so a
  // card cannot compare one figure while naming another.
  const figure = (name: 'netProfit' | 'netSales' | 'grossProfit') => ({
    label: t(`rc.pl.step.${name}`),
    value: formatRupiah(now[name]),
    change: change(now[name], before[name]),
  })
  // Net profit comes first and wide, and turns to the danger tone only below zero; a result of
  // exactly 0 keeps the default.
  return [
    {
      key: 'net',
      ...figure('netProfit'),
      sub: t('rc.pl.netMargin', { percent: percentText(now.netMargin) }),
      tone: now.netProfit < 0 ? 'danger' : 'default',
      wide: true,
    },
    { key: 'sales', ...figure('netSales') },
    { key: 'gross', ...figure('grossProfit'), sub: t('rc.pl.margin', { percent: percentText(now.margin) }) },
  ]
}

// With a decimal comma in both languages, like the rupiah beside it.
const percentText = (fraction: number) => marginText(fraction, 'id')
