import type { Statements } from '../core/database/database'
import { holdSettings } from '../core/shop/app-store'
import {
  BACKUP_PASSPHRASE,
  loadSettings,
  REPLACED_PASSPHRASES,
  saveSettings,
} from '../core/shop/settings-store'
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
    await keepShownAt(db, 0)
    const passphrase = newBackupPassphrase()
    await secureStore.write(BACKUP_PASSPHRASE, passphrase)
    return { passphrase, shownAt: 0 }
  })
}

/** Gives the code as it is kept. Backups made before keep the code they were made with, and so does the device. */
export function setBackupPassphrase(db: Statements, text: string): Promise<string> {
  return inTurn(async () => {
    const passphrase = normalizePassphrase(text)
    // Stopped half-way, the code counts as unseen, and is shown before the next backup is made.
    await keepShownAt(db, 0)
    const others = (await readPassphrases()).filter((known) => known !== passphrase)
    await secureStore.write(REPLACED_PASSPHRASES, JSON.stringify(others))
    await secureStore.write(BACKUP_PASSPHRASE, passphrase)
    await markPassphraseShown(db)
    return passphrase
  })
}

/**
 * The device's other codes, the newest first, for whoever knows one of them: its automatic backups may be
 * locked with any. Nobody else gets any.
 */
export async function otherPassphrases(text: string): Promise<string[]> {
  const known = await inTurn(readPassphrases)
  const passphrase = normalizePassphrase(text)
  return known.includes(passphrase) ? known.filter((other) => other !== passphrase) : []
}

export function markPassphraseShown(db: Statements): Promise<void> {
  return keepShownAt(db, Date.now())
}

export function newBackupPassphrase(): string {
  return generatePassphrase(secureRandom)
}

async function keepShownAt(db: Statements, backupPassphraseShownAt: number): Promise<void> {
  await saveSettings(db, { backupPassphraseShownAt })
  holdSettings({ backupPassphraseShownAt })
}

/** The one in use and those that were replaced. */
async function readPassphrases(): Promise<string[]> {
  const current = await secureStore.read(BACKUP_PASSPHRASE)
  const replaced: string[] = JSON.parse((await secureStore.read(REPLACED_PASSPHRASES)) ?? '[]')
  return [...new Set(current ? [current, ...replaced] : replaced)]
}
