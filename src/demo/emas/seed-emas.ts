/*
 * Writes a week of gold trade into the shop through a single seedInFrame call. One GoldShop object
 * goes from step to step: its id maps are filled first, adding pieces fills the shelf, and selling
 * fills the sold map. The order of the steps therefore matters, as a sale looks up its pieces on
 * the shelf, and a buyback of an own piece looks up the order it was sold on. The trade-in comes
 * last and joins both paths: a sale paid partly with old gold.
 */
import { insertColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, HOUR } from '../../core/format/day'
import { type BuybackInput, saveBuybackWithin } from '../../editions/emas/sale/buyback-store'
import { tradeNet } from '../../editions/emas/sale/gold-buyback'
import { nextGoldCode } from '../../editions/emas/sale/gold-item-store'
import { rateDay } from '../../editions/emas/sale/gold-numbers'
import { TRADE_PAYMENT_NOTE } from '../../editions/emas/sale/gold-sale-input'
import { DEFAULT_GOLD_SETTINGS, DEFAULT_KADARS } from '../../editions/emas/sale/gold-settings'
import { goldVariantLabel } from '../../editions/emas/sale/gold-weights'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import {
  insertCategories,
  insertCustomers,
  insertKeyed,
  insertRow,
  madeAt,
  productColumns,
} from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  EMAS_DEMO_BUYBACKS,
  EMAS_DEMO_CATEGORIES,
  EMAS_DEMO_CUSTOMERS,
  EMAS_DEMO_PIECES,
  EMAS_DEMO_SALES,
  EMAS_DEMO_TRADE,
  type EmasDemoGold,
  type EmasDemoPiece,
  type EmasDemoSale,
  emasDemoPiece,
} from './emas-data'
import {
  EMAS_DEMO_DAYS,
  emasDemoBuybackValue,
  emasDemoPrice,
  emasDemoPurity,
  emasDemoRate,
} from './emas-prices'

const need = needOf('Emas demo')

/**
 * The three id maps are complete before the first piece is added; shelf and sold grow while the
 * seeding runs.
 */
interface GoldShop {
  tx: Statements
  userId: string | null
  /**
   * By kadar name, such as '22K', since that is what the pieces carry.
   */
  kadarIds: ReadonlyMap<string, string>
  categoryIds: ReadonlyMap<string, string>
  customerIds: ReadonlyMap<string, string>
  /**
   * Also by the key of the piece. Sold pieces stay in it, because a buyback still needs their
   * product id.
   */
  shelf: Map<string, { productId: string; code: string }>
  /** By the key of the piece. */
  sold: Map<string, { orderId: string; orderItemId: string }>
}

/** A gold shop's week: rates, pieces, sales, buybacks and a trade-in. */
export function seedEmasDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  // The caller's options are spread first, so wipeShare is 0.5 whatever they hold.
  return seedInFrame(db, { ...options, wipeShare: 0.5 }, async (tx, now) => {
    // Early enough to lie before the oldest rate, six days back, and the oldest sale.
    const openedAt = now - 30 * DAY
    const shop: GoldShop = {
      tx,
      userId,
      kadarIds: await replaceKadars(tx, openedAt),
      categoryIds: await insertCategories(tx, EMAS_DEMO_CATEGORIES, openedAt),
      customerIds: await insertCustomers(tx, EMAS_DEMO_CUSTOMERS, openedAt),
      shelf: new Map(),
      sold: new Map(),
    }
    await addRates(shop, now)
    // One at a time and in array order, because each call takes the next gold code and the codes
    // should follow that order.
    for (const piece of EMAS_DEMO_PIECES) await addPiece(shop, piece, openedAt)
    await options.onProgress?.(0.65)

    // Sales go four hours back, cash buybacks one and the trade half an hour, so rows with the
    // same daysAgo follow each other in that order.
    for (const sale of EMAS_DEMO_SALES) await sell(shop, sale, now - sale.daysAgo * DAY - 4 * HOUR)
    await options.onProgress?.(0.8)

    for (const gold of EMAS_DEMO_BUYBACKS) {
      await saveBuybackWithin(tx, cashBuyback(shop, gold), now - gold.daysAgo * DAY - HOUR)
    }
    await tradeIn(shop, now - HOUR / 2)
    // The extra one in sales and in buybacks is the trade-in, which adds to both.
    return {
      products: EMAS_DEMO_PIECES.length,
      sales: EMAS_DEMO_SALES.length + 1,
      buybacks: EMAS_DEMO_BUYBACKS.length + 1,
    }
  })
}

