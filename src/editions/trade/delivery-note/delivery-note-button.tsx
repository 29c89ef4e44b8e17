/*
 * Draws a secondary button that leads from an order's detail to its delivery note page, passing
 * only the order's id as the route parameter.
 */
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import type { OrderDetail } from '../../../sales/orders/order-detail'
import { Button } from '../../../ui/controls/button'

export function DeliveryNoteButton({ order: { id } }: { order: OrderDetail }) {
  const t = useT()
  const navigate = useNavigate()
  return (
    <Button
      label={t('dn.button')}
      icon="document-text-outline"
      variant="secondary"
      onPress={() => navigate.push('delivery-note/[id]', { id })}
    />
  )
}
