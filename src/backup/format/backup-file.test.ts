/*
 * Checks that backups survive the way out and back, and that damaged or oversized ones are refused
 * with the right reason. Files made by `createBackup` are taken apart by the helpers of
 * `foreign-file`, and files built by those helpers go through `readBackup`. `outcomeOf` folds both
 * results into one value: the rows, or the reason of a `BackupError`.
 */
import { constants, deflateRawSync, gzipSync } from 'node:zlib'
import { expect, test } from 'vitest'
import {
  CODE,
  type ForeignFile,
  foreignBackup,
  foreignEntries,
  readForeign,
  zip,
} from '../testing/foreign-file'
import { BackupError } from './backup-error'
import { createBackup, readBackup } from './backup-file'
import type { RowPair } from './row-stream'

/**
 * The line feed in the name is escaped by JSON, so the row still takes a single line of the
 * stream.
 */
const LINES = [{ t: 'products', r: { id: 'a', name: 'Té\n"🍵"', stock: 1.5, sku: null } }]
const ROWS = LINES.map(({ t, r }) => ({ table: t, row: r }))

/** The rows of the file, or the reason why it has none. */
async function outcomeOf(bytes: Uint8Array, secret = CODE): Promise<RowPair[] | string> {
  try {
    const rows = []
    for await (const row of await readBackup(bytes).open(secret)) rows.push(row)
    return rows
  } catch (error) {
    // Any other error, such as the one for a row that is not JSON, fails the test instead of
    // passing as a refusal.
    if (error instanceof BackupError) return error.reason
    throw error
  }
}

test('another program reads what is written', async () => {
  const counts = { products: 1, orders: 2, customers: 3, expenses: 4 }
  const meta = {
    appVersion: '1.2.3',
    schemaVersion: 38,
    edition: 'fnb',
    createdAt: 5,
    shopName: 'Toko',
    counts,
  }
  // More than is unpacked at once, with letters of several bytes across the borders.
  const many = Array.from({ length: 9000 }, (_, id) => ({
    table: 'notes',
    row: { id, text: '🍵'.repeat(id % 30) },
  }))
  async function* rows() {
    for (const { table, row } of [...ROWS, ...many])
      yield new TextEncoder().encode(`${JSON.stringify({ t: table, r: row })}\n`)
  }
  // Predictable bytes: the salt is 16 times 16 and the nonce 12 times 12, which gives the two
  // Base64 texts expected below.
  const random = (length: number) => new Uint8Array(length).fill(length)
  const bytes = await createBackup(meta, rows(), '7k2m-9qxw-4tbh-olzc', random)

  const { manifest, lines } = readForeign(bytes, CODE)
  const kdf = { name: 'argon2id', t: 3, m: 32768, p: 1, salt: 'EBAQEBAQEBAQEBAQEBAQEA' }
  const head = { format: 'tokova-pocko-backup', formatVersion: 2 }
  // Compared as text, since order and indentation count too: these very bytes are the cipher's
  // additional data.
  expect(manifest).toBe(
    JSON.stringify({ ...head, ...meta, kdf, cipher: 'aes-256-gcm', nonce: 'DAwMDAwMDAwMDAwM' }, null, 2),
  )
  expect(lines).toHaveLength(9001)
  expect(await outcomeOf(bytes)).toEqual([...ROWS, ...many])
})

test('what another program wrote is read: stored or deflated, with more entries, or locked with a PIN', async () => {
  const entries = foreignEntries({ lines: LINES })
  expect(await outcomeOf(zip(entries), '7k2m 9qxw 4tbh 01zc')).toEqual(ROWS)
  expect(await outcomeOf(zip({ 'notes.txt': Buffer.from('x'), ...entries }, true))).toEqual(ROWS)
  // A PIN goes into scrypt as it was typed, without `normalizePassphrase`, so one leading blank
  // makes another key.
  const old = foreignBackup({ lines: LINES, isOld: true, secret: '482913' })
  expect(await outcomeOf(old, '482913')).toEqual(ROWS)
  expect(await outcomeOf(old, ' 482913')).toBe('wrong-password')
})

test('empty lines are skipped, and a last line without its end is lost', async () => {
  const line = JSON.stringify(LINES[0])
  expect(await outcomeOf(foreignBackup({ stream: gzipSync(`\n${line}\n\n${line}`) }))).toEqual(ROWS)
})

