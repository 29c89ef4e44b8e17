/*
 * Runs sales with the extra input that the trades add, and checks in the database what each sale
 * did to the linked record, the payments and the shift. The extras come from serviceSaleInput or
 * agenSaleInput and are spread into sell, while mergeSaleInputs is tested by itself. Refused sales
 * matter as much as accepted ones: several tests compare the database content before and after to
 * show that a refusal leaves nothing behind.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { deleteCustomer } from '../../customers/customer-store'
import { addCustomer } from '../../customers/testing/customer-fixtures'
import { getDepositRefund } from '../../editions/booking/sale/deposit-refund-store'
import { serviceSaleInput } from '../../editions/booking/sale/service-sale-input'
import { agenSaleInput } from '../../editions/trade/sale/trade-sale-input'
import { fileContent, hold, lineOf, sell, startShift } from '../testing/sale-fixtures'
import { mergeSaleInputs } from './payment-sale-input'

// Some tests below switch a feature on, so the edition is set anew before each one to keep it from
// leaking into the next.
beforeEach(() => runWith())

const SALE = { id: 'sale', number: 'S-1', at: 1 }

test('steps run in turn, and later fields win', async () => {
  const db = await openTestShop()
  const order: string[] = []
  // The name is recorded only after an await, so the steps are truly asynchronous, as database
  // work would be.
  const step = (name: string) => async () => {
    await Promise.resolve()
    order.push(name)
  }
  const first = { queueNo: 3, depositIn: 5, afterSave: step('first') }
  // A null in the later input still wins over the 3, while depositIn, which the later input
  // doesn't mention, stays 5.
  const merged = mergeSaleInputs(first, { queueNo: null, afterSave: step('second') })
  expect(merged).toMatchObject({ queueNo: null, depositIn: 5 })
  await merged.afterSave?.(db, SALE)
  expect(order).toEqual(['first', 'second'])
  expect(mergeSaleInputs({}, {})).toEqual({})
})

describe('an appointment', () => {
  // The row and the cart's link get the same deposit, so the sale finds the appointment as the
  // cart remembers it.
  async function book(db: ShopDatabase, deposit: number) {
    await db.run(
      `INSERT INTO appointments (id, service_name, start_at, end_at, status, deposit, created_at, updated_at)
       VALUES ('a', 'Potong', 1, 2, 'BOOKED', ?, 1, 1)`,
      [deposit],
    )
    const serviceLink = { kind: 'APPOINTMENT', id: 'a', label: 'Sari', queueNo: null, deposit } as const
    return {
      ...cartWith([{ price: 100_000 }]),
      serviceLink: { ...serviceLink, depositMethod: 'CASH' as const },
    }
  }

  // The cart costs 100,000. Of a 150,000 deposit only 100,000 is booked as a payment, and the
  // other 50,000 leaves as a refund and a shift movement. A 30,000 deposit leaves 70,000 to pay
  // and moves nothing out.
  test.each([
    {
      deposit: 150_000,
      paid: [{ amount: 100_000, note: 'DP' }],
      refunded: 50_000,
      out: [{ amount: 50_000 }],
    },
    {
      deposit: 30_000,
      paid: [
        { amount: 70_000, note: null },
        { amount: 30_000, note: 'DP' },
      ],
      refunded: 0,
      out: [],
    },
  ])('with a deposit of $deposit is closed by its sale', async ({ deposit, paid, refunded, out }) => {
    const db = await openTestShop()
    await startShift(db)
    const cart = await book(db, deposit)
    const sale = await sell(db, { cart, ...serviceSaleInput(cart) })
    expect(await db.getAll('SELECT amount, note FROM payments')).toEqual(paid)
    expect(await db.getFirst('SELECT status, order_id, deposit_refunded FROM appointments')).toEqual({
      status: 'DONE',
      order_id: sale.id,
      deposit_refunded: refunded,
    })
    expect((await getDepositRefund(db, sale.id))?.amount ?? 0).toBe(refunded)
    expect(await db.getAll('SELECT amount FROM shift_movements')).toEqual(out)

    // The cart still links to an appointment that is now DONE. Selling it again must fail and
    // leave the database exactly as it was, with no second order or payment.
    const before = await fileContent(db)
    await expect(sell(db, { cart, ...serviceSaleInput(cart) })).rejects.toThrow('service-closed')
    expect(await fileContent(db)).toBe(before)
  })
})

// Each case books two records and changes "b" before its sale: a canceled ticket, a deposit the
// cart doesn't know of, a canceled session. The two session bookings sit in different sessions, so
// that canceling "y" leaves "a" open to be settled.
test.each([
  {
    kind: 'QUEUE' as const,
    table: 'queue_tickets',
    book: `INSERT INTO queue_tickets (id, queue_no, service_name, created_at, updated_at)
      VALUES ('a', 1, 'Potong', 1, 1), ('b', 2, 'Potong', 1, 1)`,
    spoil: "UPDATE queue_tickets SET status = 'CANCELED' WHERE id = 'b'",
  },
  {
    kind: 'WORK_ORDER' as const,
    table: 'work_orders',
    book: `INSERT INTO work_orders (id, number, status, created_at, updated_at)
      VALUES ('a', 'a', 'READY', 1, 1), ('b', 'b', 'READY', 1, 1)`,
    spoil: "UPDATE work_orders SET deposit = 5000 WHERE id = 'b'",
  },
  {
    kind: 'SESSION' as const,
    table: 'session_bookings',
    book: `INSERT INTO booking_sessions (id, service_name, start_at, end_at, capacity, created_at, updated_at)
      VALUES ('x', 'Yoga', 1, 2, 9, 1, 1), ('y', 'Yoga', 1, 2, 9, 1, 1);
      INSERT INTO session_bookings (id, session_id, created_at, updated_at)
      VALUES ('a', 'x', 1, 1), ('b', 'y', 1, 1)`,
    spoil: "UPDATE booking_sessions SET status = 'CANCELED' WHERE id = 'y'",
  },
])(
  'a sale settles its $kind record, but not one that changed meanwhile',
  async ({ kind, table, book, spoil }) => {
    const db = await openTestShop()
    await db.exec(book)
    await db.run(spoil)
    const settle = (id: string) => {
      // The link carries no deposit, which is why the 5,000 put on work order "b" counts as a
      // change.
      const cart = { ...cartWith([{}]), serviceLink: { kind, id, label: 'Tini', queueNo: null } }
      return sell(db, { cart, ...serviceSaleInput(cart) })
    }
    const sale = await settle('a')
    await expect(settle('b')).rejects.toThrow('service-closed')
    expect(await db.getAll(`SELECT order_id FROM ${table} ORDER BY id`)).toEqual([
      { order_id: sale.id },
      { order_id: null },
    ])
    // A record that has been settled once can't be settled by another sale.
    await expect(settle('a')).rejects.toThrow('service-closed')
  },
)

test('a play session takes its snack bill along', async () => {
  const db = await openTestShop()
  // The held bill is linked to the play session below through bill_id.
  const bill = await hold(db)
  await db.exec(`
    INSERT INTO arena_stations (id, name, created_at, updated_at) VALUES ('s', 'PS 1', 1, 1);
    INSERT INTO play_sessions (id, station_id, status, bill_id, created_at, updated_at)
    VALUES ('p', 's', 'STOPPED', '${bill}', 1, 1);`)
  const cart = {
    ...cartWith([{}]),
    serviceLink: { kind: 'PLAY', id: 'p', label: 'PS 1', queueNo: null } as const,
  }
  await sell(db, { cart, ...serviceSaleInput(cart) })
  expect(await db.getFirst('SELECT status, bill_id FROM play_sessions')).toEqual({
    status: 'PAID',
    bill_id: null,
  })
  // One row is left, so the held bill doesn't remain as an open order beside the paid sale.
  expect(await db.getAll('SELECT status FROM orders')).toEqual([{ status: 'PAID' }])
})

describe('containers', () => {
  const fresh = (qty: number) =>
    cartLine({ productId: 'g', qty, container: { mode: 'NEW', deposit: 35_000 } })
  const input = { method: 'CASH', delivery: null, userId: null } as const

  test('are lent only to somebody', () => {
    runWith('containers')
    const cart = cartWith([fresh(1)])
    expect(() => agenSaleInput({ ...input, cart })).toThrow('container-needs-customer')
    // With a quantity of 0.4 nothing is lent, so no customer is asked for and nothing is added to
    // the sale.
    expect(agenSaleInput({ ...input, cart: cartWith([fresh(0.4)]) })).toEqual({})
    runWith()
    // With the features off, the same cart and even a delivery address add nothing.
    expect(agenSaleInput({ ...input, cart, delivery: { address: 'Jl. Mawar' } })).toEqual({})
  })

  test('are not lent to a customer who was deleted meanwhile, as with a held order', async () => {
    runWith('containers')
    const db = await openTestShop()
    const { id: customerId } = await addCustomer(db)
    const container = { mode: 'NEW', deposit: 35_000 } as const
    const cart = cartWith([], { lines: [lineOf(await addProduct(db), 1, { container })], customerId })
    await deleteCustomer(db, customerId)
    const before = await fileContent(db)
    // agenSaleInput accepts this cart, since it still holds a customer id. The refusal comes as a
    // rejection from the sale itself, where the deleted customer is noticed.
    const sale = sell(db, { cart, ...agenSaleInput({ ...input, cart }) })
    await expect(sale).rejects.toThrow('container-customer-gone')
    expect(await fileContent(db)).toBe(before)
  })

  test('on credit carry no deposit', async () => {
    runWith('containers')
    const db = await openTestShop()
    await startShift(db)
    const { id: customerId } = await addCustomer(db)
    const gallon = await addProduct(db)
    const container = { mode: 'NEW', deposit: 35_000 } as const
    const cart = cartWith([], { lines: [lineOf(gallon, 2, { container })], customerId })
    // The method comes after the spread so that it replaces the CASH in input.
    const extras = agenSaleInput({ ...input, cart, method: 'KASBON' })
    expect(extras.depositIn).toBeUndefined()
    await sell(db, { cart, method: 'KASBON', ...extras })
    // The loan of two containers is still recorded, so they can be asked back, but with a deposit
    // of 0 and no method.
    expect(await db.getAll('SELECT qty_out, deposit_amount, deposit_method FROM container_loans')).toEqual([
      { qty_out: 2, deposit_amount: 0, deposit_method: null },
    ])
    // A shift is open, so the empty list shows that no deposit money was booked into it.
    expect(await db.getAll('SELECT * FROM shift_movements')).toEqual([])
  })
})
