/*
 * Keeps the loans of containers after the sale: who holds what, taking empties back, writing off
 * losses and swapping empties at the depot. A loan counts what went out, came back and was lost,
 * and what is still held is worked out from these three and never stored. The three actions read,
 * plan and write inside one transaction, and a refusal is thrown, so that nothing of a refused
 * action remains. The plans come from other modules, while the queries and the order of writes are
 * here.
 */
import { addMovementWithin } from '../../../catalog/stock/movement-store'
import { updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { partAmount } from '../../../sales/payment/tendering'
import { returnLoansWithin } from '../sale/container-returns'
import { addEmptiesWithin, readLoans } from '../sale/container-store'
import { type OpenLoan, planReturn } from '../sale/loan-returns'
import {
  type ContainerHolder,
  type ContainerHolderRow,
  depotNote,
  groupHolders,
  planDepotSwap,
  planForfeit,
} from './container-loans'

type ContainerReason = 'invalid' | 'too-many' | 'nothing-open' | 'not-found'

/**
 * The reason picks the text in `CONTAINER_REFUSALS`, so a new reason needs an entry there.
 */
class ContainerError extends Refusal<ContainerReason> {
  override name = 'ContainerError'

  /** With "too-many", `available` is how many there were at that moment. */
  constructor(
    reason: ContainerReason,
    readonly available = 0,
  ) {
    super(reason)
  }
}

export const CONTAINER_REFUSALS = refusalTexts(ContainerError, {
  invalid: 'common.error',
  'too-many': ({ available }, t) => t('agen.tooMany', { count: available }),
  'nothing-open': 'agen.lostNothing',
  'not-found': 'common.error',
})

interface ContainerSummary {
  /** With customers. */
  held: number
  /**
   * What was paid, less what was refunded or forfeited. Loans on kasbon can be held with none.
   */
  deposit: number
  /** In the shop. */
  empties: number
}

/**
 * A loan with nothing left open: `qtyReturned` and `lostQty` together reach `qtyOut`. It may be
 * partly returned and partly lost.
 */
export interface ClosedLoan {
  id: string
  customerName: string
  name: string
  qtyOut: number
  qtyReturned: number
  lostQty: number
  deposit: number
  refunded: number
  forfeited: number
  /**
   * The time of the loss if there was one, else of the return, else of the last update.
   */
  closedAt: number
}

export interface ReturnableProduct {
  id: string
  name: string
  unit: string
  /** The full ones. */
  stock: number
  emptyStock: number
  /**
   * The amount set on the product, not a sum of what customers have paid.
   */
  deposit: number
}

/** What one customer holds of one product. */
interface Holding {
  customerId: string
  productId: string
}

/** Oldest first. */
export function openLoans(db: Statements, customerId: string, productId: string): Promise<OpenLoan[]> {
  // The order decides which deposit is refunded first. The id settles loans made at the same
  // moment, so the result does not vary. The table needs the alias `l`, which `IS_OPEN` uses.
  return readLoans(
    db,
    `container_loans l
     WHERE l.customer_id = ? AND l.product_id = ? AND ${IS_OPEN}
     ORDER BY l.created_at, l.id`,
    [customerId, productId],
  )
}

export async function listHolders(db: Statements): Promise<ContainerHolder[]> {
  return groupHolders(await holderRows(db, '', []))
}

/** Null for a customer who holds nothing. */
export async function customerContainers(
  db: Statements,
  customerId: string,
): Promise<ContainerHolder | null> {
  return groupHolders(await holderRows(db, 'AND l.customer_id = ?', [customerId]))[0] ?? null
}

export async function containerSummary(db: Statements): Promise<ContainerSummary> {
  // TOTAL gives 0 where SUM would give NULL, so a shop without loans gets zeros. Closed loans need
  // no filter, as they add 0 to `held`. Empties are counted from the products, on their own, and
  // not from the loans.
  const summary = await db.getFirst<ContainerSummary>(
    `SELECT TOTAL(qty_out - qty_returned - lost_qty) AS held,
       TOTAL(deposit_amount - deposit_refunded - deposit_forfeited) AS deposit,
       (SELECT TOTAL(empty_stock) FROM products WHERE returnable = 1 AND deleted_at IS NULL) AS empties
     FROM container_loans WHERE deleted_at IS NULL`,
  )
  return summary ?? { held: 0, deposit: 0, empties: 0 }
}

/** The last to close come first. */
export function closedLoans(db: Statements, limit = 30): Promise<ClosedLoan[]> {
  // A loss closes all that is left of a loan, so `lost_at` is the later time when a loan has both:
  // two returned at 100 and one lost at 200 give 200.
  return db.getAll<ClosedLoan>(
    `SELECT l.id, c.name AS customerName, l.name_snapshot AS name, l.qty_out AS qtyOut,
       l.qty_returned AS qtyReturned, l.lost_qty AS lostQty, l.deposit_amount AS deposit,
       l.deposit_refunded AS refunded, l.deposit_forfeited AS forfeited,
       COALESCE(l.lost_at, l.returned_at, l.updated_at) AS closedAt
     FROM container_loans l JOIN customers c ON c.id = l.customer_id
     WHERE l.deleted_at IS NULL AND l.qty_returned + l.lost_qty >= l.qty_out
     ORDER BY closedAt DESC LIMIT ?`,
    [limit],
  )
}

export function listReturnables(db: Statements): Promise<ReturnableProduct[]> {
  // Products with another status than 1 are left out here, though `containerSummary` still counts
  // their empties.
  return db.getAll<ReturnableProduct>(
    `SELECT id, name, unit, stock, empty_stock AS emptyStock, container_deposit AS deposit FROM products
     WHERE returnable = 1 AND deleted_at IS NULL AND status = 1 ORDER BY name COLLATE NOCASE`,
  )
}

/** Each deposit goes back the way it was paid: `otherRefund` is the part of `refund` that is not cash. */
export function returnEmpties(
  db: ShopDatabase,
  { customerId, productId, qty }: Holding & { qty: number },
  at = Date.now(),
): Promise<{ refund: number; otherRefund: number }> {
  return inTransaction(db, async (tx) => {
    // Read inside the transaction, so that the plan fits the loans it will change.
    const plan = planReturn(await openLoans(tx, customerId, productId), qty)
    // `plan.held` tells the customer's number: asking for 7 of 6 gives "too-many" with 6
    // available.
    if (!plan.ok) throw new ContainerError(plan.reason, plan.held)

    // A false result means the planned parts could not be taken back as planned. Throwing undoes
    // what was written so far.
    if (!(await returnLoansWithin(tx, plan.parts, { at }))) throw new ContainerError('too-many', plan.held)
    // A return can span loans paid in different ways, so the ways of all parts are put in one list
    // before the cash is summed.
    const cash = partAmount(
      plan.parts.flatMap(({ ways }) => ways),
      'CASH',
    )
    await addEmptiesWithin(tx, { productId, qty }, at)
    // `refund` is the whole and `otherRefund` a part of it, not an addition: 90,000 with 45,000 in
    // cash gives 45,000.
    return { refund: plan.refund, otherRefund: plan.refund - cash }
  })
}

/** Writes off all that the customer holds of the product. The deposit stays where it is, now as income. */
export function forfeitLoans(
  db: ShopDatabase,
  { customerId, productId }: Holding,
  at = Date.now(),
): Promise<{ qty: number; amount: number }> {
  // Loans are closed one by one, and the sums tell the caller what was lost over all of them.
  return inTransaction(db, async (tx) => {
    const lost = { qty: 0, amount: 0 }
    for (const loan of await openLoans(tx, customerId, productId)) {
      const plan = planForfeit(loan)
      if (!plan.ok) continue
      // Adds to the earlier numbers and leaves returns and refunds as they are. With three out,
      // two returned and 90,000 of 135,000 refunded, one container and 45,000 are written off.
      await tx.run(
        `UPDATE container_loans SET lost_qty = lost_qty + ?1, deposit_forfeited = deposit_forfeited + ?2,
           lost_at = ?3, updated_at = ?3
         WHERE id = ?4`,
        [plan.qty, plan.amount, at, loan.id],
      )
      lost.qty += plan.qty
      lost.amount += plan.amount
    }
    // Reached with 0 when there was no open loan or no plan went through. No update has run in
    // that case.
    if (lost.qty === 0) throw new ContainerError('nothing-open')
    return lost
  })
}

/** Empties become full ones. What the depot is paid is no part of it. */
export function depotSwap(
  db: ShopDatabase,
  { productId, qty, userId }: { productId: string; qty: number; userId: string | null },
  at = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    // A product that is not returnable or is deleted is "not-found", just like an unknown id.
    const product = await tx.getFirst<{ stock: number; emptyStock: number }>(
      'SELECT stock, empty_stock AS emptyStock FROM products WHERE id = ? AND returnable = 1 AND deleted_at IS NULL',
      [productId],
    )
    if (!product) throw new ContainerError('not-found')
    const plan = planDepotSwap(product, qty)
    // `available` is the number of empties in the shop, not what customers hold.
    if (!plan.ok) throw new ContainerError(plan.reason, product.emptyStock)

    // These are new totals worked out from the row just read, not changes to it, so the read and
    // the write must stay in one transaction.
    const stocks = { stock: plan.stock, empty_stock: plan.emptyStock, updated_at: at }
    await updateColumns(tx, 'products', productId, stocks)
    const note = depotNote(qty)
    // Only the full ones are booked, as `qty` coming in. The empties given for them show in the
    // note alone.
    await addMovementWithin(tx, { id: newId(), productId, type: 'IN', qtyDelta: qty, note, userId, at })
  })
}

