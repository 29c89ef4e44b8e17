import { CheckoutPanel } from '../sales/checkout/checkout-panel'
import { Screen } from '../ui/page/screen'
import { useSlots } from './frame/slots'

/** The cart as a page of its own. */
export function CartScreen() {
  const slots = useSlots('cart')
  return (
    <Screen defer fullWidth padded={false}>
      <CheckoutPanel slots={slots} />
    </Screen>
  )
}
