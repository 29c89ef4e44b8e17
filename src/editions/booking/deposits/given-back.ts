import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import type { Translator } from '../../../i18n/translate'

/** An amount that goes back to a customer. What did not come as cash is sent, and not taken out of the drawer. */
export function givenBack(amount: number, method: string | null | undefined, t: Translator): string {
  const text = formatRupiah(amount)
  return amount > 0 && isSent(method) ? t('fee.byTransfer', { amount: text }) : text
}

/** The same for a label, where the amount stands apart in large figures. */
export function givenBackLabel(label: string, method: string | null | undefined, t: Translator): string {
  return joinPresent([label, isSent(method) && t('payment.TRANSFER')])
}

/** A deposit from before methods were kept counts as cash. */
const isSent = (method: string | null | undefined) => Boolean(method) && method !== 'CASH'
