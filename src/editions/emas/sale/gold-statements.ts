/**
 * The price of a sold piece as it was: order_item_id, order_id, product_id, code, kadar_id, kadar_name,
 * purity, weight_mg, rate, metal_value, making_fee, making_discount, stone_price, rounding, price.
 */
export const GOLD_SALE_LINE_SQL = `
  INSERT INTO gold_sale_lines (
    order_item_id, order_id, product_id, code, kadar_id, kadar_name, purity, weight_mg, rate,
    metal_value, making_fee, making_discount, stone_price, rounding, price
  ) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`

/** Cash that a buyback takes out of the drawer: id, shift_id, amount, reason, user_id, created_at. */
export const GOLD_DRAWER_OUT_SQL = `
  INSERT INTO shift_movements (id, shift_id, type, amount, reason, user_id, created_at)
  VALUES (?, ?, 'PAY_OUT', ?, ?, ?, ?)`

/**
 * Whether product `p` never runs low and is not ordered again. So is a piece of gold, unless the owner gave it a
 * low-stock level of its own, as he may for bars.
 */
export const IS_ONE_OF_A_KIND_SQL =
  '(p.reorder_point IS NULL AND EXISTS (SELECT 1 FROM gold_items WHERE product_id = p.id))'
