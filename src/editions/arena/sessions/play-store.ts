/*
 * Takes a play session from its start through pause, move and extension to its end, each change in
 * one transaction. The session row holds status, package and total, while segment rows hold the
 * stints, with the station's rates copied in. A running session has one open segment and a paused
 * one has none; opening and closing them must keep step with the status. Apart from the start,
 * every change first asks requireSession for a session in a status that allows it.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { wholeRupiah } from '../../../core/format/money'
import { deleteHeldWithin } from '../../../sales/checkout/order-rows'
import { ArenaError } from '../arena-error'
import { type ArenaStation, ON_STATION, type PackageInput, UNPAID_STATUSES } from '../arena-types'
import type { BillingRule } from '../billing/billing-rule'
import { chargeOf } from '../billing/time-charge'
import { labelBillWithin } from '../snacks/snack-bill-store'
import { getStation, requireFreeStationWithin } from '../stations/station-store'
import { requireSession } from './session-store'

type TimePackage = Omit<PackageInput, 'group'>

export interface StartInput {
  stationId: string
  /** Null for open play. */
  pkg: TimePackage | null
  customerId: string | null
  customerName: string | null
  /** Becomes the session, with its deposit, and with its customer unless another is given. */
  reservationId: string | null
  /**
   * Its step and minimum are copied to the session row, so a later change of the rule leaves that
   * row as it was.
   */
  rule: BillingRule
  userId: string | null
  now?: number
}

export function startSession(db: ShopDatabase, input: StartInput): Promise<string> {
  const { stationId, pkg, customerId, reservationId, rule, userId, now = Date.now() } = input
  // A reservation keeps its id when it becomes a session, so whatever refers to it stays valid.
  const id = reservationId ?? newId()
  const customerName = input.customerName?.trim() || null
  // A package of 0 minutes counts as open play, and its name and price are then dropped. Elsewhere
  // package_minutes of 0 is what marks a session as open play.
  const hasPackage = pkg !== null && pkg.minutes > 0
  const started = {
    status: 'RUNNING',
    station_id: stationId,
    package_name: hasPackage ? pkg.name : null,
    package_minutes: hasPackage ? pkg.minutes : 0,
    package_price: hasPackage ? pkg.price : 0,
    bill_step: rule.step,
    min_minutes: rule.minMinutes,
    started_at: now,
    updated_at: now,
  }
  return inTransaction(db, async (tx) => {
    const station = await requireFreeStationWithin(tx, stationId)
    if (reservationId) {
      const reserved = { id, status: 'RESERVED' }
      // The status is part of the match: a reservation that was canceled or already started
      // changes no row, and the error undoes the transaction. Customer fields are written only
      // when given, so those of the reservation otherwise remain.
      const { changes } = await updateColumns(tx, 'play_sessions', reserved, {
        ...started,
        ...(customerId !== null && { customer_id: customerId }),
        ...(customerName !== null && { customer_name: customerName }),
      })
      if (changes === 0) throw new ArenaError('bad-status')
    } else {
      const made = {
        id,
        customer_id: customerId,
        customer_name: customerName,
        user_id: userId,
        created_at: now,
      }
      await insertColumns(tx, 'play_sessions', { ...made, ...started })
    }
    await openSegment(tx, id, station, now)
    return id
  })
}

/** Only a session that began with a package takes another. */
export function extendSession(
  db: ShopDatabase,
  id: string,
  pkg: TimePackage,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const { packageName, packageMinutes } = await requireSession(tx, id, ON_STATION)
    if (packageMinutes === 0) throw new ArenaError('bad-status')
    // Minutes and price add up and the names are joined: two packages 'Sejam' of 60 minutes at
    // 7000 become 'Sejam + Sejam', 120 minutes, 14000. The joined name is cut at 60 characters.
    await tx.run(
      `UPDATE play_sessions SET package_name = ?, package_minutes = package_minutes + ?,
         package_price = package_price + ?, updated_at = ? WHERE id = ?`,
      [`${packageName ?? 'Paket'} + ${pkg.name}`.slice(0, 60), pkg.minutes, wholeRupiah(pkg.price), now, id],
    )
  })
}

export function moveSession(
  db: ShopDatabase,
  id: string,
  stationId: string,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const session = await requireSession(tx, id, ON_STATION)
    if (session.stationId === stationId) throw new ArenaError('same-station')
    const station = await requireFreeStationWithin(tx, stationId)
    // A paused session has no open segment, so only its station changes here and resumeSession
    // opens the next stint at the new station's rates.
    if (session.status === 'RUNNING') {
      // Close before opening: closeSegment ends every open segment of the session and would
      // otherwise end the new one as well.
      await closeSegment(tx, id, now)
      await openSegment(tx, id, station, now)
    }
    await tx.run('UPDATE play_sessions SET station_id = ?, updated_at = ? WHERE id = ?', [stationId, now, id])
    if (session.billId) await labelBillWithin(tx, session.billId, station.name)
  })
}

