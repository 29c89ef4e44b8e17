/*
 * Shows a button that opens the delivery note of a sale, labeled with the note's number if it has
 * one. It renders nothing for a sale without a delivery address or until the lookup has finished.
 */
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import type { OrderDetail } from '../../../sales/orders/order-detail'
import { Button } from '../../../ui/controls/button'
import { getDeliveryNote } from './surat-jalan-store'

/** On the page of a past sale that is delivered; it names the note once there is one. */
export function OrderSuratJalanButton({ order: { id, deliveryAddress } }: { order: OrderDetail }) {
  const t = useT()
  const navigate = useNavigate()
  const { data } = useFocusLoad(loadNoteNumber, id)
  if (deliveryAddress === null || !data) return null
  return (
    <Button
      label={data.number ? t('bgn.note.actionNumber', { number: data.number }) : t('bgn.note.action')}
      icon="document-text-outline"
      variant="secondary"
      onPress={() => navigate.push('surat-jalan/[id]', { id })}
    />
  )
}

/**
 * The number is wrapped in an object so that a sale without a note still yields data; a bare
 * undefined would look like a lookup that has not finished, and the button would stay hidden.
 */
async function loadNoteNumber(db: Statements, orderId: string) {
  return { number: (await getDeliveryNote(db, orderId))?.number }
}
