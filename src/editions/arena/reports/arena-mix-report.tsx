/*
 * Sets the rent of paid sessions against the snacks sold in the same period, as key figures, a
 * donut and a CSV file. Both amounts are chosen by the time of payment, so they cover the same
 * sales whenever the play took place. The figures are worked out once in rentVsSnacks and then
 * only labelled and formatted here.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { pctText } from '../../../reports/maths/number-texts'
import { rentVsSnacks } from './arena-figures'
import { loadPaidSessions, loadProductSales } from './arena-report-store'

/** What play time brings in, against snacks and drinks. */
export function ArenaMixReport() {
  const t = useT()
  // The sessions alone are enough, as the rent is not split by station here.
  const report = useReportData(async ({ db, range: { from, to } }) =>
    rentVsSnacks(await loadPaidSessions(db, from, to), await loadProductSales(db, from, to)),
  )
  return (
    <ReportScaffold
      report={report}
      title={t('rarena.mix.title')}
      description={t('rarena.mix.intro')}
      emptyText={t('rarena.empty')}
    >
      {({ rent, snacks, sessions, perSession, rentShare }, { range }) => {
        // The share is null when rent and snacks together are not above zero. This check has to
        // come before the parts, where 1 - null would give snacks a share of 1.
        if (rentShare === null) return null
        // Cards, donut and export share these parts, so their amounts cannot differ. Rent of
        // 15.000 and snacks of 15.000 give each a share of 0.5.
        const parts = [
          { key: 'rent', label: t('rarena.rent'), value: rent, share: rentShare },
          { key: 'snacks', label: t('rarena.snacks'), value: snacks, share: 1 - rentShare },
        ]
        // The amount per session leaves out snacks sold without one, so multiplied by the sessions
        // it can stay below the two amounts together.
        return {
          kpis: [
            ...parts.map(({ key, label, value, share }) => ({
              key,
              label,
              value: formatRupiah(value),
              sub: pctText(share),
            })),
            {
              key: 'per',
              label: t('rarena.mix.perSession'),
              value: formatRupiah(perSession),
              sub: t('rarena.revenue.sessions', { count: sessions }),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rarena.mix.chartTitle')} note={t('rarena.mix.note')}>
                <DonutChart
                  slices={parts}
                  format={formatRupiah}
                  centerLabel={t('rarena.col.total')}
                  accessibilityLabel={t('rarena.mix.a11y', {
                    rent: formatRupiah(rent),
                    snacks: formatRupiah(snacks),
                  })}
                />
              </ReportSection>
              <ReportNote text={t('rarena.mix.helper')} />
            </>
          ),
          // The amounts go out as bare numbers, not as formatted rupiah.
          exportCsv: () => ({
            filename: reportFileName('sewa-vs-jajan', range),
            csv: tableToCsv(
              [t('rarena.col.kind'), t('rarena.col.total')],
              parts.map(({ label, value }) => [label, value]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
