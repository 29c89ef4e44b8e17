/*
 * Lists batches that have expired or will within a chosen number of days, with their value in
 * total and by bucket. The chosen horizon is local state that starts from the shop's setting and
 * is passed to the loader. `loadExpiring` fetches the lots, names them and lets `bucketLots` sort
 * them into buckets; its rows feed the table and the export, its totals the chart and the key
 * figures.
 */
import { useState } from 'react'
import { alertHorizon, listExpiringLots } from '../../catalog/batches/batch-action-store'
import {
  bucketLots,
  EXPIRY_ALERT_DAYS,
  EXPIRY_BUCKETS,
  edLabel,
  resolveExpiryAlertDays,
} from '../../catalog/batches/expiry-buckets'
import { formatQty } from '../../catalog/products/quantities'
import { toIsoDate } from '../../core/format/dates'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import { tableToCsv } from '../../platform/files/csv'
import { useTheme, useTones } from '../../theme/tokens'
import { ChipGroup } from '../../ui/controls/chips'
import { DataTable } from '../cards/data-table'
import { ReportSection } from '../cards/report-section'
import { HBarList } from '../charts/h-bar-list'
import { SnapshotScaffold } from '../frame/report-scaffold'
import { sumOf } from '../frame/row-sums'
import { type SnapshotLoaderContext, useSnapshot } from '../frame/use-report-data'

/** The batches that have expired or soon will, at cost. */
export function ObatExpiringReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  // Looked up by bucket key in the chart, so each key in `EXPIRY_BUCKETS` needs a colour here.
  const colors = {
    expired: useTheme().danger,
    d30: toneOf('orange').fg,
    d60: toneOf('amber').fg,
    d90: toneOf('blue').fg,
  }
  // The setting counts only as the initial state. A later change to it does not move the horizon
  // while this screen stays mounted, and choosing a chip does not write to the setting. The store
  // hook still runs on every render, as the order of hooks requires.
  const [horizon, setHorizon] = useState(
    resolveExpiryAlertDays(useAppStore(({ settings }) => settings.expiryAlertDays)),
  )
  // The horizon reaches `loadExpiring` as its second argument.
  const report = useSnapshot(loadExpiring, horizon)
  const batches = (count: number) => t('obat.batchCount', { count })

  return (
    <SnapshotScaffold
      report={report}
      title={t('ro.expiring.title')}
      description={t('ro.expiring.intro')}
      emptyText={t('obat.expiryEmpty')}
      controls={
        <ChipGroup
          options={EXPIRY_ALERT_DAYS.map((days) => ({
            value: days,
            label: t('obat.alertDaysOption', { days }),
          }))}
          value={horizon}
          onChange={setHorizon}
        />
      }
    >
      {({ rows, totals }) => {
        // No rows means no content; the scaffold has been given its own text for an empty report.
        if (rows.length === 0) return null
        // The parts that a bucket's key figure and its chart bar have in common. Each caller adds
        // the value, as text for the figure and as a number for the bar, which formats it itself.
        const groupOf = (key: keyof typeof totals) => ({
          key,
          label: t(`obat.bucket.${key}`),
          sub: batches(totals[key].count),
        })
        // The first figure sums all rows, expired ones included, so the figures beside it are
        // parts of it and must not be added to it. The red tone depends on the number of expired
        // batches and not on their value: one batch with a cost of 0 is still marked. Buckets
        // without batches get no bar.
        return {
          kpis: [
            {
              key: 'atRisk',
              label: t('ro.expiring.atRisk'),
              value: formatRupiah(sumOf(rows, 'value')),
              sub: batches(rows.length),
              wide: true,
            },
            {
              ...groupOf('expired'),
              value: formatRupiah(totals.expired.value),
              tone: totals.expired.count > 0 ? 'danger' : undefined,
            },
            { ...groupOf('d30'), value: formatRupiah(totals.d30.value) },
          ],
          sections: (
            <>
              <ReportSection title={t('ro.expiring.chartTitle')} note={t('ro.expiring.chartNote')}>
                <HBarList
                  showRank={false}
                  format={formatRupiah}
                  items={EXPIRY_BUCKETS.filter((key) => totals[key].count > 0).map((key) => ({
                    ...groupOf(key),
                    value: totals[key].value,
                    color: colors[key],
                  }))}
                />
              </ReportSection>
              <ReportSection title={t('ro.expiring.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'item', label: t('rr.col.item') },
                    { key: 'ed', label: t('ro.col.ed'), flex: 1.2 },
                    { key: 'qty', label: t('ro.col.qty') },
                    { key: 'value', label: t('ro.col.value'), flex: 1.3 },
                  ]}
                  rows={rows.map((lot) => ({
                    key: lot.key,
                    cells: [
                      lot.batchNo ? `${lot.item}\n${t('obat.batchNo', { no: lot.batchNo })}` : lot.item,
                      edLabel(lot.expiryAt),
                      `${formatQty(lot.qty, locale)} ${lot.unit}`,
                      formatRupiah(lot.value),
                    ],
                    tone: lot.bucket === 'expired' ? 'danger' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // The date in the name is that of the export, not of the moment the rows were loaded.
          // The batch number has a column of its own here, while the table puts it on a second
          // line under the item. Quantities are bare numbers without their unit.
          exportCsv: () => ({
            filename: `stok-mendekati-kedaluwarsa-${toIsoDate(new Date())}.csv`,
            csv: tableToCsv(
              [t('rr.col.item'), t('ro.col.batch'), t('ro.col.ed'), t('ro.col.qty'), t('ro.col.value')],
              rows.map((lot) => [lot.item, lot.batchNo, edLabel(lot.expiryAt), lot.qty, lot.value]),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Horizon and `now` are used twice, to limit the lots that are read and to sort them into buckets.
 * Both steps must get the same pair, or lots could be fetched that the buckets are not meant for.
 */
async function loadExpiring({ db, now }: SnapshotLoaderContext, horizon: number) {
  const lots = await listExpiringLots(db, alertHorizon(horizon, now))
  // The batch id serves as row key, because one item can have several batches and its name would
  // then repeat. A variant is added to the name after a dot, as in "Name · Variant".
  const named = lots.map((lot) => ({
    ...lot,
    key: lot.batchId,
    item: lot.variantName ? `${lot.name} · ${lot.variantName}` : lot.name,
  }))
  return bucketLots(named, now, horizon)
}
