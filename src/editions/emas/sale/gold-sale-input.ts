/*
 * Turns a cart with gold into extras for the checkout: a payment worth the traded-in gold, and an
 * afterSave step that runs once the sale has its rows. That step refuses pieces that are gone,
 * then copies the price parts of each gold line into gold_sale_lines, and last books the old gold
 * as a buyback tied to the sale. The refusal has to come first, because it looks for
 * gold_sale_lines of paid orders and would take the rows of this very sale for an earlier one.
 */
import { lineDiscountOf } from '../../../cashier/cart/cart-figures'
import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { insertColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import type { SaleInputExtras, SavedSale } from '../../../sales/checkout/sale-input'
import { type BuybackInput, saveBuybackWithin } from './buyback-store'
import { tradeNet } from './gold-buyback'
import type { GoldTradeIn } from './gold-types'
import { refuseSoldPieces } from './sold-piece'

/** The note of the payment by which old gold pays a part of a sale. */
export const TRADE_PAYMENT_NOTE = 'Tukar tambah'

/** Keeps the price of each gold piece as it was sold, and buys the old gold that pays for it. */
export function goldSaleInput(cart: Cart, userId: string | null): SaleInputExtras {
  if (!hasFeature('goldPricing')) return {}
  const goldLines = cart.lines.filter((line) => line.gold && line.productId)
  const trade = cart.goldTrade
  if (goldLines.length === 0 && !trade) return {}
  // A trade worth 0 adds no payment, but afterSave still books it as a buyback.
  return {
    ...(trade &&
      trade.value > 0 && { fromDeposit: { amount: trade.value, method: 'OTHER', note: TRADE_PAYMENT_NOTE } }),
    afterSave: async (tx, sale) => {
      // The sale has lowered the stock by now, so the last piece stands at 0 and passes; only a
      // stock below 0 counts as gone.
      await refuseSoldPieces(tx, goldLines, { isStockTaken: true })
      for (const line of goldLines) await keepGoldPrice(tx, sale, line)
      if (trade) await buyTradeIn(tx, sale, trade, cart, userId)
    },
  }
}

async function keepGoldPrice(tx: Statements, sale: SavedSale, line: CartLine): Promise<void> {
  const { gold, productId } = line
  // The cart line does not know the id of its saved row, so the row is found by sale and product.
  const item = await tx.getFirst<{ id: string; total: number }>(
    'SELECT id, total FROM order_items WHERE order_id = ? AND product_id = ? ORDER BY rowid LIMIT 1',
    [sale.id, productId],
  )
  if (!gold || !item) return
  // The parts are copied, not referenced, so a later change of rate or kadar leaves them as they
  // were. The price is the total saved with the order item, not the one on the cart line.
  await insertColumns(tx, 'gold_sale_lines', {
    order_item_id: item.id,
    order_id: sale.id,
    product_id: productId,
    code: gold.code,
    kadar_id: gold.kadarId,
    kadar_name: gold.kadarName,
    purity: gold.purity,
    weight_mg: gold.weightMg,
    rate: gold.rate,
    metal_value: gold.metal,
    making_fee: gold.making,
    making_discount: lineDiscountOf(line),
    stone_price: gold.stone,
    rounding: gold.rounding,
    price: item.total,
  })
}

async function buyTradeIn(
  tx: Statements,
  sale: SavedSale,
  trade: GoldTradeIn,
  { customerId, customerName }: Pick<Cart, 'customerId' | 'customerName'>,
  userId: string | null,
): Promise<void> {
  const order = await tx.getFirst<{ total: number }>('SELECT grand_total AS total FROM orders WHERE id = ?', [
    sale.id,
  ])
  // The value is passed on as the total of the buyback and cutAmount is dropped; the rest of the
  // trade goes along unchanged.
  const { value, cutAmount: _cut, ...piece } = trade
  // The value splits into the part that pays for the sale and the change in cash; GOLD_CLAIMS in
  // play-gold.ts checks that both add up to it.
  const { fromTrade, cashOut } = tradeNet(order?.total ?? 0, value)
  const buyback: BuybackInput = {
    ...piece,
    customerId,
    customerName: trade.customerName || customerName,
    total: value,
    method: 'TRADE',
    cashPaid: cashOut,
    tradeAmount: fromTrade,
    tradeOrderId: sale.id,
    userId,
  }
  await saveBuybackWithin(tx, buyback, sale.at)
}
