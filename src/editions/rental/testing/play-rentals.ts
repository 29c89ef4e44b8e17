import { HOUR, MINUTE, startOfMinute } from '../../../core/format/day'
import type { SaleResult } from '../../../sales/checkout/sale-input'
import { DEPOSIT_METHODS } from '../../../sales/payment/tendering'
import { playTax } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import { moveCash, moveDebt, type PlayedShop } from '../../../sales/testing/played-shop'
import { NO_SHOW_POLICIES } from '../../booking/deposits/deposit-rules'
import { extendRental } from '../extension/extension-store'
import type { RentalRecord } from '../rentals/rental-record'
import { cancelRental, expireRental, getRental, markPickedUp } from '../rentals/rental-store'
import { UNIT_MS } from '../sale/rental-periods'
import { markRentalLost } from '../settling/settling-store'
import { addRentalItem, book, bringBack } from './rental-fixtures'

const GRACE_MINUTES = 30

/** Rentals in the played shop, acted on also in the wrong status and after they are closed. */
export async function playRentals(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId } = shop
  const items = [
    await addRentalItem(db, { stock: 40, price: 33_333 }),
    await addRentalItem(db, { name: 'Sepeda', unit: 'HOUR', stock: 30, deposit: 0, price: 7500 }),
    await addRentalItem(db, { name: 'Kamera', unit: 'HOUR', stock: 2, deposit: 250_001, lateFee: 9999 }),
  ]
  const ids: string[] = []
  const moveDeposit = (rental: RentalRecord, amount: number) =>
    moveCash(shop, rental.depositMethod === 'CASH' ? amount : 0)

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
    ids.push(await book(db, random.pick(items), Date.now() + random.int(0, 5) * HOUR, wish))
    await onRecent(1, async (rental) => moveDeposit(rental, rental.deposit))()
  }

  async function end(rental: RentalRecord) {
    const rule = { policy: random.pick(NO_SHOW_POLICIES), percent: 35 }
    const isNoShow = random.chance(0.5)
    await (isNoShow ? expireRental : cancelRental)(db, rental.id, { rule, cutoffHours: 3, userId })
    const isKept = isNoShow || rental.startAt - startOfMinute(Date.now()) < 3 * HOUR
    const percent = isKept ? { REFUND: 0, KEEP_DP: 100, KEEP_PERCENT: 35 }[rule.policy] : 0
    moveDeposit(rental, Math.round((rental.deposit * percent) / 100) - rental.deposit)
  }

  /** The sale joins those that the shop may refund or cancel. */
  function reckon(rental: RentalRecord, sale: SaleResult, charged: number) {
    const { customerId, deposit } = rental
    const fromDeposit = Math.min(deposit, charged)
    const cash = sale.method === 'CASH' ? sale.grandTotal - fromDeposit : 0
    shop.sales.push({ id: sale.id, customerId, cash, debt: sale.balanceDue })
    shop.touched.orders.push(sale.id)
    moveCash(shop, cash)
    moveDeposit(rental, fromDeposit - deposit)
    moveDebt(shop, customerId, sale.method === 'KASBON' ? sale.grandTotal - fromDeposit : 0)
  }

  async function takeBack(rental: RentalRecord) {
    const damage = random.chance(0.3) ? random.int(1, 400_000) : 0
    const sale = await bringBack(db, rental.id, Date.now(), {
      damage,
      graceMinutes: GRACE_MINUTES,
      kasbon: random.chance(0.3),
      method: random.pick(['CASH', 'CASH', 'TRANSFER'] as const),
      tax: playTax(random),
      userId,
    })
    const minutes = Math.floor(Date.now() / MINUTE) - Math.floor(rental.endAt / MINUTE)
    const periods = minutes > GRACE_MINUTES ? Math.ceil((minutes * MINUTE) / UNIT_MS[rental.unit]) : 0
    reckon(rental, sale, periods * rental.lateFeePerUnit * rental.qty + damage)
  }

  async function lose(rental: RentalRecord) {
    reckon(rental, await markRentalLost(db, { rentalId: rental.id, userId }), rental.rentAmount)
  }

  return {
    moves: [
      ['book a rental', 12, bookOne],
      ['pick up a rental', 14, onRecent(2, ({ id }) => markPickedUp(db, id))],
      ['extend a rental', 5, onRecent(4, (rental) => extendRental(db, rental, random.int(0, 3)))],
      ['end a booking', 5, onRecent(3, end)],
      ['take back a rental', 16, onRecent(6, takeBack)],
      ['lose a rental', 3, onRecent(4, lose)],
    ],
    claims: RENTAL_CLAIMS,
  }
}

export const RENTAL_CLAIMS: EditionPlay['claims'] = [
  {
    claim: 'the deposit of a settled rental has paid its sale or gone back',
    sql: () => `
      SELECT id FROM rentals r WHERE status IN ('RETURNED', 'LOST') AND deposit_amount - deposit_refunded <>
        (SELECT TOTAL(amount) FROM payments WHERE order_id = r.order_id AND note = 'Deposit')`,
  },
  {
    claim: 'a return bills the rent with its extensions, the late fee and the damage',
    sql: () => `
      SELECT r.id FROM rentals r JOIN orders o ON o.id = r.order_id
      WHERE r.status = 'RETURNED' AND o.subtotal <> r.rent_amount + r.late_fee + r.damage_fee`,
  },
  {
    claim: 'what was kept of bookings is what the fee sales brought',
    sql: () => `
      SELECT 'fees' AS id
      WHERE (SELECT TOTAL(deposit_amount - deposit_refunded) FROM rentals WHERE status IN ('CANCELED', 'EXPIRED'))
        <> (SELECT TOTAL(amount) FROM payments WHERE note = 'DP ditahan')`,
  },
]
