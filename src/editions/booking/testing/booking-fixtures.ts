/*
 * Builds the inputs and records that the booking tests start from. Each input builder sets plain
 * defaults and spreads the caller's fields last, so a test names just what it is about. Adding,
 * paying and looking up go through a database that the test passes in.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase, Statements } from '../../../core/database/database'
import { sell } from '../../../sales/testing/sale-fixtures'
import type { AppointmentInput } from '../appointments/appointment-store'
import type { QueueTicket } from '../queue/queue-rules'
import type { QueueTicketInput } from '../queue/queue-store'
import { TICKET_COLUMNS } from '../queue/queue-store'
import { serviceSaleInput } from '../sale/service-sale-input'
import type { ServiceOption } from '../services/service-options'
import { listServices } from '../services/service-store'
import type { WaitlistInput } from '../sessions/seat-store'
import type { SessionInput } from '../sessions/session-store'

/** Fixtures for tests: they save as the app does and fill in what a test does not care about. */

export async function addService(
  db: ShopDatabase,
  fields: Parameters<typeof addProduct>[1] = {},
): Promise<ServiceOption> {
  // Saves an ordinary product and then looks it up among the services, so a test gets the option
  // as the service list gives it. A product that the list leaves out makes the fixture throw at
  // once, instead of failing later in the test.
  const { id } = await addProduct(db, { name: 'Potong', price: 80_000, ...fields })
  const service = (await listServices(db)).find(({ productId }) => productId === id)
  if (!service) throw new Error('The product is no service')
  return service
}

export function ticketInput(
  service: ServiceOption,
  fields: Partial<QueueTicketInput> = {},
): QueueTicketInput {
  return { service, customerName: null, staffName: null, note: null, userId: null, ...fields }
}

export function appointmentInput(
  service: ServiceOption,
  startAt: number,
  fields: Partial<AppointmentInput> = {},
): AppointmentInput {
  // By default nobody is named and no deposit is paid, so no money moves unless a test asks for
  // it.
  const nobody = { customerId: null, staffName: null, userId: null }
  return { service, startAt, ...nobody, deposit: 0, depositMethod: 'CASH', note: null, ...fields }
}

export function sessionInput(
  service: ServiceOption,
  startAt: number,
  fields: Partial<SessionInput> = {},
): SessionInput {
  // Tests count on these ten seats when they fill a session.
  return { service, startAt, capacity: 10, staffName: null, note: null, userId: null, ...fields }
}

/**
 * Serves both `addBooking` and `addToWaitlist`, so a test can try the same party on either.
 */
export function seatsIn(sessionId: string, seats: number, customerId: string | null = null): WaitlistInput {
  return { sessionId, seats, customerId, userId: null }
}

/** Pays the cart of a service record in cash. */
export const settle = (db: ShopDatabase, cart: Cart) => sell(db, { cart, ...serviceSaleInput(cart) })

/** A local time in March 2026. */
export const march = (day: number, hour = 0, minute = 0) => new Date(2026, 2, day, hour, minute).getTime()

/**
 * Finds closed tickets too, since the status is not asked for; a deleted or unknown one gives
 * null.
 */
export function getTicket(db: Statements, id: string): Promise<QueueTicket | null> {
  return db.getFirst<QueueTicket>(
    `SELECT ${TICKET_COLUMNS} FROM queue_tickets WHERE id = ? AND deleted_at IS NULL`,
    [id],
  )
}
