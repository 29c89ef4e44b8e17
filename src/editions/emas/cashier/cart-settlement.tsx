import type { Cart } from '../../../cashier/cart/cart-types'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { AppText } from '../../../ui/text/app-text'
import { settlementText } from './trade-in'

/** What passes over the counter once old gold pays a part, or more than all: the button below names the whole sale. */
export function CartSettlement({ cart, grandTotal }: { cart: Cart; grandTotal: number }) {
  const t = useT()
  if (!cart.goldTrade) return null
  return (
    <AppText variant="label" style={TEXT}>
      {settlementText(t, grandTotal, cart.goldTrade.value)}
    </AppText>
  )
}

const TEXT: Style = { textAlign: 'center' }
