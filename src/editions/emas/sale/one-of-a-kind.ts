/** Whether product `p` is a piece of gold. */
export const IS_PIECE_SQL = 'EXISTS (SELECT 1 FROM gold_items WHERE product_id = p.id)'

/**
 * Whether product `p` never runs low and is not ordered again. So is a piece of gold, unless the owner gave it a
 * low-stock level of its own, as he may for bars.
 */
export const IS_ONE_OF_A_KIND_SQL = `(p.reorder_point IS NULL AND ${IS_PIECE_SQL})`
