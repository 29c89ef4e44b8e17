/*
 * Holds the table of moves that a played shop draws from, and the moves for stock, debts,
 * settings, shifts and expenses. A move calls the real store first and books the expected effect
 * on purse, drawer or debt only afterwards, so a refused call leaves those books as they were.
 * Held ids and touched products are lists shared by all moves through the shop. twoAtOnce runs two
 * of these moves side by side.
 */
import { countBatch, listBatchesOf, stockOut } from '../../catalog/batches/batch-action-store'
import { CatalogError } from '../../catalog/products/catalog-error'
import { adjustStock, saveStockCount } from '../../catalog/stock/stock-store'
import { addDays } from '../../core/format/dates'
import { useAppStore } from '../../core/shop/app-store'
import { receiveKasbonPayment } from '../../customers/kasbon/kasbon-store'
import { adjustPoints } from '../../customers/membership/point-ledger-store'
import { saveExpense } from '../expenses/expense-store'
import { deleteHeldOrder, holdOrder } from '../held/held-order-store'
import { loadHeldOrder } from '../held/load-held-order'
import { ROUNDING_STEPS } from '../payment/tendering'
import { addMovement, closeShift, openShift } from '../shifts/shift-store'
import { playCart } from './play-cart'
import { COUNTER_MOVES } from './play-counter'
import { cancel, pickSale, refund, refundListed } from './play-returns'
import { membershipNow, playSale, taxNow } from './play-sale'
import { bookService } from './play-service'
import {
  type Move,
  type Moves,
  moveDebt,
  type PlayedShop,
  reworkProduct,
  sendCustomerAway,
} from './played-shop'

/** What people do in every shop. */
export const MOVES: Moves = [
  ['sell', 30, (shop) => playSale(shop, playCart(shop))],
  ['sell what has changed', 4, sellChanged],
  ['settle a booking', 4, async (shop) => playSale(shop, await bookService(shop))],
  ['change the catalogue', 5, reworkProduct],
  ['delete a customer', 1, sendCustomerAway],
  ['hold', 8, (shop) => hold(shop)],
  ['resume and sell', 6, resumeAndSell],
  ['resume and hold again', 4, resumeAndHold],
  ['drop a held order', 1, dropHeld],
  ['cancel', 6, (shop) => cancel(shop, pickSale(shop))],
  ['refund', 12, (shop) => refund(shop, pickSale(shop))],
  ['refund from the list', 5, refundListed],
  ['stock in', 8, stockIn],
  ['count', 4, count],
  ['count a batch', 2, recountBatch],
  ['write off', 3, writeOff],
  ['pay a debt', 6, payDebt],
  ['change points', 2, changePoints],
  ['change the settings', 6, changeSettings],
  ['open or close the shift', 4, turnShift],
  ['move drawer cash', 3, moveDrawer],
  ['spend', 2, spend],
  ['two at once', 8, twoAtOnce],
  ...COUNTER_MOVES,
]

async function sellChanged(shop: PlayedShop): Promise<void> {
  // The cart is filled before the change, so it carries the old state of its goods and customer
  // into the sale.
  const cart = playCart(shop)
  // reworkProduct stands twice, which makes it two cases out of three.
  await shop.random.pick([reworkProduct, reworkProduct, sendCustomerAway])(shop)
  await playSale(shop, cart)
}

/**
 * With replaceId the new hold takes the place of an earlier one; without it, a fresh order is
 * held.
 */
async function hold(shop: PlayedShop, cart = playCart(shop), replaceId?: string): Promise<void> {
  const { db, random, userId, held, touched } = shop
  const id = await holdOrder(db, { cart, tax: taxNow(), userId, replaceId })
  held.push(id)
  touched.orders.push(id)
  if (random.chance(0.3)) {
    // ?1 is bound once and used twice: the ticket bears the id of its order.
    await db.run("INSERT INTO kitchen_tickets (id, order_id, items, sent_at) VALUES (?1, ?1, '[]', 1)", [id])
  }
}

async function resumeAndSell(shop: PlayedShop): Promise<void> {
  const { cart, id } = await resume(shop)
  // No cart means that nothing was held or the id no longer leads to an order; then the move does
  // nothing.
  if (cart) await playSale(shop, cart, { heldOrderId: id })
}