// Version 3 is refused as newer before its cipher and null `kdf` are looked at. 22 letters of
// nonce decode to 16 bytes, not 12. Three cases pass `validKdf` number by number and fail only in
// `deriveKey`: 16 lanes need 128 KiB where `m` gives 8, 1000 is no power of two, and N = 1,048,576
// with r = 32 would take 4 GiB.
test.each<[string, ForeignFile]>([
  ['format', { manifest: { format: 'other' } }],
  ['format', { manifest: { formatVersion: 0 } }],
  ['format', { manifest: { formatVersion: 1.5 } }],
  ['format', { manifest: { formatVersion: '2' } }],
  ['version', { manifest: { formatVersion: 3, cipher: 'newer', kdf: null } }],
  ['format', { manifest: { cipher: 'aes-128-gcm' } }],
  ['format', { manifest: { formatVersion: 1 } }],
  ['format', { isOld: true, manifest: { formatVersion: 2 } }],
  ['format', { manifest: { nonce: 'A'.repeat(22) } }],
  ['format', { kdf: { salt: 'AAAA+AAAAAAA' } }],
  ['format', { kdf: { m: 262_145 } }],
  ['format', { kdf: { t: 11 } }],
  ['format', { kdf: { m: 8, p: 16 } }],
  ['format', { isOld: true, kdf: { N: 1_048_577 } }],
  ['format', { isOld: true, kdf: { N: 1000 } }],
  ['format', { isOld: true, kdf: { N: 1_048_576, r: 32 } }],
  ['wrong-password', { secret: 'another code' }],
  ['wrong-password', { stream: Buffer.from('no gzip') }],
])('%s: %j', async (reason, file) => {
  expect(await outcomeOf(foreignBackup(file))).toBe(reason)
})

test('the dearest key parameters that are allowed pass, and an odd description is left blank', () => {
  // Only the manifest is read, so no key is derived at this cost.
  expect(readBackup(foreignBackup({ isOld: true, kdf: { N: 1_048_576 } })).manifest.formatVersion).toBe(1)
  const manifest = { edition: undefined, shopName: {}, createdAt: 1e300, counts: { orders: 2 } }
  expect(readBackup(foreignBackup({ kdf: { m: 262_144 }, manifest })).manifest).toMatchObject({
    edition: 'retail',
    shopName: '',
    createdAt: 0,
    counts: { products: 0, orders: 2 },
  })
})

test('a file that is cut off, lacks an entry or has a blank more does not open', async () => {
  const entries = foreignEntries({ lines: LINES })
  const whole = zip(entries)
  // A ZIP file has its directory at the end, so a cut shows before any key is derived.
  for (let length = 0; length < whole.length - 2; length += 7) {
    expect(await outcomeOf(whole.subarray(0, length))).toBe('format')
  }
  expect(await outcomeOf(zip({ 'manifest.json': entries['manifest.json'] }))).toBe('format')
  // Still valid JSON, but no longer the bytes that were authenticated, so it is decryption that
  // fails.
  const padded = Buffer.from(`${entries['manifest.json']} `)
  expect(await outcomeOf(zip({ ...entries, 'manifest.json': padded }))).toBe('wrong-password')
})

test('no turned bit gives other rows, and none in the two entries goes unnoticed', async () => {
  const entries = foreignEntries({ lines: LINES })
  const whole = zip(entries)
  const spans = Object.values(entries).map((entry) => ({ from: whole.indexOf(entry), length: entry.length }))
  for (let at = 0; at < whole.length; at++) {
    const turned = Buffer.from(whole)
    // Turns one bit in each byte, moving on by one: bit 0 of byte 0, bit 1 of byte 9.
    turned.writeUInt8(whole.readUInt8(at) ^ (1 << (at % 8)), at)
    const outcome = await outcomeOf(turned)
    // Outside the entries lie the ZIP file's own fields, some of which the reader may ignore; then
    // the rows must be unchanged.
    if (spans.some(({ from, length }) => at >= from && at < from + length))
      expect(outcome).toBeTypeOf('string')
    else if (typeof outcome !== 'string') expect(outcome).toEqual(ROWS)
  }
})

test('an archive or a stream that is made to fill the device is refused', async () => {
  // Short lines, so that only the limit on the total can stop this stream. The full flush leaves
  // each part open to be continued, and 1001 parts of a megabyte exceed the 268,435,456 bytes that
  // are allowed at least.
  const megabyte = Buffer.alloc(1_000_000, '{}\n\n')
  const unfinished = { finishFlush: constants.Z_FULL_FLUSH }
  const gigabyte = Buffer.concat([
    gzipSync(megabyte, unfinished),
    ...Array(1000).fill(deflateRawSync(megabyte, unfinished)),
  ])
  expect(await outcomeOf(zip({ ...foreignEntries(), 'data.enc': Buffer.alloc(5_000_000) }, true))).toBe(
    'format',
  )
  expect(await outcomeOf(foreignBackup({ stream: gigabyte }))).toBe('format')
  // 40,000,000 bytes stay below that total, but without a line feed they exceed the 33,554,432 of
  // the longest line.
  expect(await outcomeOf(foreignBackup({ stream: gzipSync(Buffer.alloc(40_000_000, 'x')) }))).toBe('format')
}, 120_000)
