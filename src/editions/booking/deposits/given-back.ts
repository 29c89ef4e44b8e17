import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import type { Translator } from '../../../i18n/translate'

type Method = string | null | undefined

/** An amount that goes back to a customer, in a sentence: what did not come as cash is not taken out of the drawer. */
export function givenBack(amount: number, method: Method, t: Translator): string {
  const text = formatRupiah(amount)
  return isSent(amount, method) ? t('fee.byTransfer', { amount: text }) : text
}

/** The same for the label of an amount that stands by itself. */
export function givenBackLabel(label: string, amount: number, method: Method, t: Translator): string {
  return joinPresent([label, isSent(amount, method) && t('payment.TRANSFER')], ' ·\u00a0')
}

/** A deposit without a method counts as cash. */
const isSent = (amount: number, method: Method) => amount > 0 && Boolean(method) && method !== 'CASH'
