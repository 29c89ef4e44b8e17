import type { Statements } from '../../core/database/database'

/** The barcode of the product of that number; its name is "Barang 00042". */
export const barcodeOfNumber = (number: number) => `899${String(number).padStart(10, '0')}`

/** Ten thousand products in twenty categories, each with 100 in stock; every seventh is on promo. */
export async function addLargeCatalogue(db: Statements): Promise<void> {
  await db.exec(`
    WITH RECURSIVE n (i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < 19)
    INSERT INTO categories (id, name, sort, created_at, updated_at)
    SELECT 'c' || i, 'Rak ' || i, i, 1, 1 FROM n;

    WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 10000)
    INSERT INTO products
      (id, category_id, name, sku, barcode, price, discount_price, track_stock, stock, created_at, updated_at)
    SELECT 'p' || i, 'c' || (i % 20), printf('Barang %05d', i), 'SKU-' || i, printf('899%010d', i),
      1000 + i % 90 * 500, IIF(i % 7 = 0, 900, NULL), 1, 100, 1, 1 FROM n`)
}
