/*
 * Warns on the payment page when the containers in the cart stand in the way of the sale, and
 * offers to pick a customer. On a tight phone the notice itself takes the tap; elsewhere a button
 * stands inside it.
 */
import { useTermT } from '../../../i18n/use-t'
import { useIsTightPhone } from '../../../sales/payment/low-phone'
import type { PaymentBlockProps } from '../../../sales/payment/payment-slots'
import { Button } from '../../../ui/controls/button'
import { Notice, PressableNotice } from '../../../ui/feedback/notice'
import { Box } from '../../../ui/layout/box'
import { containerProblem } from '../sale/container-sales'

/** New containers are lent, and a loan needs a name. */
export function ContainerProblem({ cart, onPickCustomer }: PaymentBlockProps) {
  const t = useTermT()
  const problem = containerProblem(cart)
  // Asked before the early return, since React needs the same hooks in the same order at each
  // draw.
  const isTight = useIsTightPhone()
  if (!problem) return null
  const pick = t('agen.pickCustomer')
  const text = t(problem === 'customer-gone' ? 'payment.customerGone' : 'agen.needsCustomer')
  if (isTight) {
    return (
      <Box role="alert">
        <PressableNotice small tone="danger" label={pick} text={text} onPress={onPickCustomer} />
      </Box>
    )
  }
  return (
    <Notice tone="danger" text={text}>
      <Button label={pick} variant="secondary" onPress={onPickCustomer} />
    </Notice>
  )
}
