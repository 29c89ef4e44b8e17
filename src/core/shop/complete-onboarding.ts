import { sealRecoveryCode } from '../access/recovery-code'
import { type AppUser, createUser, pinInUse } from '../access/user-store'
import { inTransaction, type ShopDatabase } from '../database/database'
import type { BookingMode } from '../edition/booking-mode'
import { type SettingsPatch, saveSettings } from './settings-store'

interface OnboardingInput {
  shopName: string
  shopPhone: string
  shopAddress: string
  ownerName: string
  pin: string
  recoveryCode: string
  /** Only in an edition with services. */
  bookingMode?: BookingMode
}

/** Writes the owner and the first settings together; `finishOnboarding` of the app store takes the result. */
export async function completeOnboarding(
  db: ShopDatabase,
  input: OnboardingInput,
): Promise<{ owner: AppUser; settings: SettingsPatch }> {
  const settings: SettingsPatch = {
    shopName: input.shopName.trim(),
    shopPhone: input.shopPhone.trim(),
    shopAddress: input.shopAddress.trim(),
    ...(await sealRecoveryCode(input.recoveryCode)),
    failedPinAttempts: 0,
    pinLockedUntil: 0,
    setupCompletedAt: Date.now(),
    ...(input.bookingMode && { bookingMode: input.bookingMode }),
  }
  const owner = await inTransaction(db, async (tx) => {
    // A shop that lost its owner may still have cashiers, and one of them would come in as the owner.
    if (await pinInUse(tx, input.pin)) throw new Error('The PIN of the new owner is in use')
    const created = await createUser(tx, { name: input.ownerName.trim(), role: 'OWNER', pin: input.pin })
    await saveSettings(tx, settings)
    return created
  })
  // Until now the shop stands in its log alone, where one damaged byte would make it a new one, unseen.
  await db.getFirst('PRAGMA wal_checkpoint(TRUNCATE)').catch(() => undefined)
  return { owner, settings }
}
