/*
 * Sets up rooms and tenancies in a database through the stores of the edition itself, and makes
 * bills as plain objects that touch no database. A tenancy is checked in with defaults for what
 * the test leaves out, and comes back as its input plus the contract id and two functions that
 * query its bills anew at each call.
 */
import type { ShopDatabase } from '../../../core/database/database'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { contractBills } from '../bills/bill-store'
import type { KosBill } from '../bills/bill-types'
import { type CheckInInput, checkIn } from '../contracts/tenancy-store'
import { saveRoom } from '../rooms/room-store'

/** Local midnight of "2026-03-05". */
export const day = (date: string) => new Date(`${date}T00:00`).getTime()

export function addRoom(
  db: ShopDatabase,
  name: string,
  status: 'READY' | 'REPAIR' = 'READY',
): Promise<string> {
  return saveRoom(db, null, { name, monthlyPrice: 1_000_000, facilities: null, status })
}

/** Checks in a tenant who pays a million on every 1st; a room and a customer are made unless given. */
export async function addTenancy(db: ShopDatabase, fields: Partial<CheckInInput> = {}, at = Date.now()) {
  // The given fields are spread last and win over the defaults. Leave a field out rather than pass
  // undefined, which would also replace the room or customer made here.
  const input: CheckInInput = {
    roomId: fields.roomId ?? (await addRoom(db, '1')),
    customerId: fields.customerId ?? (await addCustomer(db, { name: 'Sari', phone: '081234567890' })).id,
    startDate: day('2026-03-01'),
    monthly: 1_000_000,
    billingDay: 1,
    dueDays: 5,
    prorateFirst: false,
    deposit: 0,
    depositMethod: 'CASH',
    idNumber: '',
    emergencyContact: '',
    note: '',
    userId: null,
    ...fields,
  }
  const contractId = await checkIn(db, input, at)
  const bills = async () => (await contractBills(db, contractId)).reverse()
  return {
    ...input,
    contractId,
    /** The oldest first. */
    bills,
    billId: async (index = 0) => (await bills())[index]?.id ?? '',
  }
}

/**
 * An open bill for March 2026, whose end is the first midnight after it, 1 April. Fields are
 * replaced one by one and nothing is worked out again: another periodStart leaves periodKey and
 * dueAt as they are.
 */
export function billWith(fields: Partial<KosBill> = {}): KosBill {
  return {
    id: 'bill',
    contractId: 'contract',
    customerId: 'customer',
    tenantName: 'Sari',
    tenantPhone: null,
    subject: 'Kamar 1A',
    periodKey: '2026-03-01',
    periodStart: day('2026-03-01'),
    periodEnd: day('2026-04-01'),
    dueAt: day('2026-03-06'),
    total: 1_000_000,
    status: 'OPEN',
    orderId: null,
    orderBalance: null,
    remindedFor: null,
    paid: 0,
    refunded: 0,
    ...fields,
  }
}
