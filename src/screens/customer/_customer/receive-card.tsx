/*
 * Takes a typed amount and a payment method, refuses an empty amount or one above the balance, and
 * hands the rest to receiveKasbonPayment. After a payment is stored the field is emptied first,
 * and only then is the parent told, with a text built from what the store applied. The new balance
 * comes back as a prop once the parent has reloaded.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { MONEY_METHODS } from '../../../core/shop/payment-methods'
import { overpayment } from '../../../customers/kasbon/credit-rules'
import {
  type KasbonPaymentInput,
  type KasbonPaymentResult,
  receiveKasbonPayment,
} from '../../../customers/kasbon/kasbon-store'
import type { Translator } from '../../../i18n/translate'
import { useT } from '../../../i18n/use-t'
import { MethodChips } from '../../../sales/payment/method-chips'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { TextLink } from '../../../ui/controls/text-link'
import { useAction } from '../../../ui/controls/use-action'
import { useTapGuard } from '../../../ui/controls/use-tap-guard'
import { MoneyField } from '../../../ui/fields/money-field'
import { Box } from '../../../ui/layout/box'
import { useUnfinished } from '../../../ui/page/unfinished'

interface ReceiveCardProps {
  customerId: string
  balance: number
  /** With what to tell the user about it. */
  onReceived: (notice: string) => Promise<void>
}

/** Takes a payment towards what a customer owes. */
export function ReceiveCard({ customerId, balance, onReceived }: ReceiveCardProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const termDays = useAppStore(({ settings }) => settings.kasbonDueDays)
  const [digits, setDigits] = useState('')
  const [method, setMethod] = useState<KasbonPaymentInput['method']>('CASH')
  const [error, setError] = useState<string | null>(null)
  const taps = useTapGuard()
  // False while the field is empty, so the warning about an unrecorded payment goes away as soon
  // as the field is cleared.
  useUnfinished(digits !== '' && t('customer.notRecorded'))
  // Typing, the link that fills in the full balance and the clearing after a payment all go
  // through here, so an error never stays beside an amount it was not about.
  const type = (typed: string) => {
    setDigits(typed)
    setError(null)
  }

  const record = useAction(async () => {
    // Both an unreadable text and a plain 0 count as no amount in the tests below.
    const amount = parseRupiah(digits)
    // The second tap of a double one finds the field emptied, and must not call that a mistake.
    if (!amount && taps.isSecondTap()) return
    if (!amount) return setError(t('customer.invalidAmount'))
    // Judged against the balance last loaded, before anything is written. The store still reports
    // what it could not apply, and noticeOf covers that case.
    const extra = overpayment(balance, amount)
    if (extra > 0)
      return setError(
        t('customer.overpayBlocked', { debt: formatRupiah(balance), extra: formatRupiah(extra) }),
      )
    // If this fails, nothing after it runs: the digits stay in the field for another try and the
    // parent hears of no payment.
    const result = await receiveKasbonPayment(db, { customerId, amount, method, userId, termDays })
    // Must come along with the emptying of the field, so that the check at the top can tell a
    // double tap's second half from a press on an empty form.
    taps.noteMove()
    type('')
    await onReceived(noticeOf(result, t))
  })

  return (
    <Card title={t('customer.receive')} isForm style={CLOSE}>
      <Box>
        <MoneyField label={t('customer.amount')} value={digits} error={error} onChangeValue={type} />
        <TextLink
          label={`${t('customer.payAll')} · ${formatRupiah(balance)}`}
          onPress={() => type(String(balance))}
        />
      </Box>
      <MethodChips label={t('detail.method')} methods={MONEY_METHODS} value={method} onChange={setMethod} />
      <Button label={t('customer.record')} action={record} />
    </Card>
  )
}

const CLOSE: Style = { gap: 8 }

/**
 * With 50,000 applied and 0 left over, the text is one sentence about 50,000 received. With 50,000
 * applied and 10,000 left over, a second sentence names the 10,000 as extra and the 50,000 as the
 * debt.
 */
function noticeOf({ applied, unapplied }: KasbonPaymentResult, t: Translator): string {
  const received = t('customer.received', { amount: formatRupiah(applied) })
  if (unapplied === 0) return received
  return `${received} ${t('customer.overpay', { amount: formatRupiah(unapplied), debt: formatRupiah(applied) })}`
}
