import { create } from 'zustand'
import type { Cart, PickedAddon } from '../../../cashier/cart/cart-types'
import { selectionLimits } from '../../../catalog/options/addon-limits'
import { getProductOptions } from '../../../catalog/options/addon-store'
import { getProduct } from '../../../catalog/products/product-store'
import type { Product } from '../../../catalog/products/product-types'
import type { Statements } from '../../../core/database/database'
import { useAppStore } from '../../../core/shop/app-store'

/** A booked service whose required options nobody has chosen yet. */
interface OpenService {
  prepared: Cart
  product: Product
}

/** What waits for its options, for as long as their sheet is open. Null addons: it was closed. */
export const useServiceChoiceStore = create<{
  asked: (OpenService & { answer(addons: readonly PickedAddon[] | null): void }) | null
}>()(() => ({ asked: null }))

// Whoever unlocks next has not asked for it.
useAppStore.subscribe(({ locked }) => {
  if (locked) useServiceChoiceStore.getState().asked?.answer(null)
})

/** A work order keeps what was agreed, and the snacks of a play session have theirs. */
const ASKED_AT_THE_TILL: readonly unknown[] = ['QUEUE', 'APPOINTMENT', 'SESSION']

const isAskedAtTheTill = ({ serviceLink }: Cart) => ASKED_AT_THE_TILL.includes(serviceLink?.kind)

export async function openOptions(db: Statements, prepared: Cart): Promise<OpenService | null> {
  const [service] = prepared.lines
  if (!service?.productId || service.addons.length > 0 || !isAskedAtTheTill(prepared)) return null
  const { groups } = await getProductOptions(db, service.productId)
  if (!groups.some((group) => selectionLimits(group).min > 0)) return null
  const product = await getProduct(db, service.productId)
  return product && { prepared, product }
}

/** Opens the sheet of the counter. Null when it is closed without a choice. */
export function askOptions(open: OpenService): Promise<Cart | null> {
  return new Promise((resolve) => {
    useServiceChoiceStore.setState({
      asked: {
        ...open,
        answer(addons) {
          useServiceChoiceStore.setState({ asked: null })
          resolve(addons && withAddons(open.prepared, addons))
        },
      },
    })
  })
}

/** A record that was changed while it is in the cart keeps what was chosen for the same service. */
export function withSaidOptions(changed: Cart, before: Cart | null): Cart {
  const [now, said] = [changed.lines[0], before?.lines[0]]
  // Every variant of a service has the same options.
  return said && now?.productId === said.productId && isAskedAtTheTill(changed)
    ? withAddons(changed, said.addons)
    : changed
}

const withAddons = (cart: Cart, addons: readonly PickedAddon[]): Cart => ({
  ...cart,
  lines: cart.lines.map((line) => ({ ...line, addons })),
})
