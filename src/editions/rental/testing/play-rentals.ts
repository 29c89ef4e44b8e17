/*
 * Adds rentals to the randomly played shop and keeps a second account of the money beside the
 * app's own. Each move first calls the real store and only then changes the purse, the debts and
 * the list of sales, so a refused move leaves that account as it was. Closings are worked out
 * again with the same settlement rules that the store uses. The claims at the end are queries on
 * the saved rows.
 */
import { cartTotals } from '../../../cashier/cart/cart-figures'
import { HOUR } from '../../../core/format/day'
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import type { SaleResult } from '../../../sales/checkout/sale-input'
import { taxNow } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import { moveDebt, type PlayedShop } from '../../../sales/testing/played-shop'
import { keptOnEnding, NO_SHOW_POLICIES, refundFor } from '../../booking/deposits/deposit-rules'
import { extendRental } from '../extension/extension-store'
import type { RentalRecord } from '../rentals/rental-record'
import { cancelRental, expireRental, getRental, markPickedUp } from '../rentals/rental-store'
import { lostCart } from '../settling/loss-settlement'
import { amountDueNow, rentalReturnCart, returnKasbon } from '../settling/return-settlement'
import { markRentalLost } from '../settling/settling-store'
import { addRentalItem, book, bringBack } from './rental-fixtures'

/** What is paid and given back when a rental is closed. */
interface Settlement {
  /**
   * Null where nothing is paid beyond the deposit, as with a loss.
   */
  method: string | null
  /**
   * Paid on the spot, on top of what the deposit covers.
   */
  due: number
  debt: number
  fromDeposit: number
  depositRefund: number
}

