/*
 * Checks what the error recorder keeps, how long it counts and what it takes from the file of an
 * earlier run. `startRecorder` writes that file first, then loads and installs a new recorder,
 * because the file is read only once, on installing.
 */
import { beforeEach, expect, test, vi } from 'vitest'

const DAYS = 24 * 60 * 60 * 1000

// Every test is a run of the app of its own.
beforeEach(() => {
  // The recorder holds its last failure and page in module variables, which would otherwise carry
  // over into the next test.
  vi.resetModules()
})

async function startRecorder(fileContent?: string) {
  const { privateFiles } = await import('../../platform/files/private-files')
  if (fileContent !== undefined) await privateFiles.write('last-error.json', fileContent)
  const recorder = await import('./last-error')
  recorder.installErrorRecorder()
  // The file of the earlier run is read meanwhile.
  await new Promise((resolve) => setTimeout(resolve))
  return { ...recorder, readFile: () => privateFiles.read('last-error.json') }
}

test.each([
  { thrown: new RangeError('too much'), message: 'RangeError: too much' },
  { thrown: 'plain text', message: 'plain text' },
  { thrown: undefined, message: 'undefined' },
  { thrown: Object.create(null), message: 'Unknown error' },
  { thrown: 'x'.repeat(300), message: 'x'.repeat(300) },
  { thrown: 'x'.repeat(301), message: `${'x'.repeat(300)}…` },
])('$message is kept', async ({ thrown, message }) => {
  // An object without a prototype cannot be turned into a string, hence `Unknown error`. A text of
  // 300 characters stays whole; at 301 the last one gives way to the ellipsis.
  const { recordError, lastError } = await startRecorder()
  recordError(thrown)
  expect(lastError()?.message).toBe(message)
})

test('a record names the page of the trouble, not the one where help is asked for', async () => {
  const { recordError, lastError, noteScreen, readFile } = await startRecorder()
  recordError('early')
  expect(lastError()?.screen).toBeNull()
  // The query is dropped, and the two help pages that follow do not replace `/cart`.
  noteScreen('/cart?customer=Sari')
  noteScreen('/more')
  noteScreen('/help?q=kasbon')
  recordError('late')
  expect(lastError()?.screen).toBe('/cart')
  // The record is written in the background. While the file is missing, `JSON.parse('')` throws
  // and `waitFor` tries again.
  await vi.waitFor(async () => expect(JSON.parse((await readFile()) ?? '')).toEqual(lastError()))
})

test('a failure of an earlier run counts until it is three days old or a newer one comes', async () => {
  const at = 1_766_000_000_000
  const { recordError, lastError } = await startRecorder(JSON.stringify({ message: 'old', at }))
  // A record without a page is still valid. At exactly three days it no longer counts.
  expect(lastError(at + 3 * DAYS - 1)).toEqual({ message: 'old', screen: null, at })
  expect(lastError(at + 3 * DAYS)).toBeNull()
  recordError('new')
  expect(lastError()?.message).toBe('new')
})

test.each(['', 'null', '{"message":"x"', '{"message":"x","at":"5"}', '{"at":5}', '[]'])(
  'a file that holds %j is no record',
  async (content) => {
    const { lastError } = await startRecorder(content)
    // At time 6 a record from time 5 would be fresh, so null means that the content was refused,
    // not that it was too old.
    expect(lastError(6)).toBeNull()
  },
)
