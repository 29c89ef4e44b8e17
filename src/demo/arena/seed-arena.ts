/*
 * Fills a shop with a demo arcade inside one seeding frame. Stations, packages, products and
 * customers go in first and come back as lookups by demo key. Each play is then laid out on the
 * clock with its package and snack cart, and written either as finished and paid or as live; both
 * ways end in the same routine for the session row and its segments. An order goes in before its
 * session, because the session row carries the order's id.
 */
import { addProduct, type CartProduct } from '../../cashier/cart/cart'
import { cartSubtotal, lineUnitPrice } from '../../cashier/cart/cart-figures'
import { type Cart, EMPTY_CART } from '../../cashier/cart/cart-types'
import { fixedPrice } from '../../cashier/pricing/pricing'
import type { Columns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { DAY, MINUTE } from '../../core/format/day'
import type { PaymentMethod } from '../../core/shop/payment-methods'
import type { PackageInput, PlaySegment, PlaySession, StationInput } from '../../editions/arena/arena-types'
import { DEFAULT_BILLING } from '../../editions/arena/billing/billing-rule'
import { billLabel } from '../../editions/arena/billing/play-texts'
import type { RateRule } from '../../editions/arena/billing/rate-windows'
import { type TimeCharge, timeCharge } from '../../editions/arena/billing/time-charge'
import { checkoutCart } from '../../editions/arena/sessions/checkout-cart'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import { insertItems } from '../../sales/checkout/order-rows'
import { insertCategories, insertCustomers, insertRow, madeAt, productColumns } from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame, timeDaysAgo } from '../seed-frame'
import {
  ARENA_DEMO_CATEGORIES,
  ARENA_DEMO_CUSTOMERS,
  ARENA_DEMO_PACKAGES,
  ARENA_DEMO_PRODUCTS,
  ARENA_DEMO_STATIONS,
  DEMO_RESERVATION,
  type DemoPlay,
  FINISHED_PLAY,
  LIVE_PLAY,
} from './arena-data'

const need = needOf('Arena demo')

/** Yesterday's takings, and a board that shows every state at once. */
export function seedArenaDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, { ...options, wipeShare: 0.5 }, async (tx, now) => {
    const arena = await furnish(tx, userId, now)
    // Live play counts from the whole minute: at 14:30:20, a play that began 117 minutes ago
    // starts at 12:33:00.
    const minute = Math.floor(now / MINUTE) * MINUTE
    // Each play draws the next order number, so the list has to stay sorted by end time for the
    // numbers to follow the order of payment.
    for (const play of FINISHED_PLAY)
      await writeFinished(arena, layOut(arena, play, timeDaysAgo(now, 1)), play.method)
    // Live play must not overlap the finished play of its station, even just after midnight: at
    // 00:00 konsol5 has been running since 22:52, and its last finished play ended at 22:10.
    for (const play of LIVE_PLAY) await writeLive(arena, layOut(arena, play, minute))
    const { stationKey, inMinutes, minutes, customer, deposit } = DEMO_RESERVATION
    await insertRow(tx, 'play_sessions', {
      station_id: need(arena.stations, stationKey).id,
      customer_id: need(arena.customerIds, customer.key),
      customer_name: customer.name,
      status: 'RESERVED',
      reserved_at: minute + inMinutes * MINUTE,
      reserved_minutes: minutes,
      deposit,
      deposit_method: 'CASH',
      user_id: userId,
      ...madeAt(now),
    })
    // The 1 is the reservation, a session row without segments: 10 + 5 + 1 = 16.
    return { stations: ARENA_DEMO_STATIONS.length, sessions: FINISHED_PLAY.length + LIVE_PLAY.length + 1 }
  })
}

/**
 * What furnish has written, handed to the later steps together with the open statements. The maps
 * go by the short keys of the demo data.
 */
interface Arena {
  tx: Statements
  userId: string | null
  stations: ReadonlyMap<string, StationInput & { id: string }>
  products: ReadonlyMap<string, CartProduct>
  customerIds: ReadonlyMap<string, string>
}

/**
 * Writes what the play depends on. Stations get their ids before the insert, so that one map holds
 * id and rates together for the segments.
 */
