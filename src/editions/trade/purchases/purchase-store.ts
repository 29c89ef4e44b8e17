/*
 * Books produce bought from farmers, pays what is owed for it and lists both debts and history. A
 * purchase is quoted first, then stock, purchase row and payment are written in one transaction,
 * so a failure undoes them together. Later payments load the open purchases, oldest first, split
 * the money over them and go through the same payment step, which also records the cash drawer.
 * Farmers have no table here: they are matched by the normalised form of the supplier name on each
 * purchase.
 */
import { kilosIn } from '../../../catalog/options/units'
import { CatalogError } from '../../../catalog/products/catalog-error'
import { adjustStockWithin } from '../../../catalog/stock/stock-store'
import type { CostMethod } from '../../../catalog/stock/stock-types'
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { allocatePayment } from '../../../customers/kasbon/credit-rules'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { type FarmerDebt, farmerKey, groupFarmerDebts, type OwedPurchase } from './farmers'
import { quotePurchase } from './purchase-quote'
import { type MoistureReading, purchaseNote } from './purchase-rules'

export type FarmerMethod = 'CASH' | 'TRANSFER'

interface Payer {
  method: FarmerMethod
  userId: string | null
}

export interface PurchaseInput extends Payer {
  productId: string
  supplier: string
  grossKg: number
  deductionPct: number
  /**
   * Per kilo of net weight, whatever unit the product is counted in.
   */
  pricePerKg: number
  /** Absent or null pays it all. */
  paidNow?: number | null
  /** Of the note in the stock history, which also tells the moisture. */
  locale: string
  /**
   * Goes into the wording of the note and nothing else; `deductionPct` must already include its
   * effect.
   */
  moisture: MoistureReading | null
  /** Becomes the commodity's standard: null clears it, absent leaves it. */
  targetMoisture?: number | null
  costMethod: CostMethod
}

export interface RecordedPurchase {
  id: string
  netKg: number
  total: number
  /**
   * What was really booked, after `paidNow` was rounded and limited to the total.
   */
  paid: number
}

/**
 * The supplier may be spelled in any way that gives the same farmer key, and the amount may exceed
 * the debt.
 */
interface FarmerPayment extends Payer {
  supplier: string
  amount: number
}

interface OpenPurchase {
  id: string
  name: string
  netQty: number
  total: number
  paid: number
  createdAt: number
}

export interface FarmerPurchase {
  at: number
  name: string
  grossKg: number
  netKg: number
  pricePerKg: number
  total: number
  paid: number
}

/** Books a weighed load: its stock, its debt and what is paid on it now. */
export async function recordPurchase(db: ShopDatabase, input: PurchaseInput): Promise<RecordedPurchase> {
  const { productId, grossKg, deductionPct, pricePerKg, targetMoisture, userId } = input
  const quote = quotePurchase(grossKg, deductionPct, pricePerKg)
  if (!quote) throw new Error('Invalid purchase')
  const { netKg, deductionKg, total } = quote
  // Keeps the payment in whole rupiah between 0 and the total: 600,000 offered on a load of
  // 500,000 books 500,000, and a negative amount books 0.
  const paid = Math.min(Math.max(Math.round(input.paidNow ?? total), 0), total)
  const supplier = input.supplier.trim()
  const id = newId()

  await inTransaction(db, async (tx) => {
    const product = await tx.getFirst<{ name: string; unit: string }>(
      'SELECT name, unit FROM products WHERE id = ?',
      [productId],
    )
    if (!product) throw new CatalogError('product-not-found')
    // A unit without a known weight is treated as one kilo. For gram this is 0.001, so 934.4 kg at
    // 5000 enters stock as 934,400 at 5; dividing the quantity and multiplying the cost by the
    // same factor keeps the value of the load unchanged.
    const kilosEach = kilosIn(product.unit) ?? 1
    await adjustStockWithin(tx, {
      productId,
      mode: 'IN',
      qty: netKg / kilosEach,
      unitCost: pricePerKg * kilosEach,
      supplier,
      costMethod: input.costMethod,
      note: purchaseNote(grossKg, deductionPct, deductionKg, input.locale, input.moisture),
      userId,
    })
    const at = Date.now()
    // Tests for undefined rather than for a falsy value, because null has to reach the column to
    // clear the standard.
    if (targetMoisture !== undefined)
      await tx.run('UPDATE products SET target_moisture = ? WHERE id = ?', [targetMoisture, productId])
    // The paid amount is not set here. `payWithin` raises it on the existing row, so this insert
    // has to come first.
    await insertColumns(tx, 'purchases', {
      id,
      product_id: productId,
      supplier,
      name_snapshot: product.name,
      gross_qty: grossKg,
      deduction_pct: deductionPct,
      net_qty: netKg,
      unit_cost: pricePerKg,
      total,
      user_id: userId,
      created_at: at,
      updated_at: at,
    })
    // Skipped for a load bought wholly on credit, which gets no payment row and no drawer entry.
    if (paid > 0) await payWithin(tx, [{ id, amount: paid }], input, at)
  })
  return { id, netKg, total, paid }
}

