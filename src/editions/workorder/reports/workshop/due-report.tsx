/*
 * Shows the vehicles that are overdue for service or fall due within a chosen number of days, as
 * key figures, a table and a CSV export. The chosen horizon goes to the loader, and the scaffold
 * hands the loaded result to the render function, which builds all three from that one result.
 * There is no period to pick, since the list is a snapshot seen from today.
 */
import { useState } from 'react'
import { formatReceiptDay } from '../../../../core/format/clock'
import { joinPresent } from '../../../../core/format/words'
import { useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { CONTROLS_BLEED } from '../../../../reports/frame/period-selector'
import { snapshotFileName } from '../../../../reports/frame/report-file'
import { SnapshotScaffold } from '../../../../reports/frame/report-scaffold'
import { useSnapshot } from '../../../../reports/frame/use-report-data'
import { dateKey } from '../../../../sales/checkout/document-numbers'
import { ChipGroup } from '../../../../ui/controls/chips'
import { dueText } from '../../vehicles/service-due-chip'
import { formatKm, vehicleName, vehicleTitle } from '../../vehicles/vehicle-rules'
import { DUE_HORIZONS, loadDueList } from './due-store'

/** The vehicles whose regular service has come. */
export function BengkelDueReport() {
  const t = useT()
  // The type admits only the values of DUE_HORIZONS, so the start value has to be one of them.
  const [horizon, setHorizon] = useState<(typeof DUE_HORIZONS)[number]>(14)
  const report = useSnapshot(loadDueList, horizon)
  return (
    <SnapshotScaffold
      report={report}
      title={t('rbk.due.title')}
      description={t('rbk.due.intro')}
      emptyTitle={t('rbk.due.emptyTitle')}
      emptyText={t('rbk.due.empty')}
      controls={
        <ChipGroup
          scroll
          bleed={CONTROLS_BLEED}
          options={DUE_HORIZONS.map((days) => ({ value: days, label: t('rbk.due.horizon', { days }) }))}
          value={horizon}
          onChange={setHorizon}
        />
      }
    >
      {(due) => {
        // Past this point the list has rows. Overdue and soon together make up the whole list,
        // with a vehicle due today (0 days) under soon, while reminded overlaps both. The texts
        // take the horizon from the result, so they name the one the figures were counted with.
        if (due.list.length === 0) return null
        return {
          kpis: (['overdue', 'soon', 'reminded'] as const).map((key) => ({
            key,
            label: t(`rbk.due.${key}`),
            value: String(due[key]),
            sub: t(`rbk.due.${key}Sub`, { days: due.horizon }),
            tone: key === 'overdue' && due.overdue > 0 ? 'danger' : undefined,
          })),
          sections: (
            <ReportSection title={t('rbk.due.listTitle')} note={t('rbk.due.listNote')}>
              <DataTable
                columns={[
                  { key: 'vehicle', label: t('rbk.col.vehicle') },
                  { key: 'due', label: t('rbk.col.due'), flex: 1.3 },
                ]}
                rows={due.list.map((row) => ({
                  key: row.id,
                  cells: [
                    joinPresent([
                      vehicleTitle(row),
                      row.customerName,
                      row.nextServiceKm !== null && formatKm(row.nextServiceKm),
                    ]),
                    dueText(t, row.days) + (row.isReminded ? ' ✓' : ''),
                  ],
                  tone: row.days < 0 ? 'danger' : undefined,
                }))}
              />
            </ReportSection>
          ),
          // Days and kilometres go out as plain numbers, without the units and words of the table.
          // The cells are matched to CSV_COLUMNS by position alone, so a column added or moved
          // there needs the same change here. The date in the file name is that of the export, not
          // of the loading.
          exportCsv: () => ({
            filename: snapshotFileName('jatuh-tempo-servis', dateKey(new Date())),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(key)),
              due.list.map((row) => [
                row.plate,
                vehicleName(row),
                row.customerName,
                row.customerPhone,
                formatReceiptDay(row.nextServiceAt),
                row.days,
                row.nextServiceKm,
                row.lastServisAt === null ? '' : formatReceiptDay(row.lastServisAt),
              ]),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Translation keys, not row fields. Being declared below the component is fine, as they are read
 * only when an export runs.
 */
const CSV_COLUMNS = [
  'veh.plate',
  'rbk.col.vehicle',
  'veh.owner',
  'customer.phone',
  'rbk.col.due',
  'rbk.col.days',
  'veh.nextKm',
  'rbk.col.lastServis',
] as const
