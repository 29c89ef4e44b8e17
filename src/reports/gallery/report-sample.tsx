/*
 * A made-up rent report goes through the hook and scaffold of the period reports, over a database
 * that holds nothing. The chosen ending reaches the loader through a ref, and the loader then
 * answers, returns zero, never settles or throws. The scaffold turns that into figures, the empty
 * state, waiting or the failure with its retry button.
 */
import { useRef, useState } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { DatabaseContext } from '../../core/database/database-context'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import { tableToCsv } from '../../platform/files/csv'
import { ChipGroup } from '../../ui/controls/chips'
import { DataTable } from '../cards/data-table'
import { ReportSection } from '../cards/report-section'
import { reportFileName } from '../frame/report-file'
import { rangeDays } from '../frame/report-period'
import { ReportScaffold } from '../frame/report-scaffold'
import { useReportData } from '../frame/use-report-data'
import { rangeText } from '../maths/date-texts'

/** The page of a report in each of its states. The chips say how its next load ends. */
export function ReportSample() {
  // The provider stands above `RentReport` because a component's own hooks cannot see a context
  // that it provides itself.
  return (
    <DatabaseContext value={NO_SHOP}>
      <RentReport />
    </DatabaseContext>
  )
}

function RentReport() {
  const t = useT()
  const locale = useLocale()
  const [ending, setEnding] = useState('answers')
  // The ref is the same object in each render, so a tap changes no argument of the loader. The
  // state beside it only marks the chip.
  const nextEnding = useRef(ending)
  const report = useReportData(async ({ range }, { current }: typeof nextEnding) => {
    if (current === 'fails') throw new Error('The sample load failed')
    // Never settles, so the skeleton stays, or the earlier figures stay dimmed.
    if (current === 'hangs') await new Promise(() => {})
    // Zero can stand for empty because `rangeDays` gives at least 1; seven days make 350,000.
    return current === 'is empty' ? 0 : rangeDays(range) * 50_000
  }, nextEnding)
  return (
    <>
      <ChipGroup
        options={['answers', 'is empty', 'hangs', 'fails'].map((value) => ({ value, label: value }))}
        value={ending}
        onChange={(value) => {
          nextEnding.current = value
          setEnding(value)
        }}
      />
      <ReportScaffold report={report} title="Sewa" description="Sewa kios Rp 50.000 per hari.">
        {(rent, { range }) => {
          if (rent === 0) return null
          // The range comes with the reading, so the dates still fit the rent while another period
          // loads.
          const days = rangeText(range, locale)
          return {
            kpis: [{ key: 'rent', label: 'Sewa', value: formatRupiah(rent), wide: true }],
            sections: (
              <ReportSection title="Rincian">
                <DataTable
                  columns={[
                    { key: 'days', label: 'Periode' },
                    { key: 'rent', label: t('rs.total') },
                  ]}
                  rows={[{ key: days, cells: [days, formatRupiah(rent)] }]}
                />
              </ReportSection>
            ),
            exportCsv: () => ({
              filename: reportFileName('sewa', range),
              csv: tableToCsv(['Periode', t('rs.total')], [[days, rent]]),
            }),
          }
        }}
      </ReportScaffold>
    </>
  )
}

/**
 * `getFirst` finds no change count before or after a reading; the two compare equal, and
 * `readSteadily` reads once.
 */
const NO_SHOP: ShopDatabase = {
  run: async () => ({ changes: 0 }),
  exec: async () => {},
  getFirst: async () => null,
  getAll: async () => [],
  exclusiveTransaction: (task) => task(NO_SHOP),
  readFrozen: (task) => task(NO_SHOP),
}