export function pauseSession(db: ShopDatabase, id: string, now = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    await requireSession(tx, id, ['RUNNING'])
    await closeSegment(tx, id, now)
    await tx.run(SET_STATUS_SQL, ['PAUSED', now, id])
  })
}

/** Play goes on at the rates that the station has now. */
export function resumeSession(db: ShopDatabase, id: string, now = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    const { stationId } = await requireSession(tx, id, ['PAUSED'])
    // No check for a free station here, because the paused session itself still occupies it.
    const station = await getStation(tx, stationId)
    if (!station) throw new ArenaError('not-found')
    await openSegment(tx, id, station, now)
    await tx.run(SET_STATUS_SQL, ['RUNNING', now, id])
  })
}

/** Frees the station and gives the time charge, which it stores for the reports, stint by stint. */
export function stopSession(db: ShopDatabase, id: string, now = Date.now()): Promise<number> {
  return inTransaction(db, async (tx) => {
    // The charge is taken from the session as it was read, before its last segment is closed, and
    // both use the same moment.
    const { total, segments } = chargeOf(await requireSession(tx, id, ON_STATION), now)
    await closeSegment(tx, id, now)
    await tx.run(END_SQL, ['STOPPED', now, total, id])
    // The index doubles as the row offset in CHARGE_SEGMENT_SQL, so the charge must list its
    // segments in the order in which they started.
    for (const [index, { minutes, amount }] of segments.entries())
      await tx.run(CHARGE_SEGMENT_SQL, [minutes, amount, id, index])
    return total
  })
}

/** For a session that was started by mistake: no time is billed and its snacks are dropped. */
export function cancelSession(db: ShopDatabase, id: string, now = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    const { deposit, billId } = await requireSession(tx, id, UNPAID_STATUSES)
    // Nothing below pays money back, so a session that holds a deposit is refused.
    if (deposit > 0) throw new ArenaError('has-deposit')
    await closeSegment(tx, id, now)
    // A session that was already stopped has charges on its segments, and these are set back to
    // zero along with its total.
    await tx.run('UPDATE play_segments SET minutes = 0, charge = 0 WHERE session_id = ?', [id])
    await tx.run(END_SQL, ['CANCELED', now, 0, id])
    if (!billId) return
    await deleteHeldWithin(tx, billId)
    await tx.run('UPDATE play_sessions SET bill_id = NULL WHERE id = ?', [id])
  })
}

/**
 * Leaves ended_at unset, which is what marks the segment as open.
 */
async function openSegment(tx: Statements, sessionId: string, station: ArenaStation, now: number) {
  const { id, name, rate, altRate, altKind, altFrom, altTo } = station
  await insertColumns(tx, 'play_segments', {
    id: newId(),
    session_id: sessionId,
    station_id: id,
    station_name: name,
    rate,
    alt_rate: altRate,
    alt_kind: altKind,
    alt_from: altFrom,
    alt_to: altTo,
    started_at: now,
  })
}

// The clock may have been set back meanwhile: neither a stint nor a session ends before its start.
async function closeSegment(tx: Statements, sessionId: string, now: number) {
  // Does nothing when no segment is open, so it can also be called for a paused or stopped
  // session.
  await tx.run(
    'UPDATE play_segments SET ended_at = MAX(started_at, ?) WHERE session_id = ? AND ended_at IS NULL',
    [now, sessionId],
  )
}

/**
 * COALESCE keeps an end that is already there: canceling a stopped session does not move its end.
 * Numbered parameters let the moment be used twice.
 */
const END_SQL = `
  UPDATE play_sessions SET status = ?1, ended_at = COALESCE(ended_at, MAX(started_at, ?2)), time_charge = ?3,
    updated_at = ?2
  WHERE id = ?4`

/**
 * Picks one segment by its place in the session, counted from 0; the rowid settles equal starts.
 */
const CHARGE_SEGMENT_SQL = `
  UPDATE play_segments SET minutes = ?, charge = ?
  WHERE id = (SELECT id FROM play_segments WHERE session_id = ? ORDER BY started_at, rowid LIMIT 1 OFFSET ?)`

const SET_STATUS_SQL = 'UPDATE play_sessions SET status = ?, updated_at = ? WHERE id = ?'