/**
 * Returned and lost ones both count as settled, so a loan closes when they reach `qty_out`.
 * `closedLoans` tests the opposite, and the two must change together.
 */
const IS_OPEN = 'l.deleted_at IS NULL AND l.qty_returned + l.lost_qty < l.qty_out'

/** One row per customer and product, the longest lending first. */
function holderRows(db: Statements, condition: string, params: string[]): Promise<ContainerHolderRow[]> {
  // `condition` is put straight into the SQL, so it starts with AND and leaves its values to
  // `params`. Closed loans are filtered before grouping, so `since` is the oldest loan still open.
  // MAX picks one name when the loans of a product were made under different ones.
  return db.getAll<ContainerHolderRow>(
    `SELECT l.customer_id AS customerId, c.name AS customerName, c.phone AS customerPhone,
       l.product_id AS productId, MAX(l.name_snapshot) AS name,
       SUM(l.qty_out - l.qty_returned - l.lost_qty) AS held,
       SUM(l.deposit_amount - l.deposit_refunded - l.deposit_forfeited) AS deposit,
       MIN(l.created_at) AS since
     FROM container_loans l JOIN customers c ON c.id = l.customer_id
     WHERE ${IS_OPEN} ${condition}
     GROUP BY l.customer_id, l.product_id ORDER BY since`,
    params,
  )
}
