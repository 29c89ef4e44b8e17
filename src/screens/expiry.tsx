/*
 * Loads the batches that fall within the shop's alert horizon, groups them into expiry buckets and
 * lets each one be acted on. loadExpiring gives both the rows for the list and the totals for the
 * tiles, from a single load. The chosen chip narrows the rows only, so the tiles keep counting the
 * whole horizon. Pressing a row hands that lot to the action sheet; when the sheet reports it is
 * done, the target is cleared, its text is shown above the list and the load runs again.
 */
import { useState } from 'react'
import { BatchActionSheet } from '../catalog/batches/batch-action-sheet'
import { alertHorizon, listExpiringLots } from '../catalog/batches/batch-action-store'
import { BatchNote } from '../catalog/batches/batch-note'
import type { BatchActionTarget } from '../catalog/batches/batch-types'
import {
  bucketLots,
  EXPIRY_BUCKETS,
  type ExpiryBucket,
  edLabel,
  resolveExpiryAlertDays,
} from '../catalog/batches/expiry-buckets'
import { BUCKET_TONES, daysLeftText } from '../catalog/batches/expiry-texts'
import { lineName } from '../catalog/products/line-name'
import { formatQty } from '../catalog/products/quantities'
import type { Statements } from '../core/database/database'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { useAppStore } from '../core/shop/app-store'
import { useLocale, useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { ChipGroup } from '../ui/controls/chips'
import { MessageLine } from '../ui/feedback/notice'
import { StatusChip } from '../ui/feedback/status-chip'
import { Grid } from '../ui/layout/grid'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'
import { AppText } from '../ui/text/app-text'
import { FitText } from '../ui/text/fit-text'

/** The batches that have expired or soon will, and what they are worth. */
export function ExpiryScreen() {
  const t = useT()
  const locale = useLocale()
  // The stored setting is resolved inside the selector, so the query, the buckets and the intro
  // text all work with the same resolved number.
  const days = useAppStore(({ settings }) => resolveExpiryAlertDays(settings.expiryAlertDays))
  // loadExpiring stands outside the component, so it stays the same function from one drawing to
  // the next; what can change is days, passed beside it.
  const expiring = useFocusLoad(loadExpiring, days)
  const [filter, setFilter] = useState<ExpiryBucket | 'all'>('all')
  // Null means that no batch is chosen. A row press stores the lot with its line name added as the
  // name.
  const [target, setTarget] = useState<BatchActionTarget | null>(null)
  // Kept apart from the target, so the message outlives the sheet; it stays until the next
  // finished action replaces it.
  const [result, setResult] = useState<string | null>(null)
  // With days at 60, expired (0), d30 and d60 pass and d90 drops out. Tiles and chips are both
  // built from this list, so they offer the same buckets.
  const buckets = EXPIRY_BUCKETS.filter((bucket) => BUCKET_DAYS[bucket] <= days)

  // Rows are filtered while drawing, so another chip needs no new load.
  return (
    <>
      <ListPage
        load={expiring}
        skeleton={[72, 72]}
        maxColumns={1}
        rowsOf={({ rows }) => rows.filter((row) => filter === 'all' || row.bucket === filter)}
        above={({ totals }) => (
          <>
            <AppText tone="secondary">{t('obat.expiryIntro', { days })}</AppText>
            <Grid min={130} max={2}>
              {buckets.map((bucket) => (
                <BucketTile key={bucket} bucket={bucket} {...totals[bucket]} />
              ))}
            </Grid>
            <ChipGroup
              scroll
              bleed={16}
              label={t('obat.expiryTitle')}
              options={[
                { value: 'all', label: t('opname.filter.all') },
                ...buckets.map((value) => ({ value, label: t(`obat.bucket.${value}`) })),
              ]}
              value={filter}
              onChange={setFilter}
            />
            <MessageLine message={result !== null && { tone: 'success', text: result }} />
          </>
        )}
        renderRow={(lot) => (
          <RecordRow
            title={lineName(lot)}
            subtitle={[
              lot.batchNo && t('obat.batchNo', { no: lot.batchNo }),
              edLabel(lot.expiryAt),
              `${formatQty(lot.qty, locale)} ${lot.unit}`,
            ]}
            amount={formatRupiah(lot.value)}
            chips={
              <>
                <StatusChip tone={BUCKET_TONES[lot.bucket]} label={daysLeftText(t, lot.days)} />
                {lot.note && <BatchNote note={lot.note} />}
              </>
            }
            onPress={() => setTarget({ ...lot, name: lineName(lot) })}
          />
        )}
        empty={{
          art: 'products',
          title: t('obat.expiryEmpty'),
          body: t('obat.expiryEmptyBody'),
          compact: true,
        }}
      />
      <BatchActionSheet
        target={target}
        showOpenStock
        onClose={() => setTarget(null)}
        onDone={(text) => {
          setTarget(null)
          setResult(text)
          // The rows and totals were read before the action and may no longer match the stock.
          // Nothing here waits for the reload.
          void expiring.reload()
        }}
      />
    </>
  )
}

/**
 * Count and value arrive spread from the totals of the same bucket, so their names must match the
 * fields that bucketLots gives.
 */
function BucketTile({ bucket, count, value }: { bucket: ExpiryBucket; count: number; value: number }) {
  const t = useT()
  return (
    <Card style={TILE}>
      <StatusChip tone={BUCKET_TONES[bucket]} label={t(`obat.bucket.${bucket}`)} />
      <FitText variant="heading" minScale={0.6} text={formatRupiah(value)} />
      <AppText variant="caption" tone="secondary">
        {t('obat.batchCount', { count })}
      </AppText>
    </Card>
  )
}

async function loadExpiring(db: Statements, days: number) {
  // One reading of the clock serves both the horizon and the buckets. With two, a lot could be
  // fetched by one moment and sorted by another.
  const now = Date.now()
  const lots = await listExpiringLots(db, alertHorizon(days, now))
  // The batch id becomes both id and key, since one product may have several lots and only the
  // batch tells them apart.
  return bucketLots(
    lots.map((lot) => ({ ...lot, id: lot.batchId, key: lot.batchId })),
    now,
    days,
  )
}

/** The least horizon under which a bucket can hold anything. */
const BUCKET_DAYS: Readonly<Record<ExpiryBucket, number>> = { expired: 0, d30: 30, d60: 60, d90: 90 }
const TILE: Style = { gap: 4, padding: 12 }