/** Rentals in the played shop, acted on also in the wrong status and after they are closed. */
export async function playRentals(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  // The deposit for one unit is kept beside the id, since a booking must tell the purse how much
  // came in.
  const add = async (deposit: number, terms: Parameters<typeof addRentalItem>[1]) => {
    return { id: await addRentalItem(db, { ...terms, deposit }), deposit }
  }
  // The last item has two units while a booking may ask for three, so some bookings cannot be met.
  const items = [
    await add(100_000, { stock: 40, price: 33_333 }),
    await add(0, { name: 'Sepeda', unit: 'HOUR', stock: 30, price: 7500 }),
    await add(250_001, { name: 'Kamera', unit: 'HOUR', stock: 2, lateFee: 9999 }),
  ]
  // In order of booking. Closed rentals stay in it, and `onRecent` picks from its tail.
  const ids: string[] = []

  // Reads the rental anew just before the move, so the figures worked out from it fit its present
  // state. Before the first booking the move does nothing.
  const onRecent = (count: number, move: (rental: RentalRecord) => Promise<unknown>) => async () => {
    const rental = ids.length > 0 && (await getRental(db, random.pick(ids.slice(-count))))
    if (rental) await move(rental)
  }

  async function bookOne() {
    const wish = {
      customerId: random.chance(0.2) ? null : random.pick(shop.customers).id,
      qty: random.int(1, 3),
      duration: random.int(1, 4),
      depositMethod: random.pick(DEPOSIT_METHODS),
      userId,
    }
    const { id, deposit } = random.pick(items)
    ids.push(await book(db, id, Date.now() + random.int(0, 5) * HOUR, wish))
    // Two units at a deposit of 250,001 bring in 500,002.
    purse.take(deposit * wish.qty, wish.depositMethod)
  }

  async function end(rental: RentalRecord) {
    // Bookings start up to five hours ahead, so the cutoff of three hours falls inside that range
    // and endings happen on both sides of it.
    const rule = { policy: random.pick(NO_SHOW_POLICIES), percent: 35 }
    const terms = { rule, cutoffHours: 3, userId }
    const isNoShow = random.chance(0.5)
    await (isNoShow ? expireRental : cancelRental)(db, rental.id, terms)
    // Worked out from the rental as it was read before the ending, whose deposit is split into
    // what is kept and what goes back.
    const kept = keptOnEnding(rental, isNoShow ? 'RENTAL_EXPIRED' : 'CANCEL', terms)
    purse.give(refundFor(rental.deposit, kept), rental.depositMethod)
  }

  /** The sale joins those that the shop may refund or cancel. */
  function settle(rental: RentalRecord, { id }: SaleResult, money: Settlement) {
    const { customerId, depositMethod } = rental
    const { method, due, debt, fromDeposit, depositRefund } = money
    // Only `due` is new money: the part from the deposit came into the purse at the booking.
    purse.take(due, method)
    purse.give(depositRefund, depositMethod)
    moveDebt(shop, customerId, debt)
    // The cash inside the sale, whenever it came in. With 150,000 by transfer and 20,000 out of a
    // cash deposit it is 20,000.
    const cash = (method === 'CASH' ? due : 0) + (depositMethod === 'CASH' ? fromDeposit : 0)
    shop.sales.push({ id, customerId, cash, debt })
    shop.touched.orders.push(id)
  }

  async function takeBack(rental: RentalRecord) {
    const terms = { damage: random.chance(0.3) ? random.int(1, 400_000) : 0, graceMinutes: 30 }
    const method = random.pick(['CASH', 'CASH', 'TRANSFER'] as const)
    // Fixed before the sale, so that the app and the second reckoning below use the same tax, wish
    // and moment.
    const [tax, wanted, returnedAt] = [taxNow(), random.chance(0.3), Date.now()]
    const sale = await bringBack(db, rental.id, returnedAt, { ...terms, kasbon: wanted, method, tax, userId })
    // Somebody else may have extended it in the same moment.
    const billed = (shop.isHectic && (await getRental(db, rental.id))) || rental
    const { cart, settlement } = rentalReturnCart({ ...billed, ...terms, returnedAt })
    const payNow = amountDueNow(cartTotals(cart, tax).grandTotal, settlement.fromDeposit)
    const { debt } = returnKasbon({ payNow, hasCustomer: rental.customerId !== null, wanted })
    // What does not become debt is paid at once by the chosen method.
    settle(rental, sale, { ...settlement, method, debt, due: payNow - debt })
  }

  async function lose(rental: RentalRecord) {
    const { settlement } = lostCart(rental)
    const sale = await markRentalLost(db, { rentalId: rental.id, userId })
    // The deposit and the debt together cover the bill of a loss, so nothing is due.
    settle(rental, sale, { ...settlement, method: null, debt: settlement.kasbon, due: 0 })
  }

  // The test of this play finds its moves by these names, so a renamed one can drop out of its
  // count.
  return {
    moves: [
      ['book a rental', 12, bookOne],
      ['pick up a rental', 14, onRecent(2, ({ id }) => markPickedUp(db, id))],
      ['extend a rental', 9, onRecent(4, (rental) => extendRental(db, rental, random.int(0, 3)))],
      ['end a booking', 5, onRecent(3, end)],
      ['take back a rental', 16, onRecent(6, takeBack)],
      ['lose a rental', 3, onRecent(4, lose)],
    ],
    claims: RENTAL_CLAIMS,
  }
}

/**
 * Each query selects the rows that break its claim; an empty result means that it holds.
 */
export const RENTAL_CLAIMS: EditionPlay['claims'] = [
  {
    claim: 'the deposit of a settled rental has paid its sale or gone back',
    // With 80,000 of 100,000 given back, the deposit payments of the order must come to 20,000.
    // TOTAL gives 0 where there are none, so a deposit returned in full compares as well.
    sql: () => `
      SELECT id FROM rentals r WHERE status IN ('RETURNED', 'LOST') AND deposit_amount - deposit_refunded <>
        (SELECT TOTAL(amount) FROM payments WHERE order_id = r.order_id AND note = 'Deposit')`,
  },
  {
    claim: 'a return bills the rent with its extensions, the late fee and the damage',
    // Compared with the subtotal, which leaves tax out of it.
    sql: () => `
      SELECT r.id FROM rentals r JOIN orders o ON o.id = r.order_id
      WHERE r.status = 'RETURNED' AND o.subtotal <> r.rent_amount + r.late_fee + r.damage_fee`,
  },
  {
    claim: 'what was kept of bookings is what the fee sales brought',
    // Compares two sums over the whole shop, so it gives one row or none.
    sql: () => `
      SELECT 'fees' AS id
      WHERE (SELECT TOTAL(deposit_amount - deposit_refunded) FROM rentals WHERE status IN ('CANCELED', 'EXPIRED'))
        <> (SELECT TOTAL(amount) FROM payments WHERE note = 'DP ditahan')`,
  },
]
