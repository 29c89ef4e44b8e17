/*
 * Writes the open records of a service set: queue tickets, appointments, sessions with their
 * bookings, and work orders with their lines. The four steps share one Seeding, whose id maps must
 * already be filled, so products and customers go in beforehand. A kind that the set leaves out
 * writes nothing. Tickets and work orders are numbered by their place in the set, after which the
 * day's counter is raised to match.
 */
import type { Columns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { appointmentEnd } from '../../editions/booking/appointments/appointment-rules'
import {
  formatWorkOrderNumber,
  workOrderSequenceName,
} from '../../editions/workorder/orders/work-order-rules'
import { queueSequenceName } from '../../sales/checkout/document-numbers'
import { insertRow, madeAt } from '../demo-rows-store'
import { needOf, timeDaysAgo } from '../seed-frame'
import { type DemoChoice, type DemoSlot, demoPrice, type ServiceDemoSet } from './service-demo'

/**
 * The catalogue seeding uses this too, so a wrong key in whichever service set is reported under
 * this label.
 */
export const need = needOf('Booking demo')

interface Seeding {
  tx: Statements
  set: ServiceDemoSet
  userId: string | null
  now: number
  /**
   * Products and variants share this map: "ultah" leads to the product and "ultah/d20" to its
   * variant.
   */
  catalogueIds: ReadonlyMap<string, string>
  customerIds: ReadonlyMap<string, string>
}

/** Today's open records. Their deposits have passed through no drawer. */
export async function insertRecords(seeding: Seeding): Promise<void> {
  await insertTickets(seeding)
  await insertAppointments(seeding)
  await insertSessions(seeding)
  await insertWorkOrders(seeding)
}

async function insertTickets(seeding: Seeding) {
  const { tx, set, now } = seeding
  const { tickets = [] } = set
  for (const [index, ticket] of tickets.entries()) {
    await insertRecord(seeding, 'queue_tickets', {
      ...bookedColumns(seeding, ticket),
      queue_no: index + 1,
      customer_name: ticket.name,
      staff_name: ticket.staff ?? null,
      note: ticket.note ?? null,
      status: ticket.serving ? 'IN_SERVICE' : 'WAITING',
      started_at: ticket.serving ? now : null,
    })
  }
  // The tickets took their numbers from their position and not from the counter. Without this step
  // the counter would not know of them: after two tickets it must stand at 2.
  await raiseCounter(tx, queueSequenceName(new Date(now)), tickets.length)
}

async function insertAppointments(seeding: Seeding) {
  // The customer and deposit are split off so that the rest is a plain slot. An appointment
  // without a deposit is stored with 0 and no method.
  for (const { customerKey, deposit, ...slot } of seeding.set.appointments ?? []) {
    await insertRecord(seeding, 'appointments', {
      ...slotColumns(seeding, slot),
      customer_id: need(seeding.customerIds, customerKey),
      status: 'BOOKED',
      deposit: deposit?.amount ?? 0,
      deposit_method: deposit?.method ?? null,
    })
  }
}

async function insertSessions(seeding: Seeding) {
  for (const { capacity, bookings, ...slot } of seeding.set.sessions ?? []) {
    // The session goes in first because its bookings refer to its id.
    const id = await insertRecord(seeding, 'booking_sessions', {
      ...slotColumns(seeding, slot),
      capacity,
      status: 'OPEN',
    })
    for (const { customerKey, seats } of bookings) {
      const booking = {
        session_id: id,
        customer_id: need(seeding.customerIds, customerKey),
        seats,
        status: 'BOOKED',
      }
      await insertRecord(seeding, 'session_bookings', booking)
    }
  }
}

async function insertWorkOrders(seeding: Seeding) {
  const { tx, set, now } = seeding
  const { workOrders = [] } = set
  for (const [index, { deposit = 0, ...order }] of workOrders.entries()) {
    // The minus sign makes timeDaysAgo count forward: promisedDays 2 with promisedHour 10 is 10:00
    // on the day after tomorrow. A deposit above 0 is put down as cash, while 0 leaves the method
    // null.
    const id = await insertRecord(seeding, 'work_orders', {
      number: formatWorkOrderNumber(new Date(now), index + 1),
      customer_id: need(seeding.customerIds, order.customerKey),
      status: order.status,
      promised_at: timeDaysAgo(now, -order.promisedDays, order.promisedHour),
      deposit,
      deposit_method: deposit > 0 ? 'CASH' : null,
      note: order.note ?? null,
      ready_at: order.status === 'READY' ? now : null,
    })
    for (const [sort, line] of order.lines.entries()) {
      // The line keeps its own copy of name, unit, price and cost, taken from the variant where
      // one is chosen: "ultah" with "d20" gives 220,000 and a cost of 130,000.
      const { name, unit, price, cost } = demoPrice(set, line)
      await insertRow(tx, 'work_order_items', {
        ...productColumns(seeding, line),
        work_order_id: id,
        name_snapshot: name,
        unit_snapshot: unit,
        price,
        cost_snapshot: cost,
        qty: line.qty,
        note: line.note ?? null,
        sort,
      })
    }
  }
  await raiseCounter(tx, workOrderSequenceName(new Date(now)), workOrders.length)
}

/**
 * The user and times are spread last, so they win over columns of the same name in the row.
 */
const insertRecord = ({ tx, userId, now }: Seeding, table: string, row: Columns) =>
  insertRow(tx, table, { ...row, user_id: userId, ...madeAt(now) })

function productColumns({ catalogueIds }: Seeding, { serviceKey, variantKey }: DemoChoice): Columns {
  return {
    product_id: need(catalogueIds, serviceKey),
    variant_id: variantKey ? need(catalogueIds, `${serviceKey}/${variantKey}`) : null,
  }
}

function bookedColumns(seeding: Seeding, choice: DemoChoice): Columns {
  const { name, price } = demoPrice(seeding.set, choice)
  return { ...productColumns(seeding, choice), service_name: name, price }
}

function slotColumns(seeding: Seeding, slot: DemoSlot): Columns {
  // Slots are hours of today on the local clock, so some may already have passed: seeded at 14:30,
  // a slot at 10:00 began 270 minutes ago.
  const startAt = timeDaysAgo(seeding.now, 0, slot.hour, slot.minute)
  return {
    ...bookedColumns(seeding, slot),
    start_at: startAt,
    end_at: appointmentEnd(startAt, demoPrice(seeding.set, slot).durationMin),
    staff_name: slot.staff ?? null,
  }
}

/** The day's next number follows those of the set. */
async function raiseCounter(tx: Statements, name: string, value: number) {
  // An empty list leaves no counter row behind.
  if (value === 0) return
  // MAX keeps the counter from going back: one that stands at 5 stays at 5 when the set has only 2
  // records.
  await tx.run(
    'INSERT INTO sequences (name, value) VALUES (?, ?) ON CONFLICT(name) DO UPDATE SET value = MAX(value, excluded.value)',
    [name, value],
  )
}