async function resumeAndHold(shop: PlayedShop): Promise<void> {
  const { cart, id } = await resume(shop)
  if (cart) await hold(shop, cart, id)
}

/** Ids of orders that are held no longer stay in the list for a while: somebody always taps an old one. */
async function resume({ db, random, held, touched }: PlayedShop) {
  // Cuts the shared array in place: at 13 ids the six oldest go and seven stay.
  if (held.length > 12) held.splice(0, 6)
  const id = held.length > 0 ? random.pick(held) : undefined
  const cart = id ? await loadHeldOrder(db, id, membershipNow()) : null
  // Even a cart that is not sold afterwards has its products noted; lines without a product add
  // nothing.
  touched.products.push(...(cart?.lines ?? []).flatMap((line) => line.productId ?? []))
  return { id, cart }
}

async function dropHeld({ db, random, held }: PlayedShop): Promise<void> {
  if (held.length === 0) return
  // The id stays in the list on purpose of the later moves, which may then pick an order that is
  // gone.
  await deleteHeldOrder(db, random.pick(held))
}

async function stockIn(shop: PlayedShop): Promise<void> {
  const { db, random, userId } = shop
  // Drawn even when it is not used below, so the number of draws is the same either way. The
  // expiry lies between five days ago and 60 days ahead, so some goods arrive expired.
  const dated = { expiryAt: addDays(Date.now(), random.int(-5, 60)), batchNo: random.pick(['A', 'B', 'C']) }
  await adjustStock(db, {
    ...pickGoods(shop),
    mode: 'IN',
    qty: random.int(1, 40_000) / 1000,
    note: null,
    userId,
    ...(random.chance(0.5) && dated),
  })
}

async function count(shop: PlayedShop): Promise<void> {
  const { db, random, userId } = shop
  const { productId, variantId } = pickGoods(shop)
  const qty = random.int(0, 60)
  // A variant is counted by itself through adjustStock; goods without variants go through the
  // stock count, which takes a list.
  if (variantId) await adjustStock(db, { productId, variantId, mode: 'COUNT', qty, note: null, userId })
  else await saveStockCount(db, { counts: [{ productId, qty }], note: null, userId })
}

async function recountBatch(shop: PlayedShop): Promise<void> {
  const { db, random, userId } = shop
  const { productId, variantId } = pickGoods(shop)
  const { lots } = await listBatchesOf(db, productId, variantId)
  // Goods without batches are left alone, as pick needs something to pick from.
  if (lots.length > 0) {
    await countBatch(db, { batchId: random.pick(lots).id, qty: random.int(0, 20), note: null, userId })
  }
}

async function writeOff(shop: PlayedShop): Promise<void> {
  const { db, random, userId } = shop
  const reason = random.pick(['EXPIRED', 'DAMAGED', 'SUPPLIER_RETURN', 'OTHER'] as const)
  // The quantity runs from 0 to 3 in thousandths, so it may be nothing at all or more than is in
  // stock.
  await stockOut(db, { ...pickGoods(shop), qty: random.int(0, 3000) / 1000, reason, note: null, userId })
}

async function payDebt(shop: PlayedShop): Promise<void> {
  const { db, random, customers, userId } = shop
  const customerId = random.pick(customers).id
  const method = random.pick(['CASH', 'TRANSFER'] as const)
  const amount = random.int(0, 300_000)
  // Only what was applied is booked, not what was offered: if 80,000 is offered and 50,000
  // applied, the purse takes 50,000 and the debt falls by as much.
  const { applied } = await receiveKasbonPayment(db, { customerId, amount, method, userId })
  shop.purse.take(applied, method)
  moveDebt(shop, customerId, -applied)
}

async function changePoints({ db, random, customers, userId }: PlayedShop): Promise<void> {
  await adjustPoints(db, {
    customerId: random.pick(customers).id,
    points: random.int(-60, 60),
    note: null,
    userId,
  })
}

async function changeSettings({ db, random }: PlayedShop): Promise<void> {
  // The doubled 0 makes no tax two cases in five, and no service charge two in four. Open carts
  // and held orders meet the new values too, since taxNow and membershipNow read the settings at
  // the moment of each move.
  await useAppStore.getState().updateSettings(db, {
    taxRate: random.pick([0, 0, 0.5, 11, 12]),
    serviceChargeRate: random.pick([0, 0, 5, 7.5]),
    taxInclusive: random.int(0, 1),
    serviceChargeTaxable: random.int(0, 1),
    cashRounding: random.pick(ROUNDING_STEPS),
    membershipEnabled: Number(random.chance(0.9)),
    creditLimitMode: random.pick(['OFF', 'WARN', 'BLOCK']),
    expiredSaleMode: random.pick(['WARN', 'BLOCK']),
  })
}

