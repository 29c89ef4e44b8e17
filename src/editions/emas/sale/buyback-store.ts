/*
 * Records gold that the shop takes in from a customer. One call checks the input, draws a number
 * for the day, puts the piece up for sale if it is to be resold, stores the buyback and books any
 * cash that leaves the drawer. The rows point to each other by ids made beforehand and share one
 * timestamp. All of it runs on the caller's transaction, so that it is written as a whole or not
 * at all.
 */
import { addMovementWithin } from '../../../catalog/stock/movement-store'
import { insertColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { nextSequence } from '../../../core/database/sequences'
import { wholeRupiah } from '../../../core/format/money'
import { openShiftId } from '../../../core/shop/open-shift-store'
import { BuybackError } from './buyback-error'
import { buybackDrawerMovement, GOLD_DRAWER_REASON } from './gold-buyback'
import { nextGoldCode } from './gold-item-store'
import { buybackSequenceName, formatBuybackNumber } from './gold-numbers'
import { goldPrice } from './gold-pricing'
import { todayRateBook } from './gold-rate-store'
import { goldRoundingOf } from './gold-settings'
import { loadGoldSettings } from './gold-settings-store'
import type { GoldTradeIn } from './gold-types'

/** Gold that the shop buys from a customer. Its amounts are stored as the caller worked them out. */
export interface BuybackInput extends Omit<GoldTradeIn, 'value' | 'cutAmount'> {
  customerId: string | null
  /** What the gold is worth to the shop. */
  total: number
  /**
   * With TRADE the gold pays for a sale: gold worth 2,700,000 against a sale of 2,000,000 has a
   * tradeAmount of 2,000,000 and a cashPaid of 700,000.
   */
  method: 'CASH' | 'TRANSFER' | 'TRADE'
  /** For a trade-in only what the gold is worth beyond the sale. */
  cashPaid: number
  /** The part of a sale that it paid, and that sale. */
  tradeAmount: number
  tradeOrderId: string | null
  userId: string | null
}

export interface SavedBuyback {
  id: string
  number: string
}

/**
 * Must be called inside a transaction, since a failure in a later insert has to undo the earlier
 * ones. The refusals are thrown before anything is written. A test can pass its own time; it
 * decides the day in the number and is stored on the rows.
 */
export async function saveBuybackWithin(
  tx: Statements,
  input: BuybackInput,
  at = Date.now(),
): Promise<SavedBuyback> {
  const description = input.description.trim()
  // Written as a negated test so that NaN is refused too. A total of 0 is allowed, a weight of 0
  // is not, and a description of blanks counts as none.
  if (!(input.weightMg > 0 && input.total >= 0 && description)) throw new BuybackError('invalid')
  // A sold piece comes back once: as a buyback, or by a refund or cancel, never both.
  const earlier = input.orderItemId && (await buybackNumberOf(tx, input.orderItemId))
  if (earlier) throw new BuybackError('already-bought', earlier)
  // A trade-in may have waited in the cart while its piece was refunded.
  if (input.orderItemId && (await isReturned(tx, input.orderItemId))) throw new BuybackError('returned')

  const date = new Date(at)
  // The sequence is named after the day, so numbers start again at 001 each day, as in
  // BB-20261010-001. It is drawn after the checks, so a refusal uses up no number.
  const number = formatBuybackNumber(date, await nextSequence(tx, buybackSequenceName(date)))
  // The id is made here, before any insert, because the resale piece has to refer to a buyback
  // that isn't stored yet.
  const buyback = { ...input, description, id: newId(), number, at, shiftId: await openShiftId(tx) }
  // Comes before insertBuyback, which stores the id of the new product. Any other disposition
  // makes no product and leaves that id null.
  const resaleProductId = input.disposition === 'SECOND' ? await addResalePiece(tx, buyback) : null
  await insertBuyback(tx, buyback, resaleProductId)
  await payOut(tx, buyback)
  return { id: buyback.id, number }
}

/**
 * Deleted buybacks don't count, so the piece of a deleted one can be bought again.
 */
async function buybackNumberOf(db: Statements, orderItemId: string): Promise<string | null> {
  const buyback = await db.getFirst<{ number: string }>(
    'SELECT number FROM gold_buybacks WHERE order_item_id = ? AND deleted_at IS NULL LIMIT 1',
    [orderItemId],
  )
  return buyback?.number ?? null
}

/**
 * True when the order is no longer PAID or the whole line was refunded. With one of three refunded
 * the line still counts as sold. An unknown id finds no row and gives false.
 */
async function isReturned(db: Statements, orderItemId: string): Promise<boolean> {
  const item = await db.getFirst(
    `SELECT 1 FROM order_items i JOIN orders o ON o.id = i.order_id
     WHERE i.id = ? AND (o.status <> 'PAID' OR i.refunded_qty >= i.qty)`,
    [orderItemId],
  )
  return item !== null
}

/**
 * The input plus all that is settled once per call, so that each row written gets the same id,
 * number, time and shift.
 */
type Buyback = BuybackInput & SavedBuyback & { at: number; shiftId: string | null }

/** Puts the piece up for sale as a product of its own. Without a rate it costs 0 until the rates are saved. */
async function addResalePiece(tx: Statements, buyback: Buyback): Promise<string> {
  const { id, number, at, description, kadarId, weightMg, categoryId, total, userId } = buyback
  const settings = await loadGoldSettings(tx)
  // The settings are passed on, so the rate and the rounding below go by the same ones.
  const rate = (await todayRateBook(tx, settings)).get(kadarId)?.sell
  const makingFee = wholeRupiah(buyback.resaleMakingFee)
  const piece = { weightMg, makingMode: 'PER_GRAM', makingFee, stonePrice: 0 } as const
  // The piece is priced like other gold, by weight, rate and a making fee per gram: 3000 mg at
  // 1,000,000 with a fee of 20,100 comes to 3,060,300 before rounding.
  const price = rate ? goldPrice(piece, rate, goldRoundingOf(settings)).price : 0
  const productId = newId()
  // What the shop paid becomes the cost price, and the buyback's number goes into the notes, so
  // the piece can be traced back.
  await insertColumns(tx, 'products', {
    id: productId,
    category_id: categoryId,
    name: `${description} (second)`,
    barcode: await nextGoldCode(tx),
    unit: 'pcs',
    price,
    cost_price: total,
    track_stock: 1,
    stock: 1,
    notes: number,
    created_at: at,
    updated_at: at,
  })
  // The product row already holds its stock of 1. This entry accounts for that 1 in the stock
  // history, so the two quantities must stay equal.
  await addMovementWithin(tx, {
    id: newId(),
    productId,
    type: 'IN',
    qtyDelta: 1,
    refId: id,
    note: number,
    userId,
    at,
  })
  // Holds what makes the product gold: kadar, weight and fee. The fee is the same whole amount
  // that the price was worked out with, so a later pricing starts from equal figures.
  await insertColumns(tx, 'gold_items', {
    product_id: productId,
    kadar_id: kadarId,
    weight_mg: weightMg,
    making_mode: 'PER_GRAM',
    making_fee: makingFee,
    stone_price: 0,
    condition: 'SECOND',
    buyback_id: id,
    created_at: at,
    updated_at: at,
  })
  return productId
}

async function insertBuyback(
  tx: Statements,
  buyback: Buyback,
  resaleProductId: string | null,
): Promise<void> {
  // The name and purity of the kadar are stored with the buyback, so reports on it don't shift
  // when the kadar is changed later. Blank customer names and notes become null.
  const row = {
    id: buyback.id,
    number: buyback.number,
    source: buyback.source,
    customer_id: buyback.customerId,
    customer_name: buyback.customerName?.trim() || null,
    order_id: buyback.orderId,
    order_item_id: buyback.orderItemId,
    product_id: buyback.productId,
    description: buyback.description,
    kadar_id: buyback.kadarId,
    kadar_name: buyback.kadarName,
    purity: buyback.purity,
    weight_mg: buyback.weightMg,
    rate: buyback.rate,
    gross: buyback.gross,
    cut_percent: buyback.cutPercent,
    deduction: buyback.deduction,
    total: buyback.total,
    method: buyback.method,
    cash_paid: wholeRupiah(buyback.cashPaid),
    trade_amount: wholeRupiah(buyback.tradeAmount),
    trade_order_id: buyback.tradeOrderId,
    disposition: buyback.disposition,
    resale_product_id: resaleProductId,
    note: buyback.note?.trim() || null,
    shift_id: buyback.shiftId,
    user_id: buyback.userId,
    created_at: buyback.at,
    updated_at: buyback.at,
  }
  await insertColumns(tx, 'gold_buybacks', row)
}

/**
 * Books the cash that leaves the drawer. It uses the shift found at the start of the save, the
 * same one that the buyback row holds.
 */
async function payOut(tx: Statements, buyback: Buyback): Promise<void> {
  const { shiftId, method, userId, at } = buyback
  const movement = buybackDrawerMovement(buyback)
  // No movement means that the drawer pays nothing, as with a transfer. Without an open shift
  // there is no drawer to book on, but the buyback itself stays stored with its cash_paid.
  if (!movement || !shiftId) return
  // Cash in a trade is the change left after the sale, so it gets a reason of its own, apart from
  // gold bought outright.
  const reason = method === 'TRADE' ? GOLD_DRAWER_REASON.tradeChange : GOLD_DRAWER_REASON.buyback
  await insertColumns(tx, 'shift_movements', {
    id: newId(),
    shift_id: shiftId,
    ...movement,
    reason,
    user_id: userId,
    created_at: at,
  })
}
