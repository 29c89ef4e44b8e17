/*
 * Checks how settings travel between the typed record and the text rows of `shop_settings`, and
 * how the tax settings are read from the record. Some tests insert rows directly, to store texts
 * and keys that `saveSettings` would not be given.
 */
import { expect, test } from 'vitest'
import { secureStore } from '../../platform/secure-store'
import { openTestShop } from '../testing/test-shop'
import { DEFAULT_SETTINGS, loadSettings, saveSettings, taxConfigFrom } from './settings-store'

test('a new shop has the defaults', async () => {
  const settings = await loadSettings(await openTestShop())
  expect(settings).toEqual(DEFAULT_SETTINGS)
  // The comparison above follows the defaults by itself; this number has to be changed whenever a
  // setting is added or removed.
  expect(Object.keys(settings)).toHaveLength(69)
})

test('what was saved is read back; other rows of the table stay out of the record', async () => {
  const db = await openTestShop()
  // Every object inherits a `constructor`, so this row would slip through if the keys were not
  // checked with `Object.hasOwn`.
  await db.run("INSERT INTO shop_settings (key, value) VALUES ('goldRounding', '500'), ('constructor', 'x')")
  await saveSettings(db, { shopName: 'Toko Sari', taxRate: 11.5, pinLockedUntil: 1_766_000_000_000 })
  await saveSettings(db, { shopName: 'Toko Budi', shopPhone: undefined })
  expect(await loadSettings(db)).toEqual({
    ...DEFAULT_SETTINGS,
    shopName: 'Toko Budi',
    taxRate: 11.5,
    pinLockedUntil: 1_766_000_000_000,
  })
  // The two rows inserted by hand and the three saved keys. The second save updates `shopName` in
  // place and writes no row for the undefined phone.
  expect(await db.getAll('SELECT key FROM shop_settings')).toHaveLength(5)
})

test('saving nothing writes nothing', async () => {
  const db = await openTestShop()
  await saveSettings(db, { shopName: undefined })
  await saveSettings(db, {})
  expect(await db.getAll('SELECT key FROM shop_settings')).toEqual([])
})

// `Number` reads blank text as 0, so a blank `autoLockMinutes` gives 0 and not its default 5,
// while '12abc' and 'Infinity' are not finite numbers and fall back to 5. `setupCompletedAt` must
// also be above 0, or it reads null.
test.each([
  { key: 'taxRate', text: 'abc', value: 0 },
  { key: 'taxRate', text: '  ', value: 0 },
  { key: 'autoLockMinutes', text: '12abc', value: 5 },
  { key: 'autoLockMinutes', text: 'Infinity', value: 5 },
  { key: 'autoLockMinutes', text: '', value: 0 },
  { key: 'autoLockMinutes', text: ' 15 ', value: 15 },
  { key: 'setupCompletedAt', text: '0', value: null },
  { key: 'setupCompletedAt', text: '-5', value: null },
  { key: 'setupCompletedAt', text: '', value: null },
  { key: 'setupCompletedAt', text: '1700000000000', value: 1_700_000_000_000 },
  { key: 'colorMode', text: '', value: '' },
] as const)('$key stored as "$text" reads $value', async ({ key, text, value }) => {
  const db = await openTestShop()
  await db.run('INSERT INTO shop_settings (key, value) VALUES (?, ?)', [key, text])
  expect((await loadSettings(db))[key]).toBe(value)
})

test('a backup passphrase leaves the shop file for the secure store, and never replaces the one there', async () => {
  const db = await openTestShop()
  const storePassphrase = (text: string) =>
    db.run("INSERT INTO shop_settings (key, value) VALUES ('backupPassphrase', ?)", [text])
  await storePassphrase('first words')
  expect(await loadSettings(db)).toEqual(DEFAULT_SETTINGS)
  // The plain insert works a second time because the load before has deleted the row. This load
  // finds an entry in the secure store, skips the write and still deletes the row.
  await storePassphrase('second words')
  await loadSettings(db)
  expect(await secureStore.read('backupPassphrase')).toBe('first words')
  expect(await db.getAll('SELECT key FROM shop_settings')).toEqual([])
})

test('a tax flag is on only at exactly 1', () => {
  // 2 is truthy, so this tells a comparison with 1 from a mere truth test.
  expect(taxConfigFrom({ ...DEFAULT_SETTINGS, taxInclusive: 2, taxRate: 11 })).toEqual({
    taxRate: 11,
    serviceChargeRate: 0,
    taxInclusive: false,
    serviceChargeTaxable: true,
  })
  const settings = { ...DEFAULT_SETTINGS, taxInclusive: 1, serviceChargeTaxable: 0 }
  expect(taxConfigFrom(settings)).toMatchObject({ taxInclusive: true, serviceChargeTaxable: false })
})