/** Settles the oldest purchases first. What is more than the debt is not recorded, and stays in the drawer. */
export function payFarmer(
  db: ShopDatabase,
  payment: FarmerPayment,
): Promise<{ applied: number; unapplied: number }> {
  return inTransaction(db, async (tx) => {
    // Read inside the transaction, so the balances being split are the ones that get updated.
    // Their order decides who is settled first: 700,000 over debts of 500,000 and 400,000 pays the
    // first in full and 200,000 of the second.
    const open = await listOpenPurchases(tx, payment.supplier)
    const debts = open.map(({ id, total, paid }) => ({ id, balanceDue: total - paid }))
    const { allocations, applied, unapplied } = allocatePayment(debts, payment.amount)
    await payWithin(tx, allocations, payment, Date.now())
    return { applied, unapplied }
  })
}

export async function listFarmerDebts(db: Statements): Promise<FarmerDebt[]> {
  // Grouping happens here and not in SQL, since the query cannot compare names the way `farmerKey`
  // does.
  return groupFarmerDebts(
    await db.getAll<OwedPurchase>(
      'SELECT supplier, total - paid_amount AS owed, created_at AS createdAt FROM purchases WHERE total > paid_amount',
    ),
  )
}

/** The oldest first. */
export async function listOpenPurchases(db: Statements, farmer: string): Promise<OpenPurchase[]> {
  // The id breaks ties between purchases of the same millisecond, which keeps the order of
  // settlement stable.
  return db.getAll<OpenPurchase>(
    `SELECT id, name_snapshot AS name, net_qty AS netQty, total, paid_amount AS paid, created_at AS createdAt
     FROM purchases WHERE ${OF_FARMER} AND total > paid_amount ORDER BY created_at, id`,
    [await spellingsOf(db, farmer)],
  )
}

/** Paid or not, the oldest first. */
export async function listFarmerPurchases(db: Statements, farmer: string): Promise<FarmerPurchase[]> {
  return db.getAll<FarmerPurchase>(
    `SELECT created_at AS at, name_snapshot AS name, gross_qty AS grossKg, net_qty AS netKg,
       unit_cost AS pricePerKg, total, paid_amount AS paid
     FROM purchases WHERE ${OF_FARMER} ORDER BY created_at, id`,
    [await spellingsOf(db, farmer)],
  )
}

/** The moisture standards, by product. */
export async function listTargetMoisture(db: Statements): Promise<Map<string, number>> {
  const rows = await db.getAll<{ id: string; target: number }>(
    'SELECT id, target_moisture AS target FROM products WHERE target_moisture IS NOT NULL AND deleted_at IS NULL',
  )
  // A product without a standard has no entry, so looking it up gives undefined rather than null.
  return new Map(rows.map(({ id, target }) => [id, target]))
}

/**
 * One bound parameter holds a JSON array, which `json_each` unpacks, so the query text stays the
 * same for any number of spellings.
 */
const OF_FARMER = 'supplier IN (SELECT value FROM json_each(?))'

/** Every way in which the farmer's name was written, for `OF_FARMER`. */
async function spellingsOf(db: Statements, farmer: string): Promise<string> {
  const key = farmerKey(farmer)
  // Reads each distinct supplier name in the table and compares keys in code. With no match the
  // result is an empty array, and the queries return no rows.
  const rows = await db.getAll<{ supplier: string }>('SELECT DISTINCT supplier FROM purchases')
  return JSON.stringify(rows.map(({ supplier }) => supplier).filter((name) => farmerKey(name) === key))
}

/**
 * Adds each share to its purchase and writes a payment row for it, then one drawer entry for the
 * sum. It checks no balances: callers must pass shares no larger than what is owed, and run it
 * inside their transaction.
 */
async function payWithin(
  tx: Statements,
  shares: readonly { id: string; amount: number }[],
  { method, userId }: Payer,
  at: number,
): Promise<void> {
  let paid = 0
  for (const { id, amount } of shares) {
    await tx.run('UPDATE purchases SET paid_amount = paid_amount + ?, updated_at = ? WHERE id = ?', [
      amount,
      at,
      id,
    ])
    await insertColumns(tx, 'purchase_payments', {
      id: newId(),
      purchase_id: id,
      amount,
      method,
      user_id: userId,
      created_at: at,
    })
    paid += amount
  }
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'payment',
    source: 'PURCHASE',
    amount: paid,
    method,
    userId,
    at,
  })
}
