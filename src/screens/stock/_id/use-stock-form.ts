/*
 * Holds the state behind a form that books a delivery or a recount for one product. Every render
 * reads the typed draft anew against the chosen variant and unit, and that reading supplies both
 * the errors and the numbers to book. A save writes to the database first, then swaps in an empty
 * draft and reloads the product. The draft object's identity tells a booked form from an edited
 * one, so edits must go through the returned set.
 */
import { useRef, useState } from 'react'
import type { labelParams } from '../../../catalog/stock/label-params'
import { EMPTY_STOCK_DRAFT, readStockDraft, type StockDraft } from '../../../catalog/stock/stock-draft'
import { resolveCostMethod } from '../../../catalog/stock/stock-rules'
import { adjustStock } from '../../../catalog/stock/stock-store'
import { useDatabase } from '../../../core/database/database-context'
import { isSameValue } from '../../../core/database/same-value'
import { hasFeature } from '../../../core/edition/features'
import { useRouteParams } from '../../../core/routes/navigate'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../../../platform/double-tap'
import { useAction } from '../../../ui/controls/use-action'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { useUnsaved } from '../../../ui/fields/use-unsaved'
import type { ProductStock } from './product-stock'

export interface SavedStock {
  /** Null after a recount. */
  received: Parameters<typeof labelParams>[0] | null
}

export type StockForm = ReturnType<typeof useStockForm>

/** The form stays for the next delivery: saving empties its texts and keeps what was chosen. */
export function useStockForm({ product, variants, units }: ProductStock, reload: () => Promise<void>) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const costMethod = useAppStore(({ settings }) => resolveCostMethod(settings.costMethod))
  const { variantId = '', unitId = '', mode } = useRouteParams('stock/[id]')
  // A route mode other than COUNT opens the form as a delivery.
  const [draft, setDraft] = useState<StockDraft>({
    ...EMPTY_STOCK_DRAFT,
    mode: mode === 'COUNT' ? 'COUNT' : 'IN',
  })
  const [chosen, setChosen] = useState({ variantId, unitId })
  const [saved, setSaved] = useState<SavedStock | null>(null)
  const [emptied, setEmptied] = useState<StockDraft | null>(null)
  const [saves, setSaves] = useState(0)
  /** The size that was tapped while a quantity stood typed for another one. */
  const [asked, setAsked] = useState<{ variantId: string; at: number } | null>(null)
  // Known before the next draw: a save may be over sooner than the second tap of a double one comes.
  const booked = useRef<StockDraft | null>(null)

  // Compared by identity: the first edit after a save makes a new object and the form can be saved
  // again, even if its texts are equal.
  const isSaved = draft === emptied

  // An unknown or empty id falls back to the first variant. A product without variants leaves this
  // undefined, and its own stock and cost are used below.
  const variant = variants.find(({ id }) => id === chosen.variantId) ?? variants[0]
  const unit = units.find(({ id }) => id === chosen.unitId)
  const { stock, costPrice: cost } = variant ?? product
  const keepsBatches = hasFeature('expiry')
  const needsBatch = keepsBatches && product.obat.trackExpiry
  const reading = readStockDraft(draft, { stock, cost, factor: unit?.factor ?? 1, costMethod, needsBatch })
  const { qty, unitCost, expiryAt, errors: found } = reading
  const askedName = draft.qty !== '' && variants.find(({ id }) => id === asked?.variantId)?.name
  const { errors, check, reset } = useFormCheck({
    qty: found.qty && t(found.qty),
    batchNo: found.batchNo && t(found.batchNo),
    expiry: found.expiry && t(found.expiry),
  })

  const save = useAction(async () => {
    // A second call from the same render still sees the old draft and isSaved as false, so the ref
    // has to stop it.
    if (isSaved || booked.current === draft || !check() || qty === null) return
    const { mode, supplier, batchNo } = draft
    const goods = { productId: product.id, variantId: variant?.id ?? null, qty, expiryAt }
    const note = draft.note.trim() || null
    await adjustStock(db, { ...goods, mode, note, userId, unitCost, costMethod, supplier, batchNo })
    // Set only once the booking has succeeded: after a failure the same draft can be saved again.
    booked.current = draft
    reset()
    const next = { ...EMPTY_STOCK_DRAFT, mode }
    // The draft and its marker must get the same object, else isSaved would not hold.
    setDraft(next)
    setEmptied(next)
    setSaved({ received: mode === 'IN' ? { ...goods, expiryAt: keepsBatches ? expiryAt : null } : null })
    setSaves(saves + 1)
    await reload()
  })

  /** Something would be lost with the page. */
  const isTyped = !isSameValue(draft, { ...EMPTY_STOCK_DRAFT, mode: draft.mode })
  useUnsaved(isTyped)

  return {
    draft,
    variant,
    unit,
    cost,
    needsBatch,
    reading,
    errors: {
      ...errors,
      ...(askedName && { qty: t('stock.otherSize', { from: variant?.name ?? '', to: askedName }) }),
    },
    saved,
    isSaved,
    isTyped,
    saves,
    save,
    // Looks at which keys are present, not at their values: emptying the quantity also takes away
    // the last result, while a new note leaves it.
    set(change: Partial<StockDraft>) {
      setDraft((last) => ({ ...last, ...change }))
      setAsked(null)
      if (change.mode) reset()
      if ('qty' in change || 'price' in change) setSaved(null)
    },
    // With 5 typed for one variant, a tap on another only asks. A repeat within DOUBLE_TAP_MS asks
    // again and restarts the wait; a later one switches and keeps the 5. A change of unit alone is
    // never asked about.
    choose(change: Partial<typeof chosen>) {
      const { variantId } = change
      const isOther = variantId !== undefined && variantId !== variant?.id
      const isAgreed = asked && asked.variantId === variantId && performance.now() - asked.at > DOUBLE_TAP_MS
      // A count for one size, or the first half of an entry for the other: only the user knows.
      if (isOther && draft.qty !== '' && !isAgreed) return setAsked({ variantId, at: performance.now() })
      setAsked(null)
      setChosen({ ...chosen, ...change })
      reset()
    },
  }
}
