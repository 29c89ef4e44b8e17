import { productColumns as storedColumns } from '../catalog/products/product-store'
import type { ProductFields } from '../catalog/products/product-types'
import { type Columns, insertColumns } from '../core/database/columns'
import type { Statements } from '../core/database/database'
import { newId } from '../core/database/ids'

export interface DemoCategory {
  key: string
  name: string
}

export interface DemoCustomer {
  key: string
  name: string
  phone: string | null
  address?: string | null
}

/**
 * Writes a row under a new id, unless it brings one, and gives the id. Seeders write rows themselves, as the
 * stores would date them today.
 */
export async function insertRow(tx: Statements, table: string, row: Columns): Promise<string> {
  const whole = { id: newId(), ...row }
  await insertColumns(tx, table, whole)
  return whole.id
}

/** The columns of a row that was made at that time and never changed. */
export const madeAt = (at: number) => ({ created_at: at, updated_at: at })

/** Writes one row for each record, in order, and gives their ids by the records' keys. */
export async function insertKeyed<Entry extends { key: string }>(
  tx: Statements,
  table: string,
  entries: readonly Entry[],
  rowOf: (entry: Entry, index: number) => Columns,
): Promise<Map<string, string>> {
  const ids = new Map<string, string>()
  for (const [index, entry] of entries.entries())
    ids.set(entry.key, await insertRow(tx, table, rowOf(entry, index)))
  return ids
}

export function insertCategories(tx: Statements, categories: readonly DemoCategory[], at: number) {
  return insertKeyed(tx, 'categories', categories, ({ name }, index) => ({
    name,
    sort: index + 1,
    ...madeAt(at),
  }))
}

type DemoGoods = { [Field in keyof ProductFields]?: ProductFields[Field] | undefined } & Pick<
  ProductFields,
  'name' | 'price'
>

/** The columns that the products of every trade have. The stock is 0 until its movements are booked. */
export function productColumns(goods: DemoGoods, categoryId: string | null, at: number): Columns {
  const columns = storedColumns({
    name: goods.name,
    price: goods.price,
    costPrice: goods.costPrice ?? null,
    unit: goods.unit ?? 'pcs',
    categoryId,
    trackStock: goods.trackStock ?? true,
    reorderPoint: goods.reorderPoint ?? null,
    sku: goods.sku ?? null,
    barcode: goods.barcode ?? null,
    discountPrice: goods.discountPrice ?? null,
    grosirPrice: goods.grosirPrice ?? null,
    grosirMinQty: goods.grosirMinQty ?? null,
    notes: goods.notes ?? null,
  })
  return { ...columns, stock: 0, ...madeAt(at) }
}

export function insertCustomers(tx: Statements, customers: readonly DemoCustomer[], at: number) {
  return insertKeyed(tx, 'customers', customers, ({ name, phone, address = null }) => ({
    name,
    phone,
    address,
    ...madeAt(at),
  }))
}
