/*
 * Tests the customer store on a fresh shop for each test: searching, editing the credit limit and
 * deleting. Searches go through `listCustomers`, so the SQL that `customer-search` builds is run
 * by SQLite itself and not compared as text. Deletion is tried while its obstacles are removed one
 * by one.
 */
import { beforeEach, expect, test } from 'vitest'
import { insertColumns } from '../core/database/columns'
import type { ShopDatabase } from '../core/database/database'
import { openTestShop } from '../core/testing/test-shop'
import { newCustomerFrom } from './customer-search'
import { deleteCustomer, getCustomer, listCustomers, updateCustomer } from './customer-store'
import { addCustomer, addOrderRow } from './testing/customer-fixtures'

let db: ShopDatabase

beforeEach(async () => {
  db = await openTestShop()
})

test('customers are found by a part of their name or number', async () => {
  await addCustomer(db, { name: ' budi ', phone: ' 0812-99 ' })
  await addCustomer(db, { name: 'Ani', phone: ' ' })
  const gone = await addCustomer(db, { name: 'Budiman' })
  await deleteCustomer(db, gone.id)
  const found = async (search: string) => (await listCustomers(db, search)).map(({ name }) => name)
  expect(await found('')).toEqual(['Ani', 'budi'])
  expect(await found(' %_ ')).toEqual(['Ani', 'budi'])
  // The wildcards are dropped, not escaped: as a LIKE wildcard, `_` would demand a character
  // between "bu" and "d".
  expect(await found('BU_D%')).toEqual(['budi'])
  // Both sides lose their dashes: the phone is compared as "6281299 081299", which holds "29".
  expect(await found('2-9')).toEqual(['budi'])
  expect(await found("' OR 1=1")).toEqual([])
  expect((await listCustomers(db, 'ani'))[0]?.phone).toBeNull()
  expect(await getCustomer(db, gone.id)).toBeNull()
})

test('a name is found as it is shown, and comes before those that only hold it', async () => {
  for (const name of ['Rahmawati', 'Wati  Dewi', 'Ana Wati', 'Wati']) await addCustomer(db, { name })
  const found = async (search: string) => (await listCustomers(db, search)).map(({ name }) => name)
  // The names that begin with the text form the first group and the rest the second; each group is
  // sorted by name.
  expect(await found('wati')).toEqual(['Wati', 'Wati  Dewi', 'Ana Wati', 'Rahmawati'])
  expect(await found('wati dewi')).toEqual(['Wati  Dewi'])
})

test.each(['0813-0000-1002', '+62 813 0000 1002', '6281300001002', '81300001002', '(0813) 0000.1002'])(
  'the number %s is found however it is typed',
  async (phone) => {
    await addCustomer(db, { name: 'Bu Tini', phone })
    await addCustomer(db, { name: 'Pak Joko', phone: '0812 3456 7890' })
    await addCustomer(db, { name: 'Tanpa HP' })
    // Each stored spelling becomes "6281300001002 081300001002", so a part of either the 62 or the
    // 0 form is found.
    const typed = ['081300001002', '0813-0000', '0813 0000 10', '+62 813', '62813', '8130', '1002']
    // The last search carries invisible direction marks and non-breaking hyphens, as in a number
    // copied from a chat.
    for (const search of [...typed, '\u202a+62 813\u20110000\u20111002\u202c'])
      expect([search, await listCustomers(db, search)]).toMatchObject([search, [{ name: 'Bu Tini' }]])
    // Zeros at the start of a search count. Were they stripped, the "2" that is left would match
    // both numbers.
    expect(await listCustomers(db, '0002')).toEqual([])
  },
)

test.each([
  [' Bu Wati ', { name: 'Bu Wati', phone: '' }],
  ['Toko 99', { name: 'Toko 99', phone: '' }],
  ['+62 812-3456', { name: '', phone: '+62 812-3456' }],
])('who was searched for as "%s" is the new customer', (search, fields) => {
  expect(newCustomerFrom(search)).toEqual(fields)
})

test('a limit is whole rupiah above 0, or none, and stays when a change leaves it out', async () => {
  const { id } = await addCustomer(db)
  const setLimit = (creditLimit: number | null) =>
    updateCustomer(db, id, { name: 'Sari', phone: '', creditLimit })
  const limit = async () => (await getCustomer(db, id))?.creditLimit
  await setLimit(150_000.4)
  expect(await limit()).toBe(150_000)
  await updateCustomer(db, id, { name: 'Sari Dewi ', phone: '' })
  expect(await getCustomer(db, id)).toMatchObject({ name: 'Sari Dewi', creditLimit: 150_000 })
  await updateCustomer(db, id, { name: 'Sari', phone: '', creditLimit: 90_000 })
  expect(await limit()).toBe(90_000)
  for (const none of [0, -5, null]) {
    // Starting from a limit of 1 proves that the next call clears it, rather than finding it
    // already empty.
    await setLimit(1)
    await setLimit(none)
    expect(await limit()).toBeNull()
  }
})

test('a customer who owes money or holds containers stays', async () => {
  const customer = await addCustomer(db)
  const order = await addOrderRow(db, customer, { balance_due: 1 })
  await db.exec("INSERT INTO products (id, name, created_at, updated_at) VALUES ('galon', 'Galon', 1, 1)")
  await insertColumns(db, 'container_loans', {
    id: 'loan',
    customer_id: customer.id,
    product_id: 'galon',
    name_snapshot: 'Galon',
    qty_out: 3,
    order_id: order,
    created_at: 1,
    updated_at: 1,
  })
  // Both obstacles exist here; the debt is tested first, so it is the one reported.
  expect(await deleteCustomer(db, customer.id)).toEqual({ ok: false, reason: 'debt' })
  await db.exec('UPDATE orders SET balance_due = 0')
  expect(await deleteCustomer(db, customer.id)).toEqual({ ok: false, reason: 'containers', held: 3 })
  // Held is what went out less what was returned or lost: 3 - 3 - 0 leaves nothing.
  await db.exec('UPDATE container_loans SET qty_returned = 3')
  expect(await deleteCustomer(db, customer.id)).toEqual({ ok: true })
})
