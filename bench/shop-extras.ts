import type { ShopDatabase } from '../src/core/database/database'
import { refundOrder } from '../src/sales/orders/refund-order'

const CATEGORIES = 20
const PHOTO_BYTES = 40_000
const SALES_A_REFUND = 200

/** Shares the products out among twenty categories. */
export async function addCategories(db: ShopDatabase): Promise<void> {
  await db.exec(`
    WITH RECURSIVE n (i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i + 1 < ${CATEGORIES})
    INSERT INTO categories (id, name, sort, created_at, updated_at)
    SELECT printf('%026d', i), 'Rak ' || i, i, 1, 1 FROM n;
    UPDATE products SET category_id = printf('%026d', rowid % ${CATEGORIES})`)
}

/** Photos that weigh as much as real ones, and show nothing. */
export async function addPhotos(db: ShopDatabase, count: number): Promise<void> {
  for (const { id } of await db.getAll<{ id: string }>('SELECT id FROM products LIMIT ?', [count])) {
    // Noise packs as badly as a JPEG.
    const noise = String.fromCharCode(...crypto.getRandomValues(new Uint8Array(PHOTO_BYTES)))
    await db.run('INSERT INTO product_images VALUES (?, ?, 1)', [id, `data:image/jpeg;base64,${btoa(noise)}`])
  }
}

/** Takes one piece back from sales of all the years, by transfer, so that every drawer stays as it was counted. */
export async function addRefunds(db: ShopDatabase, userId: string): Promise<void> {
  const lines = await db.getAll<{ orderId: string; id: string }>(
    `SELECT o.id AS orderId, MIN(i.id) AS id FROM orders o JOIN order_items i ON i.order_id = o.id
     WHERE o.rowid % ${SALES_A_REFUND} = 0 GROUP BY o.id`,
  )
  for (const { orderId, id } of lines) {
    await refundOrder(db, { orderId, selection: { [id]: 1 }, method: 'TRANSFER', restock: true, userId })
  }
  // Each on the day of its sale, not all of them today.
  await db.exec(`
    UPDATE refunds SET created_at = o.paid_at + 1, shift_id = o.shift_id FROM orders o WHERE o.id = refunds.order_id;
    UPDATE payments SET created_at = r.created_at, shift_id = r.shift_id FROM refunds r
    WHERE payments.type = 'REFUND' AND payments.order_id = r.order_id;
    UPDATE stock_movements SET created_at = r.created_at FROM refunds r
    WHERE stock_movements.type = 'REFUND' AND stock_movements.ref_id = r.order_id`)
}
