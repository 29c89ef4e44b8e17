/*
 * Plays an arena by random moves, from walk-ins and reservations to snacks, pauses, changed
 * stations and payment. `playArena` sets up three stations, then returns the moves together with
 * claims about the sessions in the database. A move on a session looks for its candidates when it
 * runs, not when the list is built, so it meets whatever earlier moves left behind. The moves
 * share `stations`, which `rework` keeps current, and the purse, which is told of a deposit only
 * after the store has accepted the change.
 */
import { HOUR } from '../../../core/format/day'
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import type { Claim } from '../../../sales/testing/claims'
import { membershipNow, taxNow } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { Move, PlayedShop } from '../../../sales/testing/played-shop'
import { NO_SHOW_POLICIES, refundFor } from '../../booking/deposits/deposit-rules'
import { changePrice, checkOut, tellCart } from '../../booking/testing/check-out'
import { ArenaError } from '../arena-error'
import { ON_STATION, type PlaySession, type SessionStatus, UNPAID_STATUSES } from '../arena-types'
import { askedAmounts } from '../sessions/asked-amounts'
import {
  cancelSession,
  extendSession,
  moveSession,
  pauseSession,
  resumeSession,
  stopSession,
} from '../sessions/play-store'
import { keptOnReservation } from '../sessions/reservation-rules'
import { cancelReservation } from '../sessions/reservation-store'
import { sessionCheckoutCart } from '../sessions/session-checkout'
import { listLiveSessions } from '../sessions/session-store'
import { loadBill } from '../snacks/snack-bill-store'
import { addSnack, changeSnacks, stepSnack } from '../snacks/snack-changes'
import { deleteStation, saveStation } from '../stations/station-store'
import { addStation, EVENING_RATE, FLAT_RATE, reserve, startPlay } from './arena-fixtures'

/** Sessions and reservations at three stations, acted on also from a screen that has gone stale. */
export async function playArena(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const rates = [EVENING_RATE, { ...FLAT_RATE, rate: 7777 }, { ...EVENING_RATE, altKind: 'WEEKEND' as const }]
  const stations: string[] = []
  // Added one after the other, so `stations[i]` starts out with `rates[i]`. The word "Meja" in the
  // name matters: the claim about the billed time charge finds its order lines by it.
  for (const [index, rate] of rates.entries()) stations.push(await addStation(db, `Meja ${index}`, rate))
  const pkg = { name: 'Paket', minutes: 45, price: 10_001 }

  /** Mostly a session that fits the move, and now and then one that a stale screen would offer. */
  function onSession(
    statuses: readonly SessionStatus[],
    move: (session: PlaySession) => Promise<unknown>,
  ): Move {
    return async () => {
      // Drawn once for the whole list: a stale move may get any session listed, such as a paused
      // one for a pause, and leaves it to the store to refuse.
      const isStale = random.chance(0.15)
      const sessions = (await listLiveSessions(db)).filter(
        ({ status }) => isStale || statuses.includes(status),
      )
      // Thrown before the pick, which would have nothing to choose from.
      if (sessions.length === 0) throw new ArenaError('not-found')
      await move(random.pick(sessions))
    }
  }

  async function book() {
    const deposit = random.pick([0, 20_001, 300_000])
    const depositMethod = random.pick(DEPOSIT_METHODS)
    await reserve(db, random.pick(stations), {
      at: Date.now() + random.int(0, 3) * HOUR,
      deposit,
      depositMethod,
      userId,
    })
    // Comes after the reservation is stored: if `reserve` throws, the purse has taken nothing.
    purse.take(deposit, depositMethod)
  }

  async function callOff(session: PlaySession) {
    const rule = { policy: random.pick(NO_SHOW_POLICIES), percent: 50 }
    // One object serves both the store and the expected refund, so both judge the same `now`
    // against the cutoff of two hours. A second reading of the clock could fall on the other side
    // of it.
    const terms = { noShow: random.chance(0.5), rule, cutoffHours: 2, now: Date.now(), userId }
    await cancelReservation(db, session.id, terms)
    purse.give(refundFor(session.deposit, keptOnReservation(session, terms)), session.depositMethod)
  }

  async function start(reservationId: string | null) {
    // The station is drawn for an arriving reservation too, so the guest may be sent to another
    // one than was reserved, or to one already in use.
    await startPlay(db, random.pick(stations), { reservationId, pkg: random.pick([null, pkg]), userId })
  }

  /** Its sessions keep the name and the rates under which they were played. */
  async function rework() {
    const index = random.int(0, stations.length - 1)
    // Numbers start at 3, clear of the names Meja 0 to Meja 2 given at the start.
    const station = { name: `Meja ${random.int(3, 1_000_000)}`, group: '', ...random.pick(rates) }
    let id = stations[index] ?? null
    if (id !== null && random.chance(0.3)) {
      await deleteStation(db, id)
      id = null
    }
    // The slot takes over the id that was saved. After a deletion this replaces the old id, so the
    // list stays at three and later moves do not pick the deleted station.
    stations[index] = await saveStation(db, station, id)
  }

  async function changeBill({ id, billId }: PlaySession) {
    const bill = await loadBill(db, { billId })
    // Null stands for a new snack, so an empty bill always gets one; otherwise an existing line
    // goes up or down by one.
    const line = random.pick([null, ...bill.lines])
    // The same four products whose prices another move changes, so a bill can hold a snack whose
    // price has moved since.
    const snack = random.pick(shop.products.slice(0, 4)).product
    await changeSnacks(db, id, line ? stepSnack(bill, line, random.pick([1, -1])) : addSnack(snack, null))
  }

  return {
    claims: CLAIMS,
    moves: [
      ['arena start', 8, () => start(null)],
      ['arena reserve', 5, book],
      ['arena arrive', 5, onSession(['RESERVED'], ({ id }) => start(id))],
      ['arena call off', 2, onSession(['RESERVED'], callOff)],
      ['arena snack', 6, onSession(UNPAID_STATUSES, changeBill)],
      ['arena change a price', 2, () => changePrice(shop, random.pick(shop.products.slice(0, 4)).product.id)],
      ['arena pause', 4, onSession(['RUNNING'], ({ id }) => pauseSession(db, id))],
      ['arena resume', 4, onSession(['PAUSED'], ({ id }) => resumeSession(db, id))],
      ['arena move', 5, onSession(ON_STATION, ({ id }) => moveSession(db, id, random.pick(stations)))],
      ['arena extend', 3, onSession(ON_STATION, ({ id }) => extendSession(db, id, pkg))],
      ['arena change a station', 2, rework],
      ['arena stop', 7, onSession(ON_STATION, ({ id }) => stopSession(db, id))],
      [
        'arena cancel',
        2,
        onSession(UNPAID_STATUSES, ({ id }) =>
          cancelSession(db, id).then(() => tellCart(shop, 'PLAY', id, null)),
        ),
      ],
      [
        'arena pay',
        8,
        onSession(['STOPPED'], async (session) => {
          // The amount asked is worked out apart from the cart, and `checkOut` receives both.
          const asked = await askedAmounts(db, [session], taxNow(), membershipNow())
          await checkOut(shop, await sessionCheckoutCart(db, session.id), asked.get(session.id))
        }),
      ],
    ],
  }
}

