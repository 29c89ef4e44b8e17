/*
 * Shows what became of container deposits: key figures, a bar chart of the movements, a list of
 * the containers written off and a CSV export. The deposit totals and the write-offs are loaded
 * for the same range, and the scaffold passes them to a render function that returns all the parts
 * at once. That function gives null when there is nothing to show. One set of amounts feeds both
 * the key figures and the bars, so the two cannot differ.
 */
import { dayIndex } from '../../../../core/format/day'
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { ReportSection } from '../../../../reports/cards/report-section'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { dayLabel } from '../../../../reports/maths/date-texts'
import { AppText } from '../../../../ui/text/app-text'
import { loadDeposit, loadForfeits } from './container-report-store'

/** The deposits that came in, went back or became income, and those still held. */
export function ContainerDepositsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(async ({ db, range }) => ({
    figures: await loadDeposit(db, range),
    forfeits: await loadForfeits(db, range),
  }))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.dep.title')}
      description={t('ra.dep.intro')}
      emptyText={t('ra.dep.empty')}
    >
      {({ figures: { held, taken, refunded: back, forfeited: forfeit }, forfeits }, { range, offsetMs }) => {
        // Deposits still held are enough to show the report, even if none were taken, returned or
        // forfeited in the period.
        if (held + taken + back + forfeit === 0) return null
        // The names of these properties also complete the translation keys, as in
        // `ra.dep.kpi.back`, so renaming one means renaming its texts too.
        const amounts = { held, taken, back, forfeit }
        // Builds one key figure from its name. The chart calls it again for the detail of each
        // bar, which keeps both wordings the same. The chart leaves out `held`, since that is a
        // balance and not a movement.
        const kpi = (key: keyof typeof amounts) => ({
          key,
          label: t(`ra.dep.kpi.${key}`),
          value: formatRupiah(amounts[key]),
          sub: t(`ra.dep.kpi.${key}Sub`),
        })
        return {
          kpis: [
            { ...kpi('held'), wide: true },
            kpi('taken'),
            kpi('back'),
            { ...kpi('forfeit'), tone: forfeit > 0 ? 'success' : undefined, wide: true },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.dep.chartTitle')} note={t('ra.dep.chartNote')}>
                <BarChartV2
                  bars={(['taken', 'back', 'forfeit'] as const).map((key) => ({
                    label: t(`ra.dep.bar.${key}`),
                    value: amounts[key],
                    detail: kpi(key).label,
                    sub: kpi(key).sub,
                  }))}
                  format={formatRupiah}
                  accessibilityLabel={t('ra.dep.a11y', {
                    taken: formatRupiah(taken),
                    back: formatRupiah(back),
                    forfeit: formatRupiah(forfeit),
                  })}
                />
              </ReportSection>
              <ReportSection title={t('ra.dep.listTitle')} note={t('ra.dep.listNote')}>
                {forfeits.length === 0 ? (
                  <AppText tone="secondary">{t('ra.dep.noForfeit')}</AppText>
                ) : (
                  <HBarList
                    items={forfeits.map(({ id, customerName, name, lostQty, forfeited }) => ({
                      key: id,
                      label: customerName,
                      sub: t('ra.dep.listSub', { name, count: lostQty }),
                      value: forfeited,
                    }))}
                    format={formatRupiah}
                  />
                )}
              </ReportSection>
            </>
          ),
          // The cells of each row must follow the order of the column names above them. Amounts
          // stay plain numbers without currency formatting, and `offsetMs` turns the time of the
          // loss into a local day. In the closing row the lost containers are summed from the
          // list, the amount is the forfeited total of the key figure, and the date is left null.
          exportCsv: () => ({
            filename: reportFileName('jaminan-kemasan', range),
            csv: tableToCsv(
              (['name', 'lost', 'amount', 'date'] as const).map((key) => t(`ra.dep.col.${key}`)),
              forfeits.map(({ customerName, name, lostQty, forfeited, lostAt }) => [
                `${customerName} (${name})`,
                lostQty,
                forfeited,
                dayLabel(dayIndex(lostAt, offsetMs), locale),
              ]),
              [t('rs.total'), sumOf(forfeits, 'lostQty'), forfeit, null],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
