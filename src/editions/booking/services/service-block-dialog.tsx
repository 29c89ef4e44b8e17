import { useTermT } from '../../../i18n/use-t'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { putOffRecord, useServiceBlockStore } from './use-service-checkout'

/** A cart settles one record at a time: asks to finish or clear the one that it holds. */
export function ServiceBlockDialog() {
  const t = useTermT()
  const { blocking, set } = useServiceBlockStore()
  // It is mounted at the start, before its texts have arrived.
  if (!blocking) return null
  const label = t(`booking.linkShort.${blocking.kind}`, { label: blocking.label })
  return (
    <ConfirmDialog
      destructive
      visible
      title={t('booking.blocked.title')}
      message={t('booking.blocked.body', { label })}
      confirmLabel={t('cart.clearAll')}
      onConfirm={() => {
        putOffRecord(blocking)
        set(null)
      }}
      onCancel={() => set(null)}
    />
  )
}