async function furnish(tx: Statements, userId: string | null, now: number): Promise<Arena> {
  const stations = new Map(ARENA_DEMO_STATIONS.map((station) => [station.key, { ...station, id: newId() }]))
  for (const [index, station] of [...stations.values()].entries()) {
    const { id, name, group } = station
    await insertRow(tx, 'arena_stations', {
      id,
      name,
      group_name: group,
      ...rateColumns(station),
      sort: index + 1,
      ...madeAt(now),
    })
  }
  for (const [sort, { group, ...pkg }] of ARENA_DEMO_PACKAGES.entries())
    await insertRow(tx, 'arena_packages', { ...pkg, group_name: group, sort, ...madeAt(now) })

  const categoryIds = await insertCategories(tx, ARENA_DEMO_CATEGORIES, now)
  const products = new Map<string, CartProduct>()
  // Goods are dated three days back, so that the opening stock precedes yesterday's sales.
  const at = now - 3 * DAY
  for (const product of ARENA_DEMO_PRODUCTS) {
    const columns = productColumns(product, need(categoryIds, product.categoryKey), at)
    const id = await insertRow(tx, 'products', columns)
    if (product.trackStock) await bookOpeningStock(tx, { productId: id, qtyDelta: product.stock, userId, at })
    products.set(product.key, { ...product, ...fixedPrice(product.price), id, unit: 'pcs', image: null })
  }
  return { tx, userId, stations, products, customerIds: await insertCustomers(tx, ARENA_DEMO_CUSTOMERS, now) }
}

/**
 * A demo play resolved to ids and times. Here first and last are the same segment unless the
 * player changed station.
 */
interface LaidOut extends Pick<PlaySession, 'customerId' | 'customerName' | 'segments'> {
  first: PlaySegment
  last: PlaySegment
  pkg: PackageInput | null
  bill: Cart
}

/** Puts a session's minutes on the clock, counted from `origin`. */
function layOut({ stations, products, customerIds }: Arena, play: DemoPlay, origin: number): LaidOut {
  const { stretches, pkgMinutes, name = null, customerKey, snacks = {} } = play
  // A missing end becomes a null endedAt, which later marks the session as running. With an origin
  // of 14:30, konsol3 from -40 to -15 runs from 13:50 to 14:15.
  const segments = stretches.map(([key, start, end]) => {
    const station = need(stations, key)
    const endedAt = end === undefined ? null : origin + end * MINUTE
    return {
      stationId: station.id,
      stationName: station.name,
      rule: station,
      startedAt: origin + start * MINUTE,
      endedAt,
    }
  })
  const [first, last] = [segments[0], segments.at(-1)]
  // An empty list of stretches stops here; the check also narrows both types for the code below.
  if (!first || !last) throw new Error('Arena demo: a session without play')
  const { group } = first.rule
  // Without pkgMinutes nothing matches and the play has no package. The station where play began
  // decides the group, even after a change of station.
  const pkg =
    ARENA_DEMO_PACKAGES.find((offer) => offer.group === group && offer.minutes === pkgMinutes) ?? null
  // A length that the group does not sell has to stop the seeding, or the play would pass silently
  // as one without a package.
  if (pkgMinutes && !pkg) throw new Error(`Arena demo: no ${pkgMinutes} min package for ${group}`)
  const bill = Object.entries(snacks).reduce(
    (cart, [key, qty]) => addProduct(cart, need(products, key), newId(), qty),
    EMPTY_CART,
  )
  const customerId = customerKey ? need(customerIds, customerKey) : null
  return { segments, first, last, pkg, bill, customerId, customerName: name }
}

/**
 * Bills the time up to the last end, joins it with the snacks into one paid order, and then writes
 * the session with that order's id.
 */
