/*
 * Builds a boarding house whose history runs up to the moment of seeding: the rooms, then for each
 * tenant a customer, a contract with its rate, and a bill for each period. writeContract works out
 * the dates, writeBill decides how much has been paid, and writeOrder books that payment as a
 * sale. A row is written after those whose ids it stores, so an order precedes its bill. The bill
 * counts are returned and summed for the result.
 */
import type { ShopDatabase, Statements } from '../../core/database/database'
import { addDays, shiftMonth } from '../../core/format/dates'
import { HOUR, startOfDay } from '../../core/format/day'
import { anchorOf, dueDateOf, lateFrom } from '../../editions/kos/billing/calendar'
import { type BillPeriod, periodsUntil, rentLineName } from '../../editions/kos/billing/periods'
import { lineAmount } from '../../editions/kos/bills/bill-lines'
import { insertBillLine } from '../../editions/kos/bills/bill-store'
import type { NewBillLine } from '../../editions/kos/bills/bill-types'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import { insertKeyed, insertRow, madeAt } from '../demo-rows-store'
import { insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  type DemoRoom,
  type DemoTenant,
  KOS_DEMO_FORMER,
  KOS_DEMO_KWH_PRICE,
  KOS_DEMO_ROOMS,
  KOS_DEMO_TENANTS,
} from './kos-data'

const need = needOf('Kos demo')

/** A house with its tenants and the bills of their months so far. */
export function seedKosDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    const roomIds = await insertKeyed(tx, 'rooms', KOS_DEMO_ROOMS, (room, index) => ({
      name: room.name,
      monthly_price: room.price,
      facilities: room.facilities,
      status: room.repair ? 'REPAIR' : 'READY',
      sort: index + 1,
      ...madeAt(now),
    }))
    // Joins the room data with the row ids, so that a roomKey leads to the name, price and id
    // together.
    const rooms = new Map(KOS_DEMO_ROOMS.map((room) => [room.key, { ...room, id: need(roomIds, room.key) }]))
    let bills = 0
    // The former tenant goes through the same steps and adds to the bills, but not to the tenants
    // returned below.
    for (const tenant of [...KOS_DEMO_TENANTS, KOS_DEMO_FORMER])
      bills += await writeContract({ tx, now, userId, tenant, room: need(rooms, tenant.roomKey) })
    return { rooms: KOS_DEMO_ROOMS.length, tenants: KOS_DEMO_TENANTS.length, bills }
  })
}

interface Letting {
  tx: Statements
  now: number
  userId: string | null
  tenant: DemoTenant
  room: DemoRoom & { id: string }
}

interface Contract extends Letting {
  contractId: string
  customerId: string
}

/** Gives the number of its bills. */
async function writeContract(letting: Letting): Promise<number> {
  const { tx, now, userId, tenant, room } = letting
  const { name, phone, billing, monthsAgo, monthsStayed } = tenant
  // A daysAgo billing becomes a day of the month: 20 days before 20 March 2025 is 28 February, so
  // the billing day is 28.
  const billingDay = 'day' in billing ? billing.day : new Date(addDays(now, -billing.daysAgo)).getDate()
  const startDate = anchorOf(now, billingDay, -monthsAgo)
  // Without monthsStayed, or with 0, the contract is still running. The end date also decides the
  // status, the refunded deposit and where the bills stop.
  const endedAt = monthsStayed ? shiftMonth(startDate, monthsStayed) : null

  const customerId = await insertRow(tx, 'customers', { name, phone, ...madeAt(startDate) })
  const contractId = await insertRow(tx, 'contracts', {
    customer_id: customerId,
    room_id: room.id,
    subject_name: room.name,
    start_date: startDate,
    billing_day: billingDay,
    due_days: tenant.dueDays,
    deposit_amount: room.price,
    deposit_method: tenant.depositMethod,
    deposit_refunded: endedAt ? room.price : 0,
    id_number: tenant.idNumber,
    status: endedAt ? 'ENDED' : 'ACTIVE',
    ended_at: endedAt,
    user_id: userId,
    created_at: startDate,
    updated_at: endedAt ?? startDate,
  })
  // One rate covers the whole stay. The bills take their rent from room.price directly, so the two
  // must stay equal.
  await insertRow(tx, 'contract_rates', {
    contract_id: contractId,
    effective_from: startDate,
    amount: room.price,
    created_at: startDate,
  })

  // A period that begins today is included: seeded on 1 March, room 1A already has its bill of
  // that day.
  const periods = periodsUntil({ startDate, billingDay, endedAt }, startOfDay(now))
  for (const [index, period] of periods.entries())
    await writeBill({ ...letting, contractId, customerId }, period, index, index === periods.length - 1)
  return periods.length
}

