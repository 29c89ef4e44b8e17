/*
 * Keeps the categories of a shop in the database. Making and renaming both trim the name and stamp
 * the time. Deletion only marks the row, so the listing filters on deleted_at, and the products of
 * a deleted category are released in the same transaction.
 */
import { insertLast, updateColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { CatalogError } from './catalog-error'

export interface Category {
  id: string
  name: string
  /** Products that are not archived. */
  productCount: number
  image: string | null
}

/**
 * A category without products still appears, with a count of 0, since the count is a subquery and
 * not a join. Equal sort values fall back to the name.
 */
export async function listCategories(db: Statements): Promise<Category[]> {
  return db.getAll<Category>(
    `SELECT c.id, c.name, c.image,
       (SELECT COUNT(*) FROM products p WHERE p.category_id = c.id AND p.deleted_at IS NULL) AS productCount
     FROM categories c WHERE c.deleted_at IS NULL
     ORDER BY c.sort, c.name COLLATE NOCASE`,
  )
}

/** Puts the category at the end of the list and gives its id. */
export async function createCategory(
  db: Statements,
  name: string,
  image: string | null = null,
): Promise<string> {
  const id = newId()
  const now = Date.now()
  await insertLast(db, 'categories', { id, name: name.trim(), image, created_at: now, updated_at: now })
  return id
}

export async function updateCategory(
  db: Statements,
  id: string,
  name: string,
  image: string | null,
): Promise<void> {
  // A null image is written like any other value and clears the stored picture.
  const columns = { name: name.trim(), image, updated_at: Date.now() }
  const { changes } = await updateColumns(db, 'categories', id, columns)
  if (changes === 0) throw new CatalogError('category-not-found')
}

/** Its products stay and have no category from then on. */
export async function deleteCategory(db: ShopDatabase, id: string): Promise<void> {
  const now = Date.now()
  // Both updates take effect or neither, so a failure between them can't leave products without a
  // category that still exists.
  await inTransaction(db, async (tx) => {
    await tx.run('UPDATE products SET category_id = NULL, updated_at = ? WHERE category_id = ?', [now, id])
    await tx.run('UPDATE categories SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
  })
}
