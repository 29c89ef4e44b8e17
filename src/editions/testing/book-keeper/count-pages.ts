/*
 * Pairs the counts and durations that the reports give with SQL that finds them from the bare
 * tables. Each reader is bound to a feature, loads the rows through the report's own code and sets
 * them beside a sentence whose ?1, ?2 and ?3 are the start, the end and the clock offset. Names
 * must come out alike on both sides, since amounts are matched by them; a name that one side lacks
 * counts as 0 there.
 */
import { sumOf } from '../../../reports/frame/row-sums'
import { busyHours, stationUsage } from '../../arena/reports/arena-figures'
import { loadPlaySegments } from '../../arena/reports/arena-report-store'
import { listStations } from '../../arena/stations/station-store'
import { loadQueue, loadSessionRows } from '../../booking/reports/booking-report-store'
import { loadTicketDays } from '../../fnb/reports/kitchen-rows-store'
import { loadOpenRentals } from '../../rental/reports/rental-report-store'
import { bySlot } from '../../trade/reports/agen/delivery-figures'
import { loadDeliveryRows } from '../../trade/reports/agen/sales-report-store'
import { listOpenWorkOrders } from '../../workorder/orders/work-order-store'
import { productionList } from '../../workorder/reports/orders/open-figures'
import { loadTurnaroundRows, loadWorkFlow } from '../../workorder/reports/orders/work-report-store'
import { amounts, having, inPeriod } from './figures'

/** The reports that tell how often something happened, or how long it took. */

const dayOf = (time: string) => `(${time} + ?3) / 86400000`

/**
 * Days are whole numbers counted on the local clock. At an offset of seven hours, a ticket taken
 * at 18:00 UTC on day 0 falls on day 1.
 */
export const readQueue = having('queueTickets', async (db, { from, to, offsetMs }) => {
  const { days } = await loadQueue(db, from, to, offsetMs)
  // Ends inside its WHERE, so that the count of the served can add a condition.
  const taken = `FROM queue_tickets WHERE ${inPeriod('created_at')}`
  return {
    'service-queue': {
      'tickets of day': [
        amounts(days, 'day', 'tickets'),
        `SELECT ${dayOf('created_at')}, COUNT(*) ${taken} GROUP BY 1`,
      ],
      served: [sumOf(days, 'served'), `SELECT COUNT(*) ${taken} AND status = 'DONE'`],
    },
  }
})

/**
 * The period goes by the start of the session, not by the time of booking.
 */
export const readSessions = having('sessions', async (db, { from, to }) => ({
  'session-occupancy': {
    'seats taken in': [
      amounts(await loadSessionRows(db, from, to), 'id', 'booked'),
      `SELECT session_id, SUM(seats) FROM session_bookings JOIN booking_sessions s ON s.id = session_id
        WHERE session_bookings.status NOT IN ('CANCELED', 'NO_SHOW') AND ${inPeriod('start_at')} GROUP BY 1`,
    ],
  },
}))

export const readWorkFlow = having('workOrders', async (db, range) => {
  const { received, pickedUp } = await loadWorkFlow(db, range, range.offsetMs)
  const open = await listOpenWorkOrders(db)
  // Tells what is open now, whatever the period, so its SQL has no dates either. Both sides must
  // name an item alike: by variant, else by product, else by `custom:` and its written name.
  const { totals: toMake } = productionList(open, Date.now(), range.offsetMs, 1000)
  // The same column sets the day and the period. An order without a pick-up time is left out, as a
  // comparison with NULL does not hold.
  const onDay = (time: string, which: string) =>
    `SELECT ${dayOf(time)}, COUNT(*) FROM work_orders WHERE ${inPeriod(time)} AND ${which} GROUP BY 1`
  return {
    'wo-flow': {
      'received on day': [amounts(received, 'day', 'orders'), onDay('created_at', "status <> 'CANCELED'")],
      'picked up on day': [amounts(pickedUp, 'day', 'orders'), onDay('picked_up_at', "status = 'PICKED_UP'")],
    },
    'wo-turnaround': {
      finished: [
        (await loadTurnaroundRows(db, range)).length,
        `SELECT COUNT(*) FROM work_orders WHERE ${inPeriod('ready_at')} AND status <> 'CANCELED'`,
      ],
    },
    'wo-production': {
      'to make of': [
        amounts(toMake, 'key', 'qty'),
        `SELECT COALESCE(variant_id, product_id, 'custom:' || name_snapshot), SUM(qty) FROM work_order_items
          WHERE work_order_id IN (SELECT id FROM work_orders WHERE status IN ('RECEIVED', 'IN_PROGRESS')) GROUP BY 1`,
      ],
    },
  }
})

/**
 * Goes by the time of sending, for the day as well as for the period.
 */
export const readKitchen = having('orderTicket', async (db, { from, to, offsetMs }) => ({
  'fnb-tickets': {
    'tickets of day': [
      amounts(await loadTicketDays(db, from, to, offsetMs), 'day', 'n'),
      `SELECT ${dayOf('sent_at')}, COUNT(*) FROM kitchen_tickets WHERE ${inPeriod('sent_at')} GROUP BY 1`,
    ],
  },
}))

export const readStations = having('timeBilling', async (db, range) => {
  // The present moment stands in as the end of play that is still running, as COALESCE does in the
  // SQL.
  const spans = await loadPlaySegments(db, range.from, range.to, Date.now())
  const { rows } = stationUsage(await listStations(db), spans, range, range.offsetMs)
  // Play of canceled sessions counts neither for the hours nor for the use.
  const played = "play_segments g JOIN play_sessions s ON s.id = session_id AND s.status <> 'CANCELED'"
  // A session begins once, with its earliest segment, however many it has; the period is applied
  // after that minimum is found, so one begun earlier is not counted again. Time is cut to the
  // period: play from 22:00 to 02:00 gives two hours to a period that starts at midnight, and a
  // segment wholly outside gives 0 instead of a negative time.
  return {
    'arena-hours': {
      'begun at': [
        amounts(busyHours(spans, range, range.offsetMs), 'index', 'starts'),
        `SELECT (begun + ?3) / 3600000 % 24, COUNT(*)
          FROM (SELECT MIN(g.started_at) AS begun FROM ${played} GROUP BY session_id)
          WHERE ${inPeriod('begun')} GROUP BY 1`,
      ],
    },
    'arena-usage': {
      'time at': [
        amounts(rows, 'id', 'usedMs'),
        `SELECT g.station_id, SUM(MAX(MIN(COALESCE(g.ended_at, ${Date.now()}), ?2) - MAX(g.started_at, ?1), 0))
          FROM ${played} GROUP BY 1`,
      ],
    },
  }
})

/**
 * Takes no period, as it tells the present state. Reserved rentals are taken out of the open ones
 * because their units have not been picked up yet.
 */
export const readDueRentals = having('rentals', async (db) => ({
  'rental-due': {
    'rented out': [
      (await loadOpenRentals(db)).filter(({ status }) => status !== 'RESERVED').length,
      "SELECT COUNT(*) FROM rentals WHERE status IN ('PICKED_UP', 'LATE')",
    ],
  },
}))

/**
 * Reads `sold` from the books, so a delivery counts by the time of payment and drops out once its
 * sale is refunded in full.
 */
export const readSlots = having('delivery', async (db, range) => ({
  'delivery-slots': {
    'deliveries of slot': [
      amounts(bySlot(await loadDeliveryRows(db, range)), 'slot', 'total'),
      'SELECT delivery_slot, COUNT(*) FROM sold WHERE delivery_status IS NOT NULL GROUP BY 1',
    ],
  },
}))
