import type { Statements } from '../../core/database/database'
import type { Product } from './product-types'

type PhotoKey = Pick<Product, 'id' | 'imageAt'>

/** In characters of data URL, about as many bytes of memory. */
const CACHE_LIMIT = 48_000_000

const cache = new Map<string, { imageAt: number; data: string }>()
let cachedLength = 0

/** The photo when it was loaded before and has not changed since. */
export function cachedPhoto({ id, imageAt }: PhotoKey): string | null {
  const entry = cache.get(id)
  return entry && entry.imageAt === imageAt ? entry.data : null
}

/** Photos would make every product list heavy: what is on screen loads its own, once. */
export async function loadProductPhoto(db: Statements, product: PhotoKey): Promise<string | null> {
  if (product.imageAt === null) return null
  const known = cachedPhoto(product)
  if (known) return known
  const row = await db.getFirst<{ data: string; imageAt: number }>(
    'SELECT data, updated_at AS imageAt FROM product_images WHERE product_id = ?',
    [product.id],
  )
  if (row) remember(product.id, row)
  return row?.data ?? null
}

/** By product. */
export async function listProductPhotos(
  db: Statements,
  productIds: readonly string[],
): Promise<Map<string, string>> {
  const rows = await db.getAll<{ id: string; data: string }>(
    'SELECT product_id AS id, data FROM product_images WHERE product_id IN (SELECT value FROM json_each(?))',
    [JSON.stringify(productIds)],
  )
  return new Map(rows.map(({ id, data }) => [id, data]))
}

/** Null removes the photo. */
export async function setProductImage(db: Statements, productId: string, data: string | null): Promise<void> {
  if (data === null) {
    await db.run('DELETE FROM product_images WHERE product_id = ?', [productId])
    return
  }
  // Two changes within a millisecond must not look like one to the cache.
  await db.run(
    `INSERT INTO product_images (product_id, data, updated_at) VALUES (?, ?, ?)
     ON CONFLICT (product_id) DO UPDATE SET data = excluded.data,
       updated_at = MAX(excluded.updated_at, updated_at + 1)`,
    [productId, data, Date.now()],
  )
}

function remember(productId: string, photo: { imageAt: number; data: string }) {
  forget(productId)
  cache.set(productId, photo)
  cachedLength += photo.data.length
  for (const oldest of cache.keys()) {
    if (cachedLength <= CACHE_LIMIT || oldest === productId) break
    forget(oldest)
  }
}

function forget(productId: string) {
  cachedLength -= cache.get(productId)?.data.length ?? 0
  cache.delete(productId)
}
