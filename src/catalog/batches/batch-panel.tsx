/*
 * Lists the batches of one product or variant, with the stock that no batch accounts for, and
 * opens the action sheet on what is pressed. Each load brings lots, stock and the time of loading
 * together, and the chips count their days from that time. Pressing a row or the take-out button
 * sets the target, which opens the sheet; a finished action clears it, shows its result, loads the
 * batches again and tells the caller.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useAppStore } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { Loaded } from '../../ui/feedback/loaded'
import { MessageLine } from '../../ui/feedback/notice'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'
import { formatQty } from '../products/quantities'
import { BatchActionSheet } from './batch-action-sheet'
import { listBatchesOf } from './batch-action-store'
import { BatchNote } from './batch-note'
import { daysLeft, fefoSort } from './batch-rules'
import type { BatchActionTarget } from './batch-types'
import { edLabel, expiryBucket, resolveExpiryAlertDays } from './expiry-buckets'
import { daysLeftText } from './expiry-texts'

interface BatchPanelProps {
  productId: string
  /** Also the panel's `key`: the batches of one variant must never stand in for those of another. */
  variantId: string | null
  name: string
  unit: string
  /** Another value loads the batches again. */
  reloadKey: number
  /**
   * Called after each finished action, without waiting for the panel's own reload.
   */
  onChanged: () => void
}

/** The batches of a product or variant, in the order in which they are sold. */
export function BatchPanel({ reloadKey, onChanged, ...holder }: BatchPanelProps) {
  const t = useT()
  const locale = useLocale()
  // loadBatches stands outside the component, so it is the same function on every render; only the
  // values after it change.
  const batches = useFocusLoad(loadBatches, holder.productId, holder.variantId, reloadKey)
  const [target, setTarget] = useState<BatchActionTarget | null>(null)
  const [result, setResult] = useState<string | null>(null)
  const { unit } = holder

  // Unknown stock is compared with 0, not tested for being positive, so a surplus in the batches
  // shows too: a stock of 5 with batches of 7 gives a row with -2. The text for no batches needs
  // both an empty list and nothing unknown. A target without a batch starts the sheet at the
  // take-out, as the menu's count and note would have no batch to work on.
  return (
    <Box as="section" style={PANEL}>
      <SectionTitle title={t('obat.batches')} />
      <Loaded load={batches} skeleton={[72]} keepEarlier>
        {({ lots, unknown, stock, now }) => (
          <>
            {lots.length === 0 && unknown === 0 && <AppText tone="secondary">{t('obat.noBatches')}</AppText>}
            {fefoSort(lots).map((lot) => (
              <RecordRow
                key={lot.id}
                title={lot.batchNo ? t('obat.batchNo', { no: lot.batchNo }) : t('obat.batchNoNone')}
                subtitle={[
                  lot.expiryAt === null ? t('obat.noExpiry') : edLabel(lot.expiryAt),
                  lot.supplier,
                  `${formatQty(lot.qty, locale)} ${unit}`,
                ]}
                chips={lot.note && <BatchNote note={lot.note} />}
                trailing={lot.expiryAt !== null && <ExpiryChip expiryAt={lot.expiryAt} now={now} />}
                onPress={() => setTarget({ ...lot, ...holder, batchId: lot.id })}
              />
            ))}
            {unknown !== 0 && (
              <RecordRow
                title={t('obat.unknownBatch')}
                subtitle={t('obat.unknownBody', { qty: formatQty(unknown, locale), unit })}
              />
            )}
            <MessageLine message={result !== null && { tone: 'success', text: result }} />
            {stock > 0 && (
              <Button
                label={t('obat.outFefo')}
                icon="remove-circle-outline"
                variant="secondary"
                onPress={() => setTarget({ ...holder, ...NO_BATCH, qty: stock })}
              />
            )}
          </>
        )}
      </Loaded>
      <BatchActionSheet
        target={target}
        startOut={target?.batchId === null ? 'DAMAGED' : undefined}
        onClose={() => setTarget(null)}
        onDone={(text) => {
          // Clearing the target closes the sheet, and the result then stands in the panel until
          // another action replaces it.
          setTarget(null)
          setResult(text)
          void batches.reload()
          onChanged()
        }}
      />
    </Box>
  )
}

/**
 * No bucket gives the chip for safe goods, 'expired' the one for danger, and the remaining buckets
 * a warning with the days left. The horizon comes from the shop's settings.
 */
function ExpiryChip({ expiryAt, now }: { expiryAt: number; now: number }) {
  const t = useT()
  const horizon = useAppStore(({ settings }) => resolveExpiryAlertDays(settings.expiryAlertDays))
  const bucket = expiryBucket(expiryAt, now, horizon)
  if (bucket === null) return <StatusChip tone="success" label={t('obat.safe')} />
  if (bucket === 'expired') return <StatusChip tone="danger" label={t('stockcost.expiredChip')} />
  return <StatusChip tone="warning" label={daysLeftText(t, daysLeft(expiryAt, now))} />
}

/**
 * The reload key is not used in the query: it is a parameter because the load hands over all its
 * values, and a new one must cause a new load.
 */
async function loadBatches(db: Statements, productId: string, variantId: string | null, _reloadKey: number) {
  return { ...(await listBatchesOf(db, productId, variantId)), now: Date.now() }
}

/**
 * Fills the batch fields of a target that means the product's stock as a whole; its quantity is
 * then the full stock.
 */
const NO_BATCH = { batchId: null, batchNo: null, expiryAt: null, note: null }
const PANEL: Style = { gap: 12 }
