import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import type { SoldOrder } from '../../../sales/orders/order-detail'
import { Button } from '../../../ui/controls/button'

/** Leads to the paper that travels with the goods of a delivered sale. */
export function SuratJalanButton({ order: { id, deliveryAddress } }: { order: SoldOrder }) {
  const t = useT()
  const navigate = useNavigate()
  if (!deliveryAddress) return null
  return (
    <Button
      label={t('bgn.note.action')}
      icon="document-text-outline"
      variant="secondary"
      onPress={() => navigate.push('surat-jalan/[id]', { id })}
    />
  )
}
