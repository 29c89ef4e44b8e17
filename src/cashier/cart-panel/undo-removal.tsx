import { useTermT } from '../../i18n/use-t'
import { UndoBar } from '../../ui/overlays/undo-bar'
import { useCartStore } from '../cart/cart-store'

/** Brings back what was last taken out of the cart, for as long as that can be undone. */
export function UndoRemoval() {
  const t = useTermT()
  const removed = useCartStore((store) => store.removed)
  if (!removed) return null
  const label = removed.name === null ? t('cart.cleared') : t('cart.removed', { name: removed.name })
  return <UndoBar label={label} onUndo={useCartStore.getState().undoRemoval} />
}