async function writeBill(
  contract: Contract,
  period: BillPeriod,
  index: number,
  isLast: boolean,
): Promise<void> {
  const { tx, now, tenant, room } = contract
  const lines: NewBillLine[] = [
    { kind: 'RENT', name: rentLineName(room.name, period, false), qty: 1, unit: null, price: room.price },
  ]
  if (tenant.kwh) {
    // Adds 0 to 14 kWh to the tenant's least use, by the position of the bill: 85 gives 85, 92,
    // 99, 91 and so on. Nothing is random, so the same moment gives the same bills.
    const qty = tenant.kwh + ((7 * index) % 15)
    lines.push({ kind: 'CHARGE', name: 'Listrik (meteran)', qty, unit: 'kWh', price: KOS_DEMO_KWH_PRICE })
  }
  const total = lines.reduce((sum, { qty, price }) => sum + lineAmount(qty, price), 0)
  const dueAt = dueDateOf(period.start, tenant.dueDays)
  // Decides how much of this bill is paid. A paid plan still leaves a bill open until it would be
  // late, and the other two plans touch only the last bill. Half is rounded to whole thousands:
  // 1,049,000 / 2000 = 524.5 rounds to 525, so 525,000 is paid.
  const paidByPlan = {
    paid: lateFrom(dueAt) <= now ? total : 0,
    late: isLast ? 0 : total,
    partial: isLast ? Math.round(total / 2000) * 1000 : total,
  }
  const paid = paidByPlan[tenant.plan]
  // Payment falls in the hour of 10:00, two days into the period or sooner if it is due sooner,
  // but at least an hour before now. A bill of 19 March would be paid on the 21st; seeded on 20
  // March at 10:00, it is paid that day at 09:00.
  const at = Math.min(new Date(addDays(period.start, Math.min(2, tenant.dueDays))).setHours(10), now - HOUR)

  // The order is awaited while these values are built, so it exists before the bill that stores
  // its id. A bill with nothing paid has no order.
  const billId = await insertRow(tx, 'bills', {
    contract_id: contract.contractId,
    customer_id: contract.customerId,
    subject_name: room.name,
    period_key: period.key,
    period_start: period.start,
    period_end: period.end,
    due_at: dueAt,
    total,
    order_id: paid > 0 ? await writeOrder(contract, lines, { paid, owed: total - paid, at, dueAt }) : null,
    ...madeAt(period.start),
  })
  // The lines need the bill's id, and total was summed from these same lines.
  for (const line of lines) await insertBillLine(tx, billId, line)
}

async function writeOrder(
  { tx, userId, customerId, tenant, room }: Contract,
  lines: readonly NewBillLine[],
  { paid, owed, at, dueAt }: { paid: number; owed: number; at: number; dueAt: number },
): Promise<string> {
  const method = tenant.depositMethod
  // A part payment turns the order into a KASBON sale with the rest as balance_due; a full one
  // uses the tenant's own method. The lines belong to no product and have no cost.
  const orderId = await insertPaidSale(tx, {
    number: await nextOrderNumber(tx, new Date(at)),
    at,
    userId,
    customerId,
    method: owed > 0 ? 'KASBON' : method,
    lines: lines.map(({ name, unit, price, qty }) => ({
      productId: null,
      name,
      unit: unit ?? 'pcs',
      unitPrice: price,
      costPrice: 0,
      qty,
    })),
    columns: {
      note: `Tagihan ${room.name}`,
      paid_amount: paid,
      balance_due: owed,
      due_at: owed > 0 ? dueAt : null,
    },
  })
  // The KASBON order does not say how the paid part came in, so a payment row records it with the
  // tenant's method. A fully paid order gets no such row.
  if (owed > 0) {
    await insertRow(tx, 'payments', {
      type: 'KASBON_PAYMENT',
      method,
      amount: paid,
      order_id: orderId,
      customer_id: customerId,
      user_id: userId,
      created_at: at,
    })
  }
  return orderId
}
