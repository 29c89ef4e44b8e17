import type { Cart } from '../../../cashier/cart/cart-types'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { PressableNotice } from '../../../ui/feedback/notice'

/** The prices in the cart are of an earlier day, and the sale would be refused. */
export function MissingRate({ cart }: { cart: Cart }) {
  const t = useT()
  const navigate = useNavigate()
  if (!cart.needsGoldRate) return null
  return (
    <PressableNotice tone="warning" text={t('emas.needRate')} onPress={() => navigate.push('gold/rates')} />
  )
}
