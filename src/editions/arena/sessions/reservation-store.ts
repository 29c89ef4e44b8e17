/*
 * Books a station for a time and closes such a booking when it ends without play. Creating one
 * checks the station and the other reservations, writes the session row and settles the deposit,
 * all in one transaction. Cancelling first works out what is kept and what goes back, then hands
 * the status change and the drawer refund as a callback to the code that closes with the kept fee.
 * Both paths refuse with an ArenaError.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { wholeRupiah } from '../../../core/format/money'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { refundFor } from '../../booking/deposits/deposit-rules'
import { settleDepositWithin } from '../../booking/deposits/deposit-store'
import { closeWithKeptFee } from '../../booking/deposits/kept-fee'
import { ArenaError } from '../arena-error'
import { getStation } from '../stations/station-store'
import { type ClosingTerms, keptOnReservation, reservationClash } from './reservation-rules'
import { getSession, listLiveSessions } from './session-store'

/**
 * `at` and `now` are epoch milliseconds, while `minutes` is the length of the booking.
 */
export interface ReservationInput {
  stationId: string
  customerId: string | null
  customerName: string | null
  at: number
  minutes: number
  deposit: number
  depositMethod: DepositMethod
  note: string | null
  userId: string | null
  now?: number
}

/** A station that is out of order can be reserved: it may be mended by then. */
export function createReservation(db: ShopDatabase, input: ReservationInput): Promise<string> {
  const { stationId, customerId, at, minutes, userId, now = Date.now() } = input
  const id = newId()
  const deposit = wholeRupiah(input.deposit)
  // A deposit of 0 is stored with a null method, whichever method the input names.
  const depositMethod = deposit > 0 ? input.depositMethod : null
  const [name, note] = [input.customerName?.trim() || null, input.note?.trim() || null]
  return inTransaction(db, async (tx) => {
    if (!(await getStation(tx, stationId))) throw new ArenaError('not-found')
    // The clash check reads through the same transaction as the insert, so both work on the same
    // state of the table.
    if (reservationClash(await listLiveSessions(tx), input)) throw new ArenaError('clash')
    await insertColumns(tx, 'play_sessions', {
      id,
      status: 'RESERVED',
      station_id: stationId,
      customer_id: customerId,
      customer_name: name,
      reserved_at: at,
      reserved_minutes: minutes,
      deposit,
      deposit_method: depositMethod,
      note,
      user_id: userId,
      created_at: now,
      updated_at: now,
    })
    await settleDepositWithin(tx, null, { deposit, depositMethod }, { source: 'ARENA', userId, at: now })
    return id
  })
}

/** What is kept of the deposit becomes a fee sale, and the rest goes back. */
export async function cancelReservation(
  db: ShopDatabase,
  id: string,
  terms: ClosingTerms & { userId: string | null },
): Promise<void> {
  // This read lies before the closing write, so its status can be out of date by then; the update
  // below checks it again.
  const session = await getSession(db, id)
  if (session?.status !== 'RESERVED') throw new ArenaError('bad-status')
  const { noShow, userId } = terms
  const { depositMethod: method, customerId, customerName } = session
  const kept = keptOnReservation(session, terms)
  const amount = refundFor(session.deposit, kept)

  await closeWithKeptFee(
    db,
    { kind: noShow ? 'NO_SHOW' : 'CANCEL', kept, method, customerId, customerName, userId },
    async (tx, saleId) => {
      // The terms are those that the question showed; the money moves now.
      const at = Date.now()
      // The status is part of the match: if the reservation was started or closed since it was
      // read, no row changes and the throw below comes before any cash is recorded.
      const reserved = { id, status: 'RESERVED' }
      const { changes } = await updateColumns(tx, 'play_sessions', reserved, {
        status: noShow ? 'NO_SHOW' : 'CANCELED',
        deposit_refunded: amount,
        order_id: saleId,
        updated_at: at,
      })
      if (changes === 0) throw new ArenaError('bad-status')
      await recordDrawerCash(tx, {
        direction: 'OUT',
        kind: 'refund',
        source: 'ARENA',
        amount,
        method,
        userId,
        at,
      })
    },
  )
}