async function turnShift({ db, random, userId, purse }: PlayedShop): Promise<void> {
  // The amount may be -1, a balance that no drawer can hold.
  const amount = random.int(-1, 500_000)
  // A drawer of null means that no shift is open. It changes only after the store has accepted the
  // turn, so a refusal leaves both as they were.
  if (purse.drawer === null) {
    await openShift(db, { openingBalance: amount, userId })
    purse.drawer = amount
  } else if (random.chance(0.3)) {
    await closeShift(db, { countedCash: amount, userId })
    purse.drawer = null
  }
}

async function moveDrawer({ db, random, userId, purse }: PlayedShop): Promise<void> {
  const type = random.pick(['PAY_IN', 'PAY_OUT'] as const)
  const amount = random.int(0, 50_000)
  await addMovement(db, { type, amount, userId })
  // Cash paid out is booked as a negative take.
  purse.take(type === 'PAY_IN' ? amount : -amount)
}

async function spend({ db, random, userId, purse }: PlayedShop): Promise<void> {
  const paySource = random.pick(['CASH', 'OTHER'] as const)
  const amount = random.int(0, 30_000)
  const expense = { name: 'Es batu', category: 'SUPPLIES', notes: '', spentAt: Date.now() } as const
  await saveExpense(db, null, { ...expense, amount, paySource }, userId)
  // The source goes along, so that the purse can tell drawer cash from other money.
  purse.give(amount, paySource)
}

/** What two hurried people do to the same thing; of each pair one may be refused, never half done. */
async function twoAtOnce(shop: PlayedShop): Promise<void> {
  const { random, held } = shop
  // Sale, held order and booking are chosen once, before the pairs, so that both moves of a pair
  // meet at the same one. The booking is made even if another pair is drawn.
  const sale = pickSale(shop)
  const heldId = held.length > 0 ? random.pick(held) : undefined
  const booked = await bookService(shop)
  // Carts inside these functions are drawn when the move runs, so pairs that are not picked draw
  // none.
  const pairs: [Move, Move][] = [
    [() => playSale(shop, playCart(shop)), () => playSale(shop, playCart(shop))],
    [() => playSale(shop, playCart(shop), { heldOrderId: heldId }), () => hold(shop, playCart(shop), heldId)],
    [() => playSale(shop, booked), () => playSale(shop, booked)],
    [() => cancel(shop, sale), () => refund(shop, sale)],
    [() => cancel(shop, sale), () => cancel(shop, sale)],
    [turnShift, turnShift],
    [payDebt, payDebt],
  ]
  // The shift turns only against itself: whose cash came before its close is not ours to foresee.
  const others = shop.moves.flatMap(([, , move]) => (move === twoAtOnce || move === turnShift ? [] : [move]))
  // Half of the time a pair that competes for one thing, otherwise any two other moves, which may
  // be the same one twice.
  const pair = random.chance(0.5) ? random.pick(pairs) : [random.pick(others), random.pick(others)]
  shop.isHectic = true
  // allSettled waits for both and does not reject, so a refusal cannot leave the shop marked as
  // hectic or a move still running.
  const results = await Promise.allSettled(pair.map((move) => move(shop)))
  shop.isHectic = false
  const faults = results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []))
  // Both reasons travel in one error; whoever catches it must look at each of them, as one may be
  // a plain refusal and the other a real fault.
  if (faults.length > 0) throw new AggregateError(faults)
}

function pickGoods({ random, products, touched }: PlayedShop) {
  const counted = products.filter(({ product }) => product.trackStock)
  // Without tracked goods the move ends in a CatalogError, the same class of error as a refusal by
  // the catalogue.
  if (counted.length === 0) throw new CatalogError('product-not-found')
  const { product, variants } = random.pick(counted)
  touched.products.push(product.id)
  // A product with variants always comes with one of them, since its stock is then moved by
  // variant.
  return { productId: product.id, variantId: variants.length > 0 ? random.pick(variants).id : null }
}