async function writeFinished(arena: Arena, play: LaidOut, method: PaymentMethod) {
  const { tx, userId } = arena
  const { segments, last, pkg, bill } = play
  // Billing, order and stock entries all bear the moment play ended, not the time of seeding.
  const at = last.endedAt ?? last.startedAt
  const charge = timeCharge({ segments, now: at, rule: DEFAULT_BILLING, pkg })
  // The session row is written only after the order, so there is no stored id to give to
  // checkoutCart yet.
  const session = {
    ...play,
    id: 'demo',
    stationName: last.stationName,
    packageName: pkg?.name ?? null,
    deposit: 0,
    depositMethod: null,
  }
  const lines = checkoutCart(session, charge, bill, newId).lines.map((line) => ({
    ...line,
    unitPrice: lineUnitPrice(line),
    columns: { notes: line.note || null },
  }))
  const number = await nextOrderNumber(tx, new Date(at))
  const orderId = await insertPaidSale(tx, { number, at, userId, method, lines }, async (line, ids) => {
    const { productId, trackStock, qty } = line
    // Lines without a product and goods made to order move no stock: three esTeh are sold and its
    // stock stays 0.
    if (productId && trackStock)
      await bookStock(tx, {
        productId,
        type: 'SALE',
        qtyDelta: -qty,
        refId: ids.orderId,
        note: number,
        userId,
        at,
      })
  })
  const paid = { status: 'PAID', ended_at: at, time_charge: charge.total, order_id: orderId, updated_at: at }
  await writeSession(arena, play, paid, charge.segments)
}

/**
 * Live play leaves the stock alone: its snacks sit in a held order, and no payment is written. The
 * konsol1 bill holds 6,000 + 12,000 = 18,000.
 */
async function writeLive(arena: Arena, play: LaidOut) {
  const { tx, userId } = arena
  const { bill, first, last } = play
  let billId: string | null = null
  // A session without snacks gets no order, and its bill_id stays null.
  if (bill.lines.length > 0) {
    const total = cartSubtotal(bill)
    billId = await insertRow(tx, 'orders', {
      status: 'HELD',
      user_id: userId,
      table_label: billLabel(last.stationName),
      subtotal: total,
      grand_total: total,
      ...madeAt(first.startedAt),
    })
    await insertItems(tx, billId, bill.lines)
  }
  // A last stretch that has ended means a pause here, as this play is not yet paid.
  await writeSession(
    arena,
    play,
    { status: last.endedAt === null ? 'RUNNING' : 'PAUSED', bill_id: billId },
    [],
  )
}

/**
 * Writes the session row and then its segments, which need the session's id. The station comes
 * from the last segment and the start from the first: play that moves from konsol4 to konsol6 is
 * stored under konsol6 with a start at 15:00.
 */
async function writeSession(
  { tx, userId }: Arena,
  play: LaidOut,
  state: Columns,
  charges: TimeCharge['segments'],
) {
  const { segments, first, last, pkg } = play
  // The state is spread last, so a column that it shares with those above takes the state's value.
  const sessionId = await insertRow(tx, 'play_sessions', {
    station_id: last.stationId,
    customer_id: play.customerId,
    customer_name: play.customerName,
    started_at: first.startedAt,
    package_name: pkg?.name ?? null,
    package_minutes: pkg?.minutes ?? 0,
    package_price: pkg?.price ?? 0,
    bill_step: DEFAULT_BILLING.step,
    min_minutes: DEFAULT_BILLING.minMinutes,
    user_id: userId,
    ...madeAt(first.startedAt),
    ...state,
  })
  // Charges are matched by position, so they must run in the order of the segments. Live play
  // passes none, which gives 0 minutes and a charge of 0.
  for (const [index, segment] of segments.entries()) {
    await insertRow(tx, 'play_segments', {
      session_id: sessionId,
      station_id: segment.stationId,
      station_name: segment.stationName,
      ...rateColumns(segment.rule),
      started_at: segment.startedAt,
      ended_at: segment.endedAt,
      minutes: charges[index]?.minutes ?? 0,
      charge: charges[index]?.amount ?? 0,
    })
  }
}

/**
 * Stations and segments share these columns, so a segment stores its own copy of the rates.
 */
function rateColumns({ rate, altRate, altKind, altFrom, altTo }: RateRule): Columns {
  return { rate, alt_rate: altRate, alt_kind: altKind, alt_from: altFrom, alt_to: altTo }
}
