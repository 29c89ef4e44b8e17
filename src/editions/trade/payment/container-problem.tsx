import { useTermT } from '../../../i18n/use-t'
import type { PaymentBlockProps } from '../../../sales/payment/payment-slots'
import { Button } from '../../../ui/controls/button'
import { Notice } from '../../../ui/feedback/notice'
import { containerProblem } from '../sale/container-sales'

/** New containers are lent, and a loan needs a name. */
export function ContainerProblem({ cart, onPickCustomer }: PaymentBlockProps) {
  const t = useTermT()
  const problem = containerProblem(cart)
  if (!problem) return null
  return (
    <Notice
      tone="danger"
      text={t(problem === 'customer-gone' ? 'payment.customerGone' : 'agen.needsCustomer')}
    >
      <Button label={t('agen.pickCustomer')} variant="secondary" onPress={onPickCustomer} />
    </Notice>
  )
}
