/*
 * Tells before a payment how much of a cart could only come from expired batches, and which drug
 * classes it contains. Lines that track stock are first moved to the variant that holds their
 * stock, then merged per product and variant, and each group is planned against its batches
 * without saving the plan. Drug classes are read separately, for untracked lines too. The shop's
 * mode for expired sales is loaded by a function of its own and does not affect the check.
 */
import type { Statements } from '../../core/database/database'
import { asDrugClass } from '../products/drug-classes'
import { lineName } from '../products/line-name'
import type { DrugClass } from '../products/product-types'
import { roundQty } from '../products/quantities'
import { stockHolders } from '../stock/stock-holder-store'
import { planSale, resolveExpiredSaleMode } from './batch-rules'
import { lotsOf, stockOf } from './batch-store'
import type { ExpiredSaleMode } from './batch-types'

interface CheckedLine {
  productId: string | null
  variantId: string | null
  qty: number
  trackStock: boolean
  name: string
}

export interface ExpiryCheck {
  /** What the sale would have to take from expired batches. */
  expired: { name: string; qty: number }[]
  /** The drug class of each distinct product of the cart. */
  classes: (DrugClass | null)[]
}

/** Looks ahead of a payment; writes nothing. */
export async function checkCartForExpiry(
  db: Statements,
  lines: readonly (CheckedLine & { variantName?: string | null })[],
): Promise<ExpiryCheck> {
  // The name is settled before lines are merged, because a group carries nothing else to tell its
  // variant by.
  const named = lines.map((line) => ({ ...line, name: lineName(line) }))
  // The clock is read once, so all groups are judged against the same moment.
  const { expired, drugClasses } = await checkoutCheck(db, named, Date.now())
  return { expired, classes: [...drugClasses.values()].map(asDrugClass) }
}

async function checkoutCheck(db: Statements, lines: readonly CheckedLine[], now: number) {
  const expired: ExpiryCheck['expired'] = []
  for (const { productId, variantId, qty, name } of groupTracked(await trackedGoods(db, lines))) {
    const lots = await lotsOf(db, productId, variantId)
    // Without batches there is no expiry date to judge, so the stock need not be read.
    if (lots.length === 0) continue
    const { stock } = await stockOf(db, productId, variantId)
    // WARN is passed whatever the shop has chosen, since just the expired quantity is wanted here;
    // the planned takes are dropped.
    const { expiredQty } = planSale({ qty, stock, lots, now, mode: 'WARN' })
    if (expiredQty > 0) expired.push({ name, qty: expiredQty })
  }
  return { expired, drugClasses: await readDrugClasses(db, lines) }
}

export async function loadExpiredSaleMode(db: Statements): Promise<ExpiredSaleMode> {
  const row = await db.getFirst<{ value: string }>(
    "SELECT value FROM shop_settings WHERE key = 'expiredSaleMode'",
  )
  return resolveExpiredSaleMode(row?.value)
}

type TrackedLine = CheckedLine & { productId: string }

/** A held line may be older than its product's variants: it is checked where the sale will take it from. */
async function trackedGoods(db: Statements, lines: readonly CheckedLine[]): Promise<TrackedLine[]> {
  const tracked = lines.filter((line): line is TrackedLine => line.productId !== null && line.trackStock)
  // The holders are matched by position, so they must be asked for the filtered list and in its
  // order.
  const holders = await stockHolders(db, tracked)
  return tracked.map((line, index) => ({ ...line, variantId: holders[index] ?? null }))
}

/** Two lines of one product share its batches: apart they would each seem to find enough. */
function groupTracked(lines: readonly TrackedLine[]) {
  const groups = new Map<string, { productId: string; variantId: string | null; qty: number; name: string }>()
  for (const { productId, variantId, qty, name } of lines) {
    // This must see the variants that `trackedGoods` has put in: an old line without a variant and
    // a new one with it then share a key.
    const key = `${productId} ${variantId ?? ''}`
    const group = groups.get(key)
    // Two lines of 3 become one need of 6, so 4 good pieces no longer seem enough. The group keeps
    // the name of its first line.
    if (group) group.qty = roundQty(group.qty + qty)
    else groups.set(key, { productId, variantId, qty: roundQty(qty), name })
  }
  return groups.values()
}

async function readDrugClasses(
  db: Statements,
  lines: readonly CheckedLine[],
): Promise<Map<string, string | null>> {
  const ids = new Set(lines.flatMap((line) => (line.productId === null ? [] : [line.productId])))
  // The ids travel as one JSON parameter, so the statement stays the same for a cart of any size.
  const rows = await db.getAll<{ id: string; drugClass: string | null }>(
    'SELECT id, drug_class AS drugClass FROM products WHERE id IN (SELECT value FROM json_each(?))',
    [JSON.stringify([...ids])],
  )
  const stored = new Map(rows.map((row) => [row.id, row.drugClass]))
  // Built from the ids and not from the rows, so a product that was not found still has an entry,
  // with null.
  return new Map([...ids].map((id) => [id, stored.get(id) ?? null]))
}
