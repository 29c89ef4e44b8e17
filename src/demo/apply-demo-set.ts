import { useCartStore } from '../cashier/cart/cart-store'
import type { ShopDatabase } from '../core/database/database'
import { useAppStore } from '../core/shop/app-store'
import type { DemoResult, DemoSet } from './demo-sets'
import type { DemoSeedOptions } from './seed-frame'

/** Writes a set into the running shop. */
export async function applyDemoSet(
  db: ShopDatabase,
  set: DemoSet,
  userId: string | null,
  options: DemoSeedOptions,
): Promise<DemoResult> {
  const { settings, updateSettings } = useAppStore.getState()
  const result = await set.seed(db, userId, options, settings)
  if (options.replace) {
    // Its products, customer and held order are gone: it could never be paid.
    useCartStore.getState().clear()
  }
  if (result.settings) await updateSettings(db, result.settings)
  return result
}
