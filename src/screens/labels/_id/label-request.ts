import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import type { RouteParams } from '../../../core/routes/route-table'
import {
  type LabelEntry,
  loadCodeRows,
  loadLabelEntries,
  withExpiry,
} from '../../../print/labels/label-entries'
import { clampLabelQty } from '../../../print/labels/label-jobs'

/** What the page was opened for, as its address says it. */
type LabelRequest = Partial<RouteParams['labels/[id]']>

export async function loadLabels(db: Statements, { id, ids, expiry, variantId }: LabelRequest) {
  const productIds = [...new Set((ids || id || '').split(',').filter(Boolean))]
  const [entries, codeRows] = await Promise.all([loadLabelEntries(db, productIds), loadCodeRows(db)])
  const isDated = hasFeature('expiry') && expiry
  return { entries: isDated ? withExpiry(entries, Number(expiry), variantId || null) : entries, codeRows }
}

/** The labels that an entry begins with: as many as were received, and none for other variants or larger units. */
export function startQty(entry: LabelEntry, { qty, variantId }: LabelRequest): number {
  if (entry.unitId !== null || (variantId && entry.variantId !== variantId)) return 0
  return clampLabelQty(Number(qty ?? 0)) || 1
}
