/*
 * Books an appointment or a work order directly in its table, counts the deposit twice, once in
 * the shop's books and once in the player's purse, and returns a random cart with a link to the
 * booking.
 */
import type { Cart } from '../../cashier/cart/cart-types'
import { newId } from '../../core/database/ids'
import { recordDrawerCash } from '../shifts/shift-store'
import { playCart } from './play-cart'
import type { PlayedShop } from './played-shop'

/** Takes a booking, mostly with a deposit, and gives the cart that settles it. */
export async function bookService(shop: PlayedShop): Promise<Cart> {
  const { db, random } = shop
  const id = newId()
  const kind = random.pick(['APPOINTMENT', 'WORK_ORDER'] as const)
  const deposit = random.chance(0.2) ? 0 : random.int(1000, 250_000)
  const depositMethod = random.pick(['CASH', 'TRANSFER'] as const)
  await db.run(BOOK_SQL[kind], [id, deposit, depositMethod, Date.now()])
  const taken = { direction: 'IN', kind: 'deposit', source: kind } as const
  await recordDrawerCash(db, { ...taken, amount: deposit, method: depositMethod })
  // The purse counts cash only, and only while it has a drawer, so a transfer changes nothing
  // here.
  shop.purse.take(deposit, depositMethod)
  const serviceLink = { kind, id, label: 'Tini', queueNo: null, deposit, depositMethod }
  return { ...playCart(shop), serviceLink }
}

/**
 * Both statements take the same four values in one order: id, deposit, method, time. A work order
 * uses its id as its number too, and an appointment ends one millisecond after it starts.
 */
const BOOK_SQL = {
  APPOINTMENT: `
    INSERT INTO appointments (id, deposit, deposit_method, start_at, end_at, service_name, created_at, updated_at)
    VALUES (?1, ?2, ?3, ?4, ?4 + 1, 'Potong', ?4, ?4)`,
  WORK_ORDER: `
    INSERT INTO work_orders (id, number, deposit, deposit_method, status, created_at, updated_at)
    VALUES (?1, ?1, ?2, ?3, 'READY', ?4, ?4)`,
}
