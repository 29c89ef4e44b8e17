import { useEffect } from 'react'
import { useStore } from 'zustand'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { waitingOffer } from '../../platform/files/second-tap'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'

/** Offers a file or a message that took too long for the tap that asked for it. */
export function SecondTapDialog() {
  const t = useT()
  const offer = useStore(waitingOffer)
  const isLocked = useAppStore(({ locked }) => locked)
  // Whoever unlocks next may not be the one who was allowed to ask for it.
  useEffect(() => {
    if (isLocked) offer?.answer(false)
  }, [isLocked, offer])

  if (!offer || isLocked) return null
  return (
    <ConfirmDialog
      visible
      title={t(`offer.${offer.kind}`)}
      message={offer.name ?? ''}
      confirmLabel={t(`offer.${offer.kind}.take`)}
      onConfirm={() => offer.answer(true)}
      onCancel={() => offer.answer(false)}
    />
  )
}
