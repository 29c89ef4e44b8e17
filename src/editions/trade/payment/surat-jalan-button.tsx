import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { orderDeliveryAddress } from '../sale/trade-sale-store'

/** Leads to the paper that travels with the goods of a delivered sale. */
export function SuratJalanButton({ orderId }: { orderId: string }) {
  const t = useT()
  const navigate = useNavigate()
  const address = useFocusLoad(orderDeliveryAddress, orderId)
  if (!address.data) return null
  return (
    <Button
      label={t('bgn.note.action')}
      icon="document-text-outline"
      variant="secondary"
      onPress={() => navigate.push('surat-jalan/[id]', { id: orderId })}
    />
  )
}
