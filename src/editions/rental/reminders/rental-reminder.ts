/*
 * Words the reminder that is sent to a customer about one rental, in Indonesian. The greeting and
 * the sender are followed by one request, chosen from the status of the rental and from whether
 * its end has passed.
 */
import { RENTAL_UNIT_PRINT } from '../../../catalog/product-form/rental-draft'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { greeting } from '../../../customers/whatsapp'
import { isOut } from '../rentals/due-list'
import type { RentalRecord } from '../rentals/rental-record'
import { endHasPassed } from '../sale/rental-periods'

export interface RentalReminder
  extends Pick<
    RentalRecord,
    'customerName' | 'qty' | 'status' | 'startAt' | 'endAt' | 'unit' | 'lateFeePerUnit'
  > {
  shopName: string
  itemName: string
  now: number
}

export function rentalReminderMessage(reminder: RentalReminder): string {
  const { customerName, itemName, qty } = reminder
  const shopName = reminder.shopName.trim()
  const sender = shopName ? `ini pengingat dari ${shopName}.` : 'ini pengingat sewa.'
  return `${greeting(customerName)} ${sender} Sewa ${itemName} (${qty} unit) ${requestOf(reminder)} Terima kasih 🙏`
}

function requestOf({ status, startAt, endAt, unit, lateFeePerUnit, now }: RentalReminder): string {
  // This comes before the clock is looked at, so a reservation whose end has passed still reads as
  // ready to fetch. A returned rental would get this text too; pass only what is reserved or out.
  if (!isOut(status)) return `bisa diambil mulai ${formatReceiptDate(startAt)}.`
  const end = formatReceiptDate(endAt)
  if (!endHasPassed(endAt, now)) return `jatuh tempo ${end}. Mohon dikembalikan tepat waktu ya.`
  // The fee counts per period and per unit: 5,000 on an hourly rental reads "Denda telat Rp 5.000
  // per jam per unit."
  const fee =
    lateFeePerUnit > 0
      ? ` Denda telat ${formatRupiah(lateFeePerUnit)} per ${RENTAL_UNIT_PRINT[unit]} per unit.`
      : ''
  return `sudah lewat jatuh tempo sejak ${end}.${fee} Mohon segera dikembalikan ya.`
}