/** An empty shop has the default kadars as soon as any page has listed them. */
async function replaceKadars(tx: Statements, at: number) {
  // Rates hold a kadar_id, so they are deleted before the kadars they point to.
  await tx.run('DELETE FROM gold_rates')
  await tx.run('DELETE FROM gold_kadars')
  // The name doubles as the key, so that the returned map can be asked for '22K' and the like.
  const kadars = DEFAULT_KADARS.map((kadar) => ({ ...kadar, key: kadar.name }))
  return insertKeyed(tx, 'gold_kadars', kadars, ({ name, purity }, index) => ({
    name,
    purity,
    sort: index + 1,
    ...madeAt(at),
  }))
}

async function addRates({ tx, userId, kadarIds }: GoldShop, now: number) {
  // Oldest day first, 6 down to 0; with the 7 default kadars that makes 49 rows.
  for (let daysAgo = EMAS_DEMO_DAYS - 1; daysAgo >= 0; daysAgo--) {
    const at = now - daysAgo * DAY
    for (const [kadar, id] of kadarIds) {
      await insertRow(tx, 'gold_rates', {
        kadar_id: id,
        day: rateDay(new Date(at)),
        sell_rate: emasDemoRate(kadar, daysAgo),
        user_id: userId,
        ...madeAt(at),
      })
    }
  }
}

async function addPiece(
  { tx, userId, kadarIds, categoryIds, shelf }: GoldShop,
  piece: EmasDemoPiece,
  at: number,
) {
  const { key, name, kadar, weightMg, makingMode, makingFee, stoneNote, stonePrice } = piece
  const code = await nextGoldCode(tx)
  // Priced at today's rate, so a repricing right after the seeding finds nothing to change. Past
  // sales work out their own price.
  const goods = { name, barcode: code, price: emasDemoPrice(piece, 0).price }
  const columns = productColumns(goods, need(categoryIds, piece.categoryKey), at)
  const productId = await insertRow(tx, 'products', columns)
  await bookOpeningStock(tx, { productId, qtyDelta: 1, userId, at })
  await insertColumns(tx, 'gold_items', {
    product_id: productId,
    kadar_id: need(kadarIds, kadar),
    weight_mg: weightMg,
    making_mode: makingMode,
    making_fee: makingFee,
    stone_note: stoneNote,
    stone_price: stonePrice,
    created_at: at,
    updated_at: at,
  })
  shelf.set(key, { productId, code })
}

