import type { Statements } from '../../core/database/database'
import { lastProductChange, listChangedProductIds, watchProductChanges } from './product-change-store'
import { readProductRows } from './product-rows'
import { listProducts } from './product-store'
import type { Product } from './product-types'

/**
 * Every product on sale, by name, as it is stored now. The list is kept between two calls, and only what has
 * changed since is read again: after a sale that is its few products. All others stay the same objects, and
 * the list stays the same list while nothing has changed.
 */
export function readCatalogue(db: Statements): Promise<readonly Product[]> {
  // One after the other, since each builds on the one before. After a failure everything is read anew.
  const before = copies.get(db)?.catch(() => null) ?? Promise.resolve(null)
  const copy = before.then((known) => catchUp(db, known))
  copies.set(db, copy)
  return copy.then(({ products }) => products)
}

interface Copy {
  products: readonly Product[]
  /** The last change that it holds. */
  change: number
}

const copies = new WeakMap<Statements, Promise<Copy>>()

/** With more changed products than these, one reading of all is as quick. */
const MOST_PATCHED = 1000

async function catchUp(db: Statements, known: Copy | null): Promise<Copy> {
  // Asked for before the products: what changes in between is then read once more, and never missed.
  const change = await lastProductChange(db)
  if (change === null) {
    await watchProductChanges(db)
    return { change: 0, products: await listProducts(db) }
  }
  if (known?.change === change) return known
  const patched = known && (await patch(db, known))
  return { change, products: patched ?? (await listProducts(db)) }
}

/** Null when that is not enough: the place of a new name in the list is for the database to say. */
async function patch(db: Statements, { products, change }: Copy): Promise<Product[] | null> {
  const ids = await listChangedProductIds(db, change)
  if (!ids || ids.size > MOST_PATCHED) return null
  const rows = await readProductRows(
    db,
    'p.id IN (SELECT value FROM json_each(?)) AND +p.deleted_at IS NULL AND +p.status = 1',
    [JSON.stringify([...ids])],
  )
  const unplaced = new Map(rows.map((row) => [row.id, row]))
  const patched: Product[] = []
  for (const product of products) {
    const next = ids.has(product.id) ? unplaced.get(product.id) : product
    if (next?.name !== product.name) continue
    patched.push(next)
    unplaced.delete(next.id)
  }
  return unplaced.size === 0 ? patched : null
}
