/*
 * Takes whole shops through a backup and back, with a real database, the backup folder and the
 * store that holds the code. Tests seal a shop or build a file with `foreignBackup`, restore it,
 * and compare rows, settings and code. `readForeign` opens some backups without `restoreBackup`,
 * so that the content of a file is checked on its own. A restore that fails has to leave the old
 * shop untouched.
 */
import { gzipSync } from 'node:zlib'
import { beforeEach, expect, test, vi } from 'vitest'
import { addProduct } from '../catalog/testing/catalog-fixtures'
import { SCHEMA_VERSION } from '../core/database/migrations'
import { loadSettings, saveSettings } from '../core/shop/settings-store'
import { openTestShop } from '../core/testing/test-shop'
import { secureStore } from '../platform/secure-store'
import { checkBooks } from '../sales/testing/check-books'
import { playShop } from '../sales/testing/play-shop'
import { fileContent, hold, sell } from '../sales/testing/sale-fixtures'
import { runAutoBackupIfDue } from './auto-backup'
import { backupFolder, listLocalBackups, readLocalBackup } from './backup-folder'
import { backupFileName } from './backup-schedule'
import { createBackupBytes, inspectBackup, restoreBackup } from './backup-service'
import { EXCLUDED_SETTING_KEYS } from './backup-tables'
import { backupMeta, hasShopData } from './export-store'
import { getBackupPassphrase, setBackupPassphrase } from './passphrase-store'
import { restoreRows } from './restore-store'
import { CODE, type ForeignFile, foreignBackup, readForeign } from './testing/foreign-file'
import { productLine, settingLine, shopRows } from './testing/shop-rows'

// The folder and the secure store are shared by all tests here, so files or codes left by one
// would change the next. Spies go too, or a write made to fail would go on failing.
beforeEach(async () => {
  vi.restoreAllMocks()
  for (const name of ['backupPassphrase', 'replacedBackupPassphrases']) await secureStore.remove(name)
  for (const { name } of await backupFolder.list()) await backupFolder.remove(name)
})

test('a backup made while sales go on is one moment, and a new device gets it row by row', async () => {
  const db = await openTestShop()
  await playShop(db, { seed: 7, moves: 120, fullCheckEvery: 1000 })
  // Two full pages and one row more, and several pages of photos.
  await db.exec(`
    WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 2001)
    INSERT INTO sequences SELECT 'counter ' || i, i FROM n;
    WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40)
    INSERT INTO products (id, name, created_at, updated_at) SELECT 'p' || i, 'Foto', 1, 1 FROM n;
    INSERT INTO product_images SELECT id, hex(randomblob(5000)), 1 FROM products WHERE name = 'Foto'`)
  await setBackupPassphrase(db, CODE)
  const moment = await shopRows(db)

  const sales: Promise<unknown>[] = []
  // Progress is reported after each page, so every page starts one more sale while the rest is
  // still being read. The sales are not awaited here, only collected.
  const { bytes } = await createBackupBytes(db, () => sales.push(sell(db)))
  await Promise.all(sales)
  // Without enough sales during the export, the comparison with `moment` would prove little.
  expect(sales.length).toBeGreaterThan(10)

  const fresh = await openTestShop()
  // The result counts the rows of all tables together, settings included.
  expect(await restoreBackup(fresh, bytes, CODE)).toBe(Object.values(moment).flat().length)
  expect(await shopRows(fresh)).toEqual(moment)
  expect(await checkBooks(fresh)).toEqual([])
  // The counts in the manifest have to match those taken from the restored shop.
  expect(inspectBackup(bytes).counts).toEqual((await backupMeta(fresh, '')).counts)
})

