/*
 * Plays random restaurant moves on a shop's database and checks that no ordered item or sent
 * quantity gets lost or doubled on the way. Moves on an existing bill go through withBill, which
 * picks one of the open bills and loads it with billOf. The move then changes the database, reads
 * the bill again and compares it with the cart from before. The ids of the orders and products it
 * meets are added to lists on the shop object that all moves share.
 */
import { deepEqual } from 'node:assert/strict'
import { cartSubtotal, itemCount } from '../../../cashier/cart/cart-figures'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { roundQty } from '../../../catalog/products/quantities'
import { newId } from '../../../core/database/ids'
import { holdOrder } from '../../../sales/held/held-order-store'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import type { Claim } from '../../../sales/testing/claims'
import { playCart } from '../../../sales/testing/play-cart'
import { membershipNow, playSale, taxNow } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { Moves, PlayedShop } from '../../../sales/testing/played-shop'
import { splitCart, splitShare } from '../bills/split-bill'
import { listOpenTables, mergeBills, transferTable } from '../bills/table-bill-store'
import { tableLabelError } from '../bills/table-strip'
import { hasUnsent } from '../kitchen/ticket-items'
import { listSentTickets, markTicketSent } from '../kitchen/ticket-store'
import { TableBillError } from '../sale/table-bill-error'

/** Bills that are moved, merged and split. */
export async function playRestaurant({ db }: PlayedShop): Promise<EditionPlay> {
  return {
    moves: MOVES,
    claims: CLAIMS,
    // Gives one text for each open bill whose label is refused among the open bills, and an empty
    // list when there is none.
    async checkReckoning() {
      const bills = await listOpenTables(db)
      const shared = bills.filter(({ label, orderId }) => tableLabelError(label, bills, orderId))
      return shared.map(({ label }) => `${label} is under two bills`)
    },
  }
}

const MOVES: Moves = [
  ['seat', 12, seat],
  ['send to the kitchen', 6, withBill(send)],
  ['move a bill', 4, withBill(move)],
  ['merge bills', 5, withBill(merge)],
  ['pay a part', 8, withBill(payPart)],
  ['say where they eat', 6, chooseTable],
]

/**
 * Each query selects the rows that break its claim, so an empty result means that the claim holds.
 * `within` is the SQL condition that limits the order ids.
 */
const CLAIMS: Claim[] = [
  {
    claim: 'no more of a line was sent than was ordered',
    sql: (within) => `SELECT id FROM order_items WHERE order_id ${within} AND sent_qty > qty`,
  },
  {
    claim: 'a kitchen ticket belongs to an order',
    sql: (within) =>
      `SELECT id FROM kitchen_tickets WHERE order_id ${within} AND order_id NOT IN (SELECT id FROM orders)`,
  },
]

/**
 * A held order as billOf read it. The cart does not follow later changes, which is what lets a
 * move compare before and after.
 */
interface Bill {
  id: string
  cart: Cart
}

async function seat(shop: PlayedShop): Promise<void> {
  const { db, userId, held, touched } = shop
  // The label comes after the spread, so it replaces the one that the played cart may have.
  const cart = { ...playCart(shop), tableLabel: anyTables(shop) }
  const id = await holdOrder(db, { cart, tax: taxNow(), userId })
  held.push(id)
  touched.orders.push(id)
}

async function send(shop: PlayedShop, { id }: Bill): Promise<void> {
  await markTicketSent(shop.db, id)
  // Reads the bill again, because the cart that was loaded before the ticket was marked still
  // shows the old sent quantities.
  agree(shop, hasUnsent((await billOf(shop, id)).cart.lines), false)
}

async function move(shop: PlayedShop, { id, cart }: Bill): Promise<void> {
  await transferTable(shop.db, id, anyTables(shop))
  // A move may change the label but neither the items nor how much of them was sent.
  agree(shop, sumsOf((await billOf(shop, id)).cart), sumsOf(cart))
}

