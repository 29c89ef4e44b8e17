import type { Statements } from '../core/database/database'
import { BACKUP_PASSPHRASE, loadSettings, saveSettings } from '../core/shop/settings-store'
import { oneAtATime } from '../platform/one-at-a-time'
import { secureStore } from '../platform/secure-store'
import { generatePassphrase, normalizePassphrase, secureRandom } from './format/passphrase'

// Two first calls at once would make two codes, and a file locked with the first could never be opened.
const inTurn = oneAtATime()

/** The device's backup code, made when there is none; `shownAt` is 0 until the owner has seen it. */
export function getBackupPassphrase(db: Statements): Promise<{ passphrase: string; shownAt: number }> {
  return inTurn(async () => {
    // First: it moves the code of an earlier release out of the shop's file, into the secure store.
    const settings = await loadSettings(db)
    const known = await secureStore.read(BACKUP_PASSPHRASE)
    if (known) return { passphrase: known, shownAt: settings.backupPassphraseShownAt }
    // If the secure store was lost, what the owner has on paper is another code.
    await saveSettings(db, { backupPassphraseShownAt: 0 })
    const passphrase = newBackupPassphrase()
    await secureStore.write(BACKUP_PASSPHRASE, passphrase)
    return { passphrase, shownAt: 0 }
  })
}

/** Gives the code as it is kept. Backups made before keep the code they were made with. */
export function setBackupPassphrase(db: Statements, text: string): Promise<string> {
  return inTurn(async () => {
    const passphrase = normalizePassphrase(text)
    // Stopped half-way, the code counts as unseen, and is shown before the next backup is made.
    await saveSettings(db, { backupPassphraseShownAt: 0 })
    await secureStore.write(BACKUP_PASSPHRASE, passphrase)
    await markPassphraseShown(db)
    return passphrase
  })
}

export function markPassphraseShown(db: Statements): Promise<void> {
  return saveSettings(db, { backupPassphraseShownAt: Date.now() })
}

export function newBackupPassphrase(): string {
  return generatePassphrase(secureRandom)
}
