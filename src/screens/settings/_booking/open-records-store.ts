import type { Statements } from '../../../core/database/database'
import { OPEN_RECORDS_SQL, type OpenRecordCounts } from '../../../core/edition/booking-mode'

export async function countOpenRecords(db: Statements): Promise<OpenRecordCounts> {
  const row = await db.getFirst<Record<string, number | null>>(OPEN_RECORDS_SQL)
  return {
    queue: row?.queue ?? 0,
    appointments: row?.appointments ?? 0,
    workOrders: row?.work_orders ?? 0,
    sessions: row?.sessions ?? 0,
    appointmentDeposit: row?.appointment_deposit ?? 0,
    workOrderDeposit: row?.work_order_deposit ?? 0,
  }
}