/** The cart in hand goes to a table, or home with the customer. */
async function chooseTable(shop: PlayedShop): Promise<void> {
  const { setTable, setOrderType } = useCartStore.getState()
  if (shop.random.chance(0.6)) return setTable(anyTables(shop))
  setOrderType('TAKEAWAY')
  // Read anew: the state taken at the top is a snapshot from before the order type changed.
  const { cart, heldOrderId } = useCartStore.getState()
  if (cart.lines.length === 0 && heldOrderId) throw new Error('The emptied bill left its table with the cart')
}

function merge(shop: PlayedShop, target: Bill): Promise<void> {
  // The target was picked by the withBill around this move; this inner one picks the source and
  // loads it.
  return withBill(async ({ db }, source) => {
    const countTickets = async (id: string) => (await listSentTickets(db, id)).length
    // Counted before the merge, because the target must hold the tickets of both bills afterwards:
    // 2 and 1 make 3.
    const tickets = (await countTickets(target.id)) + (await countTickets(source.id))
    await mergeBills(db, target.id, source.id, taxNow(), membershipNow())
    const { cart } = await billOf(shop, target.id)
    agree(shop, sumsOf(cart), sumsOf(target.cart, source.cart))
    // Checked apart from the sums, which count items and would not notice a changed price.
    agree(shop, cartSubtotal(cart), cartSubtotal(target.cart) + cartSubtotal(source.cart))
    agree(shop, await countTickets(target.id), tickets)
  })(shop)
}

async function payPart(shop: PlayedShop, { id, cart }: Bill): Promise<void> {
  const { random } = shop
  // Either a share of the whole bill or random quantities. Both ways give the part that is paid
  // now and the rest that stays on the bill.
  const { part, rest } = random.chance(0.5)
    ? splitShare(cart, random.int(2, 9), newId)
    : splitCart(cart, () => random.int(0, 2), newId)
  const split = { heldOrderId: id, rest, original: cart }
  await playSale(shop, part, { split })
  // The paid part and the bill as stored now must add up to the cart before the sale: of 5 items
  // with 2 paid, 3 remain.
  agree(shop, sumsOf(part, (await billOf(shop, id)).cart), sumsOf(cart))
}

function withBill(play: (shop: PlayedShop, bill: Bill) => Promise<void>) {
  return async (shop: PlayedShop) => {
    // Listed afresh for each move, since earlier moves open, merge and pay bills. With no open
    // bill the move does nothing.
    const bills = await listOpenTables(shop.db)
    if (bills.length > 0) await play(shop, await billOf(shop, shop.random.pick(bills).orderId))
  }
}

async function billOf({ db, touched }: PlayedShop, id: string): Promise<Bill> {
  const cart = await loadHeldOrder(db, id, membershipNow())
  // The bill can be gone by now if somebody else paid or merged it after it was listed.
  if (!cart) throw new TableBillError('not-found')
  touched.orders.push(id)
  // A line without a product id adds nothing, because flatMap flattens the empty array away.
  touched.products.push(...cart.lines.flatMap((line) => line.productId ?? []))
  return { id, cart }
}

/** Somebody else at the same bill may change it between two looks. */
function agree({ isHectic }: PlayedShop, seen: unknown, expected: unknown): void {
  // The strict comparison throws on a difference and tells -0 from 0.
  if (!isHectic) deepEqual(seen, expected)
}

/** What was ordered, and how much of it the kitchen knows. */
function sumsOf(...carts: Cart[]) {
  const lines = carts.flatMap((cart) => cart.lines)
  // Rounded because fractions add up inexactly: 0.1 + 0.2 is not quite 0.3, and the comparison
  // allows no tolerance.
  return {
    items: roundQty(carts.reduce((sum, cart) => sum + itemCount(cart), 0)),
    // Adding 0 turns a negative zero into a plain one.
    sent: roundQty(lines.reduce((sum, { sentQty = 0 }) => sum + sentQty, 0)) + 0,
  }
}

function anyTables({ random }: PlayedShop): string {
  // Gives a label such as 7 or 12+31. The numbers are drawn independently, so one can come up
  // twice.
  return Array.from({ length: random.int(1, 2) }, () => random.int(1, 40)).join('+')
}
