/*
 * Builds the two WhatsApp texts about an order that is ready: the news itself and a later
 * reminder. Both split the deposit against the total to tell what is still due, and both name the
 * shop through the same helper.
 */
import type { WorkOrderWording } from '../../../core/edition/edition-wording'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { greeting } from '../../../customers/whatsapp'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import type { Servis } from './work-order-rules'

/** What customers get on WhatsApp is Indonesian in every language of the app. */

interface NoticeFacts {
  customerName: string | null
  shopName: string
  number: string
  /** With tax. */
  total: number
  deposit: number
  wording: WorkOrderWording
}

export function readyMessage(
  facts: NoticeFacts & { servis?: Pick<Servis, 'vehicle' | 'plate'> | null },
): string {
  const { number, total, wording, servis } = facts
  const { fromDeposit, dueNow, refund } = depositSplit(facts.deposit, total)
  // The split caps the used part at the total, so adding the refund restores what was really paid.
  // A deposit of 60,000 on 45,000 is 45,000 used and 15,000 to return.
  const deposit = fromDeposit + refund
  const rest = refund > 0 ? `sisa DP kembali ${formatRupiah(refund)}` : `sisa ${formatRupiah(dueNow)}`
  const paid = deposit > 0 ? `, sudah DP ${formatRupiah(deposit)}, ${rest}` : ''
  const vehicle = joinPresent(['kendaraan Anda', servis?.vehicle, servis?.plate], ' ')
  const news =
    wording === 'servis'
      ? `${vehicle} sudah selesai diservis${atShop(facts)} dan siap diambil (nota ${number})`
      : `pesanan Anda nomor ${number} sudah siap diambil${wording === 'po' ? '/diantar' : ''}${atShop(facts)}`
  return `${greeting(facts.customerName)} ${news}. Total ${formatRupiah(total)}${paid}. Terima kasih 🙏`
}

/**
 * Parts that do not apply become false and are left out, along with their space. A deposit that
 * covers the total thus drops the sentence about the rest.
 */
export function unclaimedMessage(facts: NoticeFacts & { days: number }): string {
  const { dueNow } = depositSplit(facts.deposit, facts.total)
  return joinPresent(
    [
      greeting(facts.customerName),
      `pengingat: pesanan Anda nomor ${facts.number}${atShop(facts)} sudah siap`,
      facts.days > 0 && `sejak ${facts.days} hari lalu`,
      'tetapi belum diambil.',
      dueNow > 0 && `Sisa yang perlu dibayar ${formatRupiah(dueNow)}.`,
      'Mohon diambil secepatnya ya. Terima kasih 🙏',
    ],
    ' ',
  )
}

/**
 * Brings its own leading space, and gives an empty text for a blank shop name, so callers put it
 * straight after a word.
 */
function atShop({ shopName, wording }: NoticeFacts): string {
  const shop = shopName.trim()
  return shop && ` ${wording === 'po' ? 'dari' : 'di'} ${shop}`
}