/** At the rates of its day. Gives the sale and how the old gold, if any, was set against it. */
async function sell(shop: GoldShop, sale: EmasDemoSale, at: number, tradeValue = 0) {
  const { tx, userId, kadarIds, customerIds, shelf, sold } = shop
  const number = await nextOrderNumber(tx, new Date(at))
  // The discount goes on the first line only and is capped at that line's making fee, so it never
  // eats into the metal value. For 'c1' the fee is 2.15 g × 60,000 = 129,000, so the whole 20,000
  // counts.
  const lines = sale.pieces.map(emasDemoPiece).map((piece, index) => {
    // Uses the rate of the sale's day, so it can differ from the price stored on the product.
    const parts = emasDemoPrice(piece, sale.daysAgo)
    return {
      ...need(shelf, piece.key),
      piece,
      parts,
      name: `${piece.name} · ${goldVariantLabel({ kadarName: piece.kadar, weightMg: piece.weightMg })}`,
      unit: 'pcs',
      unitPrice: parts.price,
      costPrice: null,
      qty: 1,
      discount: index === 0 ? Math.min(sale.makingDiscount, parts.making) : 0,
    }
  })
  // Splits the total after discounts between old gold and the sale's own payment method. For the
  // trade, 19,250,000 less 9,360,540 leaves 9,889,460 in cash.
  const net = tradeNet(
    lines.reduce((sum, line) => sum + line.unitPrice - line.discount, 0),
    tradeValue,
  )
  // Passed on only when the amount is above 0, so an ordinary sale gets no payment row for old
  // gold.
  const oldGold = { method: 'OTHER', amount: net.fromTrade, note: TRADE_PAYMENT_NOTE } as const
  const orderId = await insertPaidSale(
    tx,
    {
      number,
      at,
      userId,
      customerId: sale.customerKey && need(customerIds, sale.customerKey),
      method: sale.method,
      lines,
      firstPayment: oldGold.amount > 0 ? oldGold : undefined,
    },
    async ({ productId, code, piece, parts, discount }, ids) => {
      const { kadar, weightMg } = piece
      // Copies the kadar name, purity, rate and price parts of that day, so the line does not
      // depend on later rates. The price here is after the discount: 3,746,000 - 20,000 =
      // 3,726,000 for 'c1'.
      await insertColumns(tx, 'gold_sale_lines', {
        order_item_id: ids.orderItemId,
        order_id: ids.orderId,
        product_id: productId,
        code,
        kadar_id: need(kadarIds, kadar),
        kadar_name: kadar,
        purity: emasDemoPurity(kadar),
        weight_mg: weightMg,
        rate: parts.rate,
        metal_value: parts.metal,
        making_fee: parts.making,
        making_discount: discount,
        stone_price: parts.stone,
        rounding: parts.rounding,
        price: parts.price - discount,
      })
      await bookStock(tx, {
        productId,
        type: 'SALE',
        qtyDelta: -1,
        refId: ids.orderId,
        note: number,
        userId,
        at,
      })
      // From here on a buyback can name this piece as the shop's own.
      sold.set(piece.key, ids)
    },
  )
  return { orderId, ...net }
}

async function tradeIn(shop: GoldShop, at: number) {
  // Valued before the sale, which needs the total as its trade value. The buyback is saved after
  // the sale, because it stores the order's id.
  const gold = cashBuyback(shop, EMAS_DEMO_TRADE.old)
  const { orderId, fromTrade, cashOut } = await sell(shop, EMAS_DEMO_TRADE.sale, at, gold.total)
  // These fields replace the cash ones from cashBuyback, so the total is not also counted as cash.
  // Here cashPaid is 0, as the bar costs more than the old gold is worth.
  const trade = { method: 'TRADE', cashPaid: cashOut, tradeAmount: fromTrade, tradeOrderId: orderId } as const
  await saveBuybackWithin(shop.tx, { ...gold, ...trade }, at)
}

/**
 * Pays the whole total in cash; tradeIn overrides the payment fields afterwards. An own piece
 * brings its order, product and category along, which works only once that piece has been sold.
 * For outside gold these stay null.
 */
function cashBuyback(shop: GoldShop, gold: EmasDemoGold): BuybackInput {
  const { ownPiece, customerKey, description, kadar, weightMg, disposition } = gold
  const amounts = emasDemoBuybackValue(gold)
  return {
    source: ownPiece ? 'OWN' : 'OUTSIDE',
    ...(ownPiece ? need(shop.sold, ownPiece) : { orderId: null, orderItemId: null }),
    productId: ownPiece && need(shop.shelf, ownPiece).productId,
    categoryId: ownPiece && need(shop.categoryIds, emasDemoPiece(ownPiece).categoryKey),
    customerId: customerKey && need(shop.customerIds, customerKey),
    customerName: null,
    description,
    kadarId: need(shop.kadarIds, kadar),
    kadarName: kadar,
    purity: emasDemoPurity(kadar),
    weightMg,
    ...amounts,
    method: 'CASH',
    cashPaid: amounts.total,
    tradeAmount: 0,
    tradeOrderId: null,
    disposition,
    resaleMakingFee: DEFAULT_GOLD_SETTINGS.secondMakingFee,
    note: null,
    userId: shop.userId,
  }
}
