import { insertColumns, updateColumns } from '../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../core/database/database'
import { newId } from '../core/database/ids'
import { searchPattern } from '../core/database/search-pattern'
import { beginsAsSearched, MATCHES_SEARCH } from './customer-search'
import { customerBalance } from './kasbon/kasbon-store'

export interface CustomerRef {
  id: string
  name: string
  phone: string | null
}

interface Customer extends CustomerRef {
  /** The most store credit that the customer may have; null is no limit. */
  creditLimit: number | null
}

export interface CustomerForm {
  name: string
  phone: string
  /** Absent leaves the limit as it is, null clears it. */
  creditLimit?: number | null
}

type DeleteCustomerResult =
  { ok: true } | { ok: false; reason: 'debt' } | { ok: false; reason: 'containers'; held: number }

/** At most 100, by name; those that begin with the searched text come first. */
export function listCustomers(db: Statements, search = ''): Promise<CustomerRef[]> {
  return db.getAll<CustomerRef>(
    `SELECT id, name, phone FROM customers WHERE ${MATCHES_SEARCH}
     ORDER BY ${beginsAsSearched('name', '?1')} DESC, name COLLATE NOCASE LIMIT 100`,
    [searchPattern(search)],
  )
}

export function getCustomer(db: Statements, id: string): Promise<Customer | null> {
  return db.getFirst<Customer>(
    'SELECT id, name, phone, credit_limit AS creditLimit FROM customers WHERE id = ? AND deleted_at IS NULL',
    [id],
  )
}

/** The caller has made sure that there is a name. */
export async function createCustomer(db: Statements, form: CustomerForm): Promise<CustomerRef> {
  const customer = { id: newId(), name: form.name.trim(), phone: form.phone.trim() || null }
  const now = Date.now()
  await insertColumns(db, 'customers', {
    id: customer.id,
    name: customer.name,
    phone: customer.phone,
    credit_limit: limitOf(form.creditLimit),
    created_at: now,
    updated_at: now,
  })
  return customer
}

export async function updateCustomer(db: Statements, id: string, form: CustomerForm): Promise<void> {
  await updateColumns(db, 'customers', id, {
    name: form.name.trim(),
    phone: form.phone.trim() || null,
    ...(form.creditLimit !== undefined && { credit_limit: limitOf(form.creditLimit) }),
    updated_at: Date.now(),
  })
}

/** Refuses while the customer owes money or holds containers. What was sold to them stays. */
export function deleteCustomer(db: ShopDatabase, id: string): Promise<DeleteCustomerResult> {
  return inTransaction(db, async (tx) => {
    if ((await customerBalance(tx, id)) > 0) return { ok: false, reason: 'debt' }
    const lent = await tx.getFirst<{ held: number }>(
      `SELECT TOTAL(qty_out - qty_returned - lost_qty) AS held FROM container_loans
       WHERE customer_id = ? AND deleted_at IS NULL`,
      [id],
    )
    if (lent && lent.held > 0) return { ok: false, reason: 'containers', held: lent.held }
    const now = Date.now()
    await tx.run('UPDATE customers SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
    return { ok: true }
  })
}

function limitOf(limit: number | null | undefined): number | null {
  const rounded = Math.round(limit ?? 0)
  return rounded > 0 ? rounded : null
}
