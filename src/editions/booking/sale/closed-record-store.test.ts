/*
 * Checks listClosedRecords on a test shop by closing one record of each kind and comparing the
 * label and customer that come back. The five kinds with a service link are settled through
 * closedBy, which sells a cart tied to the record. A rental has no such link, so its order comes
 * from bringing the items back.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../../cashier/testing/cart-fixtures'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { stopSession } from '../../arena/sessions/play-store'
import { addStation, startPlay } from '../../arena/testing/arena-fixtures'
import { addRentalItem, bringBack, rentOut } from '../../rental/testing/rental-fixtures'
import { addWorkOrder, makeReady, readWorkOrder } from '../../workorder/testing/work-order-fixtures'
import { createAppointment } from '../appointments/appointment-store'
import { createTicket } from '../queue/queue-store'
import { addBooking } from '../sessions/seat-store'
import { createSession } from '../sessions/session-store'
import {
  addService,
  appointmentInput,
  march,
  seatsIn,
  sessionInput,
  settle,
  ticketInput,
} from '../testing/booking-fixtures'
import { listClosedRecords } from './closed-record-store'
import type { ServiceKind } from './service-link'

test('a sale names the record that it closed as the page of the record does', async () => {
  const db = await openTestShop()
  const { id: customerId, name } = await addCustomer(db)
  const service = await addService(db)
  // This time returns as the label "08:30" of both the appointment and the session.
  const at = march(5, 8, 30)
  // The link carries no queue number, so the "1" expected of the ticket must come from its own
  // row. It names no deposit either, so the sale only goes through for records that hold none.
  const closedBy = async (kind: ServiceKind, id: string) => {
    const serviceLink = { kind, id, label: '', queueNo: null }
    return listClosedRecords(db, (await settle(db, cartWith([{}], { serviceLink }))).id)
  }

  // This ticket has a typed name and no customer row, which covers the fallback to the name on the
  // record itself.
  const { id: ticket } = await createTicket(db, ticketInput(service, { customerName: 'Budi' }))
  expect(await closedBy('QUEUE', ticket)).toEqual([{ kind: 'QUEUE', label: '1', customerName: 'Budi' }])
  const appointment = await createAppointment(db, appointmentInput(service, at, { customerId }))
  const seat = await addBooking(
    db,
    seatsIn(await createSession(db, sessionInput(service, at)), 1, customerId),
  )
  // A work order can only be settled once it is READY, and a play session once it is STOPPED;
  // without makeReady and stopSession the sales below would be refused.
  const order = await addWorkOrder(db, { customerId })
  await makeReady(db, order)
  const play = await startPlay(db, await addStation(db, 'PS 1'), { customerName: 'Rudi' })
  await stopSession(db, play)
  // Spreading the results also proves that each sale closed a single record, as a second one would
  // make the list longer.
  expect([
    ...(await closedBy('APPOINTMENT', appointment)),
    ...(await closedBy('SESSION', seat)),
    ...(await closedBy('WORK_ORDER', order)),
    ...(await closedBy('PLAY', play)),
  ]).toEqual([
    { kind: 'APPOINTMENT', label: '08:30', customerName: name },
    { kind: 'SESSION', label: '08:30', customerName: name },
    { kind: 'WORK_ORDER', label: (await readWorkOrder(db, order)).number, customerName: name },
    { kind: 'PLAY', label: 'PS 1', customerName: 'Rudi' },
  ])

  // The id that bringBack returns is used as the order's id. The quantity of 2 shows up in the
  // label, after the item's name.
  const rental = await rentOut(db, await addRentalItem(db), at, { qty: 2, customerId })
  const { id: returned } = await bringBack(db, rental, at)
  expect(await listClosedRecords(db, returned)).toEqual([
    { kind: 'RENTAL', label: 'Tenda ×2', customerName: name },
  ])
})
