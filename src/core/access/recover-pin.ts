import { inTransaction, type ShopDatabase } from '../database/database'
import { holdSettings, useAppStore } from '../shop/app-store'
import { saveSettings } from '../shop/settings-store'
import { type AppUser, updatePin } from './user-store'

/** Gives the owner a new PIN, ends any lock-out and unlocks; after a failure the old PIN still holds. */
export async function recoverOwnerPin(db: ShopDatabase, owner: AppUser, pin: string): Promise<void> {
  const cleared = { failedPinAttempts: 0, pinLockedUntil: 0 }
  await inTransaction(db, async (tx) => {
    await updatePin(tx, owner.id, pin)
    await saveSettings(tx, cleared)
  })
  holdSettings(cleared)
  useAppStore.getState().unlock(owner)
}