/**
 * The condition describes a session that breaks the claim, so the claim holds when the query finds
 * no row. It is pasted into the SQL as it stands and must call the session `s`.
 */
const ofSessions = (claim: string, broken: string): Claim => ({
  claim,
  sql: () => `SELECT s.id FROM play_sessions s WHERE ${broken}`,
})

/**
 * SQLite compares to 1 or 0, so the open stints are measured against 1 for a running session and 0
 * for any other. TOTAL gives 0 where there are no rows; SUM would give NULL, and the comparison
 * would then pass over the session.
 */
const CLAIMS = [
  ofSessions(
    'a station holds one session',
    `s.status IN ('RUNNING', 'PAUSED') AND EXISTS (SELECT 1 FROM play_sessions t
       WHERE t.station_id = s.station_id AND t.id <> s.id AND t.status IN ('RUNNING', 'PAUSED'))`,
  ),
  ofSessions(
    'a running session, and no other, has one open stint',
    "(SELECT COUNT(*) FROM play_segments WHERE session_id = s.id AND ended_at IS NULL) <> (s.status = 'RUNNING')",
  ),
  ofSessions(
    'the stints add up to the time charge',
    '(SELECT TOTAL(charge) FROM play_segments WHERE session_id = s.id) <> s.time_charge',
  ),
  ofSessions(
    'the sale bills the time charge',
    `s.status = 'PAID' AND s.time_charge <> (SELECT TOTAL(price_snapshot) FROM order_items
       WHERE order_id = s.order_id AND name_snapshot GLOB '* Meja *')`,
  ),
  ofSessions(
    'a closed session has no bill, and its deposit was spent or given back',
    `s.status IN ('PAID', 'CANCELED', 'NO_SHOW') AND (s.bill_id IS NOT NULL OR s.deposit <> s.deposit_refunded
       + (SELECT TOTAL(amount) FROM payments WHERE order_id = s.order_id AND note IN ('DP', 'DP ditahan')))`,
  ),
]