test('every text and number comes back exactly, in compact lines', async () => {
  const db = await openTestShop()
  await setBackupPassphrase(db, CODE)
  // Quotes, control characters, a line separator and a byte order mark are what JSON or line
  // splitting could damage. The text 007 must not turn into the number 7.
  const texts = ['Té "🍵"\\', 'a\nb\r\t\u0000c\u2028', '\ufeff{"a":1}', '007', '']
  // The powers of ten run from -8 to 15, so that both very small and very large fractions are
  // written and read back.
  const reals = Array.from({ length: 2000 }, (_, index) => Math.sin(index) * 10 ** ((index % 24) - 8))
  for (const [id, stock] of [0.1 + 0.2, 5, ...reals].entries()) {
    await db.run('INSERT INTO products (id, name, stock, created_at, updated_at) VALUES (?, ?, ?, ?, 1)', [
      String(id),
      texts[id % texts.length] ?? '',
      stock,
      Number.MAX_SAFE_INTEGER - id,
    ])
  }
  const { products } = await shopRows(db)
  const { bytes } = await createBackupBytes(db)
  const { text, lines } = readForeign(bytes, CODE)
  // The pattern allows no space between the parts of a line, and wants the table before the row.
  expect(text).toMatch(/^\{"t":"products","r":\{"id":"0","/)
  expect(lines.map(({ r }) => r)).toEqual(products)
  await restoreBackup(db, bytes, CODE)
  expect((await shopRows(db)).products).toEqual(products)
})

test('held orders and deleted records are not counted', async () => {
  const db = await openTestShop()
  await hold(db)
  expect(await hasShopData(db)).toBe(false)
  await sell(db)
  // `NULLIF(i % 2, 0)` gives 1 for odd numbers, which marks them as deleted, and null for even
  // ones. So 3000 of the 6000 customers count, and the held order is left out of the one order.
  await db.exec(`WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 6000)
    INSERT INTO customers (id, name, created_at, updated_at, deleted_at) SELECT i, 'A', 1, 1, NULLIF(i % 2, 0) FROM n`)
  expect(await hasShopData(db)).toBe(true)
  expect((await backupMeta(db, '')).counts).toEqual({ products: 0, orders: 1, customers: 3000, expenses: 0 })
})

test('the code and what describes the device stay out of a backup', async () => {
  const db = await openTestShop()
  // Each key that must stay out gets a row, and `shopName` is the one that has to come through.
  for (const key of [...EXCLUDED_SETTING_KEYS, 'shopName']) {
    await db.run('INSERT INTO shop_settings (key, value) VALUES (?, ?)', [
      key,
      key === 'backupPassphrase' ? CODE : '5',
    ])
  }
  const { bytes } = await createBackupBytes(db)
  // That `CODE` opens the file shows that the code from the settings row sealed it. Afterwards the
  // database no longer contains it.
  expect(readForeign(bytes, CODE).lines).toEqual([settingLine('shopName', '5')])
  expect(await fileContent(db)).not.toContain(CODE)
})

test('a backup of an older schema restores, and the device keeps what is its own', async () => {
  const db = await openTestShop()
  await sell(db)
  await saveSettings(db, { lastAutoBackupAt: 5, failedPinAttempts: 3, pinLockedUntil: 9, shopName: 'Lama' })
  // Columns and tables that the schema lacks are skipped, while an unknown setting is kept. Four
  // rows count: two products, `setupCompletedAt` and `unknown`. The line for `lastAutoBackupAt`
  // belongs to the device and is dropped.
  const lines = [
    productLine('a', { gone_since: 1, 'name) VALUES (1); DROP TABLE users; --': 1 }),
    productLine('b', { price: 500 }),
    { t: 'products; DROP TABLE users', r: { id: 'x' } },
    settingLine('lastAutoBackupAt', '99'),
    settingLine('setupCompletedAt', String(Date.now() + 1e9)),
    settingLine('unknown', 'kept'),
  ]
  // The code is typed with hyphens here, but is kept in the form of `CODE`.
  expect(await restoreBackup(db, foreignBackup({ lines }), '7k2m-9qxw-4tbh-01zc')).toBe(4)

  const { products, orders, shop_settings } = await shopRows(db)
  expect(products).toMatchObject([
    { id: 'a', price: 0 },
    { id: 'b', price: 500 },
  ])
  expect(orders).toEqual([])
  expect(shop_settings).toContainEqual({ key: 'unknown', value: 'kept' })
  const settings = await loadSettings(db)
  // The time of the last automatic backup stays 5, not the 99 of the file, while the PIN counters
  // start again at 0. The shop name is empty because the old shop's settings went with it.
  expect(settings).toMatchObject({
    lastAutoBackupAt: 5,
    failedPinAttempts: 0,
    pinLockedUntil: 0,
    shopName: '',
  })
  // A setup time that lies ahead is brought back to the present at the latest.
  expect(settings.setupCompletedAt).toBeLessThanOrEqual(Date.now())
  expect(await getBackupPassphrase(db)).toEqual({
    passphrase: CODE,
    shownAt: settings.backupPassphraseShownAt,
  })
  // A code that someone has just typed counts as seen.
  expect(settings.backupPassphraseShownAt).toBeGreaterThan(0)
})

// An empty printer on the device also wins over one from the backup. These two keys are not in
// `EXCLUDED_SETTING_KEYS`, so that list does not protect them and the restore has to.
test.each([
  { own: '', backedUp: 'port:serial' },
  { own: '', backedUp: 'lan:192.168.1.100:9100' },
  { own: 'port:usb:0416:5011', backedUp: 'port:serial' },
  { own: 'port:serial', backedUp: 'port:serial' },
  { own: 'port:serial', backedUp: '' },
])('a phone with the printer "$own" keeps it over a restored "$backedUp"', async ({ own, backedUp }) => {
  const db = await openTestShop()
  await saveSettings(db, { printerAddress: own, printerName: own })
  const rows = Object.entries({ printerAddress: backedUp, printerName: backedUp })
  await restoreRows(
    db,
    rows.map(([key, value]) => ({ table: 'shop_settings', row: { key, value } })),
  )
  expect(await loadSettings(db)).toMatchObject({ printerAddress: own, printerName: own })
})

test('the PIN of an old file does not become the code, and a code that cannot be kept fails no restore', async () => {
  const db = await openTestShop()
  await setBackupPassphrase(db, 'kopi susu manis')
  // A file of the old kind is locked with a PIN, so `restoreBackup` does not take its secret over
  // as the device's code.
  const old = foreignBackup({ isOld: true, secret: '482913', lines: [settingLine('setupCompletedAt', '5')] })
  expect(inspectBackup(old).secret).toBe('pin')
  await restoreBackup(db, old, '482913')
  expect((await loadSettings(db)).setupCompletedAt).toBe(5)

  // From here on no code can be stored. The restore still gives its one row, and the code from
  // before both restores remains.
  vi.spyOn(secureStore, 'write').mockRejectedValue(new Error('full'))
  expect(await restoreBackup(db, foreignBackup({ lines: [productLine('a')] }), CODE)).toBe(1)
  expect(await getBackupPassphrase(db)).toEqual({ passphrase: 'kopi susu manis', shownAt: 0 })
})

test('whoever knows a code of the device opens all of its backups, also one whose code nobody saw', async () => {
  const db = await openTestShop()
  await addProduct(db, { name: 'Kopi' })
  // No code has been set yet, so this backup is sealed with one that the device makes up itself.
  await runAutoBackupIfDue(db, 0)
  const [{ name } = { name: '' }] = await listLocalBackups()
  const bytes = await readLocalBackup(name)

  await setBackupPassphrase(db, 'kopi susu manis')
  // This restore makes `CODE` the device's code, the third one by now.
  await restoreBackup(db, foreignBackup({ lines: [productLine('a')] }), CODE)
  // An unknown secret is refused even though the device holds the right one: the earlier codes are
  // tried only for someone who knows one of them.
  await expect(restoreBackup(db, bytes, 'kopi susu pahit')).rejects.toThrow('wrong-password')
  // `CODE` did not seal this file, so it opens through the other codes that the device has kept.
  await restoreBackup(db, bytes, CODE)
  expect((await shopRows(db)).products).toMatchObject([{ name: 'Kopi' }])
  // What the owner has on paper stays the code.
  expect((await getBackupPassphrase(db)).passphrase).toBe(CODE)
})

test('the shop that a wrong restore replaced can still be brought back after the next automatic backups', async () => {
  const db = await openTestShop()
  await setBackupPassphrase(db, CODE)
  await addProduct(db, { name: 'Kopi' })
  const closeShift = () => runAutoBackupIfDue(db, Date.now(), true)
  await closeShift()
  const wrong = foreignBackup({ lines: [productLine('a', { name: 'Salah' })] })
  // Runs twice. In each round the first backup after the restore gets a new number, and the second
  // one overwrites it, as the shop has not been replaced again. That gives `_2` and then `_3`, and
  // the plain file with the first shop stays.
  for (const _ of 'ab') {
    await restoreBackup(db, wrong, CODE)
    await closeShift()
    await closeShift()
  }

  const backups = await listLocalBackups()
  const today = backupFileName(new Date(), 'auto').replace('.zip', '')
  expect(backups.map(({ name }) => name)).toEqual([`${today}_3.zip`, `${today}_2.zip`, `${today}.zip`])
  await restoreBackup(db, await readLocalBackup(`${today}.zip`), CODE)
  expect((await shopRows(db)).products).toMatchObject([{ name: 'Kopi' }])
})

// Some of these fail before a row is written, others only after a good first row, so the restore
// has to undo what it wrote. The two products without a category make the two broken references.
test.each<[string, ForeignFile]>([
  ['edition', { manifest: { edition: 'fnb' } }],
  ['version', { manifest: { schemaVersion: SCHEMA_VERSION + 1 } }],
  ['wrong-password', { secret: 'another code' }],
  [
    'Backup has 2 broken references',
    { lines: ['a', 'b'].map((id) => productLine(id, { category_id: 'none' })) },
  ],
  ['Row in users has no known columns', { lines: [productLine('a'), { t: 'users', r: { other: 1 } }] }],
  ['a value that no column holds', { lines: [productLine('a', { name: { length: 1e9 } })] }],
  ['UNIQUE', { lines: [productLine('a'), productLine('a')] }],
  ['not JSON', { stream: gzipSync('{"t":\n') }],
])('a bad file changes nothing: %s', async (message, file) => {
  const db = await openTestShop()
  await addProduct(db)
  await sell(db)
  const before = await fileContent(db)
  await expect(restoreBackup(db, foreignBackup(file), CODE)).rejects.toThrow(message)
  expect(await fileContent(db)).toBe(before)
  // The secret of a file that was not restored must not become the device's code.
  expect(await secureStore.read('backupPassphrase')).toBeNull()
  // The connection has to enforce foreign keys after a failed restore as well.
  expect(await db.getFirst('PRAGMA foreign_keys')).toEqual({ foreign_keys: 1 })
})

test('a disk that fills during a restore leaves the old shop', async () => {
  const db = await openTestShop()
  await sell(db)
  const before = await fileContent(db)
  // SQLite does not set this limit below the present size, so the file simply cannot grow any
  // more. The 3000 products then run out of room midway.
  await db.exec('PRAGMA max_page_count = 1')
  const lines = Array.from({ length: 3000 }, (_, id) => productLine(String(id)))
  await expect(restoreBackup(db, foreignBackup({ lines }), CODE)).rejects.toThrow('full')
  expect(await fileContent(db)).toBe(before)
})

test('two first calls make one code, which counts as unseen whatever was seen before', async () => {
  const db = await openTestShop()
  await saveSettings(db, { backupPassphraseShownAt: 5 })
  // Both calls start before a code exists; if each made its own, a backup could be sealed with one
  // that is then lost.
  const [first, second] = await Promise.all([getBackupPassphrase(db), getBackupPassphrase(db)])
  expect(first).toEqual({ passphrase: expect.stringMatching(/^\w{16}$/), shownAt: 0 })
  expect(second).toEqual(first)
})

test('the automatic backup of a new day takes the place of the oldest, but only once it is written', async () => {
  const db = await openTestShop()
  // The newest comes first, the order in which `listLocalBackups` gives them.
  const names = [7, 6, 5, 4, 3, 2, 1].map((day) => backupFileName(new Date(2020, 0, day), 'auto'))
  for (const name of [...names, 'copy.zip', 'notes.txt']) await backupFolder.write(name, new Uint8Array(1))
  const listed = async () => (await listLocalBackups()).map(({ name }) => name)

  // After 23 hours the next backup is not due yet.
  expect(await runAutoBackupIfDue(db, Date.now() - 23 * 3_600_000)).toBe(false)
  // Only the next write fails. The run then reports false instead of throwing, deletes nothing and
  // leaves the time of the last backup at 0, so that a later run tries again.
  vi.spyOn(backupFolder, 'write').mockRejectedValueOnce(new Error('full'))
  expect(await runAutoBackupIfDue(db, 0)).toBe(false)
  expect(await listed()).toEqual([...names, 'copy.zip'])
  expect((await loadSettings(db)).lastAutoBackupAt).toBe(0)

  // The last argument asks for a backup even though the given time is now. It is the eighth
  // automatic one, so the file of 1 January goes, while `copy.zip` neither counts nor is deleted.
  expect(await runAutoBackupIfDue(db, Date.now(), true)).toBe(true)
  const [newest = '', ...older] = await listed()
  expect(older).toEqual([...names.slice(0, 6), 'copy.zip'])
  const { createdAt } = inspectBackup(await readLocalBackup(newest))
  expect(newest).toBe(backupFileName(new Date(createdAt), 'auto'))
  // The time is saved after the file is written, so it cannot come before the moment that the
  // backup holds.
  expect((await loadSettings(db)).lastAutoBackupAt).toBeGreaterThanOrEqual(createdAt)
})
