import { RENTAL_UNIT_PRINT } from '../../../catalog/product-form/rental-draft'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { greeting } from '../../../customers/whatsapp'
import type { RentalRecord } from '../rentals/rental-record'
import { endHasPassed } from '../sale/rental-periods'

export interface RentalReminder
  extends Pick<RentalRecord, 'customerName' | 'qty' | 'endAt' | 'unit' | 'lateFeePerUnit'> {
  shopName: string
  itemName: string
  now: number
}

export function rentalReminderMessage(reminder: RentalReminder): string {
  const { customerName, itemName, qty, endAt, unit, lateFeePerUnit, now } = reminder
  const shopName = reminder.shopName.trim()
  const sender = shopName ? `ini pengingat dari ${shopName}.` : 'ini pengingat sewa.'
  const end = formatReceiptDate(endAt)
  const fee =
    lateFeePerUnit > 0
      ? ` Denda telat ${formatRupiah(lateFeePerUnit)} per ${RENTAL_UNIT_PRINT[unit]} per unit.`
      : ''
  const request = endHasPassed(endAt, now)
    ? `sudah lewat jatuh tempo sejak ${end}.${fee} Mohon segera dikembalikan ya.`
    : `jatuh tempo ${end}. Mohon dikembalikan tepat waktu ya.`
  return `${greeting(customerName)} ${sender} Sewa ${itemName} (${qty} unit) ${request} Terima kasih 🙏`
}
