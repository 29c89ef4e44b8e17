/*
 * Shows the amount that goes on credit, the customer who will owe it, and a message if the
 * customer is missing or the limit is passed. The limit is not checked here: credit brings the
 * result, and this turns it into words.
 */
import { formatRupiah } from '../../core/format/money'
import type { CreditCheckResult } from '../../customers/kasbon/kasbon-store'
import { useTermT } from '../../i18n/use-t'
import type { PaymentFigures } from '../../sales/payment/payment-figures'
import type { PaymentSlots } from '../../sales/payment/payment-slots'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { MessageLine } from '../../ui/feedback/notice'
import { Box } from '../../ui/layout/box'
import { showWhole } from '../../ui/layout/bring-into-view'
import { Sections } from '../../ui/layout/sections'
import { AppText } from '../../ui/text/app-text'

interface KasbonBlockProps {
  figures: PaymentFigures
  credit: CreditCheckResult | null | undefined
  terms: PaymentSlots['kasbonTerms']
  onPickCustomer: () => void
}

/** Who will owe the amount, and whether their limit allows it. */
export function KasbonBlock({
  figures: { paidCart, amountDue },
  credit,
  terms,
  onPickCustomer,
}: KasbonBlockProps) {
  const t = useTermT()
  // Falsy while credit is null or undefined, and when its state is ok. The state block puts one
  // more sentence in front; other states give just the limit and what is owed.
  const overLimit =
    credit &&
    credit.state !== 'ok' &&
    (credit.state === 'block' ? `${t('kasbon.overLimitBlock')} ` : '') +
      t('kasbon.overLimit', { limit: formatRupiah(credit.limit ?? 0), owed: formatRupiah(credit.owed) })
  const missing = paidCart.isCustomerDeleted ? 'payment.customerGone' : 'payment.kasbonNeedsCustomer'
  // The limit text counts only for a customer who is set and not deleted. In the other cases the
  // message asks for a customer or says that this one is gone.
  const problem = paidCart.customerId && !paidCart.isCustomerDeleted ? overLimit : t(missing)
  return (
    <Card>
      <AppText tone="secondary">
        {t(paidCart.customerId ? 'payment.kasbonOwed' : 'payment.kasbonHint', {
          total: formatRupiah(amountDue),
        })}
      </AppText>
      <Sections of={terms} props={{}} />
      <Button
        label={paidCart.customerName ?? t('customer.pick')}
        icon="person-outline"
        variant="secondary"
        onPress={onPickCustomer}
      />
      {problem && (
        // On a phone the block begins at the lower edge, and this says why the sale cannot be finished.
        <Box ref={showWhole} style={PROBLEM}>
          <MessageLine message={{ tone: 'danger', text: problem }} />
        </Box>
      )}
    </Card>
  )
}

/**
 * Keeps 24 pixels free round the message when the browser scrolls it into view.
 */
const PROBLEM: Style = { scrollMargin: 24 }
