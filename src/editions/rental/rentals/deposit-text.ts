/*
 * Builds the question that is put before a rental is cancelled or expires, from the deposit less
 * what the shop keeps.
 */
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import type { Translator } from '../../../i18n/translate'
import { refundFor } from '../../booking/deposits/deposit-rules'
import { givenBack } from '../../booking/deposits/given-back'
import type { RentalRecord } from './rental-record'
import type { RentalEnding } from './rental-store'

/** Asked before a booking ends without its item: what becomes of the deposit. */
export function depositText(
  t: Translator,
  ending: RentalEnding,
  { deposit, depositMethod }: Pick<RentalRecord, 'deposit' | 'depositMethod'>,
  kept: number,
): string {
  const refund = givenBack(refundFor(deposit, kept), depositMethod, t)
  // Once something is kept, this text names both the kept sum and the refund, and the ending no
  // longer matters.
  if (kept > 0) return t('fee.keptNote', { kept: formatRupiah(kept), refund })
  // False for any ending but an expiry, which then has no reason to tell.
  const why = ending === 'RENTAL_EXPIRED' && t('rental.expireBody')
  return joinPresent([why, t('rental.cancelBody', { amount: refund })], ' ')
}
