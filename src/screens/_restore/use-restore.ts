import { useEffect, useState } from 'react'
import { restoreBackup } from '../../backup/backup-service'
import { useCartStore } from '../../cashier/cart/cart-store'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'

/**
 * After a restore the app still holds the old shop's owner, settings and cart. It takes on the new shop
 * as soon as the page is left, in whatever way: by its button, by Back, or because the app has locked.
 */
export function useRestore() {
  const db = useDatabase()
  const navigate = useNavigate()
  const [restored, setRestored] = useState<number | null>(null)
  const [change] = useState(() => createShopChange(db, navigate.dismissAll))
  useEffect(change.watchPage, [])

  async function restore(bytes: Uint8Array, secret: string, onProgress?: (rows: number) => void) {
    setRestored(await restoreBackup(db, bytes, secret, onProgress))
    change.noteRestore()
  }

  return { restore, restored, enterShop: change.enterShop }
}

function createShopChange(db: ShopDatabase, closePages: () => void) {
  let isInSight = false
  let isStale = false

  async function enterShop() {
    if (!isStale) return
    isStale = false
    useCartStore.getState().clear()
    const { lock, hydrate } = useAppStore.getState()
    // At once: no page of the old shop may be used while the new one is read.
    lock()
    await hydrate(db).then(closePages, () => location.reload())
  }

  return {
    enterShop,
    noteRestore() {
      isStale = true
      if (!isInSight) void enterShop()
    },
    watchPage() {
      isInSight = true
      return () => {
        isInSight = false
        void enterShop()
      }
    },
  }
}
