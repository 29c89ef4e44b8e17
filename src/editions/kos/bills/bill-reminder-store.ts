/*
 * Supplies the reminder list with unpaid bills that are late or nearly due, each with its message
 * ready to send. The bills are filtered by due date first; the ways to pay are then read once and
 * shared by every message, while the lines are read for each bill.
 */
import type { Statements } from '../../../core/database/database'
import { addDays } from '../../../core/format/dates'
import type { ReminderSource } from '../../../customers/reminders/reminder-slots'
import { listBankAccounts } from '../../../sales/payment/bank-account-store'
import { billReminderMessage, type Payee } from './bill-reminder'
import { listBillLines, listUnpaidBills } from './bill-store'

const BILL_REMIND_AHEAD_DAYS = 3

/** Every bill that is late, and those that fall due in the next days. */
export const BILL_REMINDERS: ReminderSource = {
  kind: 'bill',
  async list(db, { shopName, now }) {
    // The extra day makes the horizon exclusive: from midnight on 3 April it is 7 April, so a bill
    // due on the 6th is still in.
    const horizon = addDays(now, BILL_REMIND_AHEAD_DAYS + 1)
    const bills = (await listUnpaidBills(db)).filter(({ dueAt }) => dueAt < horizon)
    if (bills.length === 0) return []
    const payee = await getPayee(db, shopName)
    return Promise.all(
      bills.map(async (bill) => ({
        id: bill.id,
        customerName: bill.tenantName,
        phone: bill.tenantPhone,
        at: bill.dueAt,
        remindedFor: bill.remindedFor,
        title: bill.subject,
        message: billReminderMessage({ bill, lines: await listBillLines(db, bill.id) }, payee, now),
      })),
    )
  },
}

export async function getPayee(db: Statements, shopName: string): Promise<Payee> {
  const [accounts, qris] = await Promise.all([
    listBankAccounts(db),
    db.getFirst("SELECT 1 FROM shop_settings WHERE key = 'qrisImage' AND value <> ''"),
  ])
  // The query asks only whether a non-empty image is stored, without loading it.
  return { shopName, accounts, hasQris: qris !== null }
}
