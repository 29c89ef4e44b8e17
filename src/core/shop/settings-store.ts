import { secureStore } from '../../platform/secure-store'
import type { Statements } from '../database/database'
import { editionPalette } from '../edition/editions'

/**
 * The shop's whole configuration. Flags are on when they are exactly 1, times are milliseconds
 * since the epoch, money is whole rupiah, and an empty text stands for none.
 */
export type ShopSettings = Readonly<typeof defaults>
export type SettingsPatch = Partial<ShopSettings>

const defaults = {
  shopName: '',
  shopPhone: '',
  shopAddress: '',
  /** A PNG data URI. */
  shopLogo: '',
  locale: 'id',
  colorMode: 'system',
  colorPalette: editionPalette(),
  posTheme: 'modern',
  cashierView: 'theme',
  productView: 'list',
  /** Minutes in the background after which a return locks; 0 never does. */
  autoLockMinutes: 5,
  /** Minutes without a touch after which the app locks; 0 never does. */
  idleLockMinutes: 0,
  /** Null until the shop is set up. */
  setupCompletedAt: null as number | null,
  recoveryHash: '',
  recoverySalt: '',
  /** Wrong PINs in a row, whoever typed them. */
  failedPinAttempts: 0,
  pinLockedUntil: 0,
  /** Percent. */
  taxRate: 0,
  /** Percent. */
  serviceChargeRate: 0,
  taxInclusive: 0,
  serviceChargeTaxable: 1,
  taxLabel: 'PPN',
  /** The step to which cash totals are rounded: 0 (not at all), 100, 500 or 1000. */
  cashRounding: 0,
  receiptFooterTitle: '',
  receiptFooterMessage: 'Terima kasih',
  paperWidthMm: 58,
  printerName: '',
  printerAddress: '',
  labelLanguage: 'escpos',
  labelPreset: '50x30',
  labelShowPrice: 1,
  labelShowShop: 0,
  autoPrint: 0,
  autoPrintKitchen: 1,
  receiptLogo: 1,
  receiptInfo: '',
  receiptInfoPosition: 'bottom',
  /** JSON. */
  receiptLayout: '',
  autoSku: 0,
  autoBarcode: 0,
  scannerMode: 0,
  allowSoldOutSale: 0,
  lowStockDefault: 5,
  costMethod: 'LAST',
  expiringSoonDays: 30,
  expiredSaleMode: 'WARN',
  expiryAlertDays: 90,
  kasbonDueDays: 14,
  creditLimitMode: 'OFF',
  membershipEnabled: 0,
  /** Rupiah to spend for one point. */
  pointsEarnPer: 10_000,
  /** Rupiah that one point pays. */
  pointValue: 100,
  /** A JPEG data URI. */
  qrisImage: '',
  bookingMode: 'WALK_IN',
  bookingCapacity: 1,
  /** One name a line. */
  staffNames: '',
  noShowPolicy: 'REFUND',
  noShowPercent: 50,
  /** Hours before the start from which a cancellation is late; 0 never is. */
  cancelCutoffHours: 0,
  clashMode: 'WARN',
  unclaimedDays: 3,
  rentalGraceMinutes: 0,
  /** One name a line. */
  deliveryCouriers: '',
  serviceIntervalMonths: 2,
  serviceIntervalKm: 2000,
  /** JSON. */
  arenaBilling: '',
  lastBackupAt: 0,
  lastAutoBackupAt: 0,
  backupPassphraseShownAt: 0,
}

export const DEFAULT_SETTINGS: ShopSettings = defaults

/** The choices of `autoLockMinutes`; 0 is never. */
export const AUTO_LOCK_OPTIONS = [1, 5, 15, 0] as const

/** The entry of the secure store that holds what backups are encrypted with. Never a setting. */
export const BACKUP_PASSPHRASE = 'backupPassphrase'
/** Its entry for the codes that were replaced, as a JSON list with the newest first. */
export const REPLACED_PASSPHRASES = 'replacedBackupPassphrases'

export async function loadSettings(db: Statements): Promise<ShopSettings> {
  const rows = await db.getAll<{ key: string; value: string }>('SELECT key, value FROM shop_settings')
  const passphrase = rows.find((row) => row.key === BACKUP_PASSPHRASE)
  if (passphrase) await movePassphrase(db, passphrase.value)
  const stored = rows.filter((row) => Object.hasOwn(defaults, row.key))
  return Object.assign(
    {},
    defaults,
    Object.fromEntries(stored.map(({ key, value }) => [key, decode(key, value)])),
  )
}

/** Writes the keys that have a value, all of them or none. */
export async function saveSettings(db: Statements, patch: SettingsPatch): Promise<void> {
  const given = Object.entries(patch).filter(([, value]) => value !== undefined)
  if (given.length === 0) return
  await db.run(
    `INSERT INTO shop_settings (key, value) VALUES ${given.map(() => '(?, ?)').join(', ')}
     ON CONFLICT(key) DO UPDATE SET value = excluded.value`,
    given.flatMap(([key, value]) => [key, String(value ?? '')]),
  )
}

export interface TaxConfig {
  /** Percent. */
  taxRate: number
  /** Percent. */
  serviceChargeRate: number
  taxInclusive: boolean
  serviceChargeTaxable: boolean
}

export function taxConfigFrom(settings: ShopSettings): TaxConfig {
  return {
    taxRate: settings.taxRate,
    serviceChargeRate: settings.serviceChargeRate,
    taxInclusive: settings.taxInclusive === 1,
    serviceChargeTaxable: settings.serviceChargeTaxable === 1,
  }
}

/** A stored text that cannot be read never fails: it gives the default. */
function decode(key: string, text: string): string | number | null {
  if (key === 'setupCompletedAt') {
    const time = Number(text)
    return Number.isFinite(time) && time > 0 ? time : null
  }
  const fallback: unknown = Reflect.get(defaults, key)
  if (typeof fallback !== 'number') return text
  const number = Number(text)
  return Number.isFinite(number) ? number : fallback
}

/** Takes a passphrase out of the shop's file, where anyone with a copy could read it. */
async function movePassphrase(db: Statements, passphrase: string): Promise<void> {
  if (passphrase && !(await secureStore.read(BACKUP_PASSPHRASE))) {
    await secureStore.write(BACKUP_PASSPHRASE, passphrase)
  }
  await db.run('DELETE FROM shop_settings WHERE key = ?', [BACKUP_PASSPHRASE])
}
