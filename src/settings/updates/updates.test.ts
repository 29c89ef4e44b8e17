/*
 * Tests the update check from the version comparison up to the daily background check. The
 * comparison and the parser are called directly, while checkForUpdate talks to a real HTTP server
 * on a free local port, so that address, status and timeout are exercised as well. The daily check
 * runs against a test database with a stubbed fetch and a fake date.
 */
import { createServer, type RequestListener } from 'node:http'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { DAY } from '../../core/format/day'
import { openTestShop } from '../../core/testing/test-shop'
import { runBackgroundChecks } from '../background-checks'
import { useUpdateStore } from './update-check'
import { checkForUpdate, installed, parseUpdateInfo } from './update-feed'
import { isNewer } from './versions'

/**
 * The smallest release that parses; `fields` are spread last, so a test can replace or spoil any
 * of them.
 */
const release = (fields: object = {}) => ({ version: '999.0.0', url: 'https://example.com/app', ...fields })

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

// Numbers are compared as numbers, so 1.10.0 beats 1.9.9. Two build numbers overrule the versions:
// 41 beats 40 although 1.0.0 is below 2.0.0. With only one build number the versions decide, and a
// version that cannot be parsed is never newer.
test.each([
  ['1.10.0', null, '1.9.9', null, true],
  ['v2', null, '2.0.0', null, false],
  ['1.0.0', 41, '2.0.0', 40, true],
  ['2.0.0', 40, '1.0.0', 40, false],
  ['2.0.1', null, '2.0.0', 40, true],
  ['3.0.0-beta', null, '2.0.0', null, false],
])('%s (%s) is newer than %s (%s): %s', (version, versionCode, other, otherCode, newer) => {
  expect(isNewer({ version, versionCode }, { version: other, versionCode: otherCode })).toBe(newer)
})

// "1234567" fails because a part has at most six digits, and "/app" because no base is passed to
// resolve it against.
test.each([
  ...['1.2.3.4', '1234567', 2].map((version) => release({ version })),
  ...[0, -1, 1.5, '41'].map((versionCode) => release({ versionCode })),
  ...['/app', 'javascript:alert(1)', undefined].map((url) => release({ url })),
  null,
])('%j is no release', (value) => {
  expect(parseUpdateInfo(value)).toBeNull()
})

test('a release is trimmed and cut', () => {
  // The leading space must be trimmed before the cut, or only 1999 letters would remain.
  const notes = ` ${'a'.repeat(2500)}`
  expect(parseUpdateInfo(release({ version: ' v2 ', notes, releasedAt: '1970-01-01T00:01:00.9Z' }))).toEqual({
    version: 'v2',
    versionCode: null,
    url: 'https://example.com/app',
    notes: 'a'.repeat(2000),
    releasedAt: 60,
  })
})

test.each<[string, string, RequestListener]>([
  ['a higher version', 'newer', (_, response) => response.end(JSON.stringify(release()))],
  ['the same version', 'latest', (_, response) => response.end(JSON.stringify(release(installed)))],
  ['a web page', 'bad', (_, response) => response.end('<html>')],
  ['an error', 'network', (_, response) => response.writeHead(500).end(JSON.stringify(release()))],
])('a feed that answers with %s is "%s"', async (_name, kind, answer) => {
  const { url, paths } = await openFeed(answer)
  expect(await checkForUpdate({ edition: 'a b', installed, baseUrl: ` ${url}/feed// ` })).toMatchObject({
    kind,
  })
  // Also proves that exactly one request was made.
  expect(paths).toEqual(['/feed/a%20b.json'])
})

test('a silent feed is given up', async () => {
  const { url } = await openFeed(() => {})
  expect(await checkForUpdate({ edition: 'retail', installed, baseUrl: url, timeoutMs: 50 })).toEqual({
    kind: 'network',
  })
})

test('the quiet check asks once a day, and remembers what it found', async () => {
  const db = await openTestShop()
  // Only the date is faked; real timers keep running for whatever awaits them.
  vi.useFakeTimers({ toFake: ['Date'] })
  const start = async (at: number, body: object | string | null) => {
    const request = vi.fn(async () => (body === null ? Response.error() : Response.json(body)))
    vi.stubGlobal('fetch', request)
    vi.setSystemTime(at)
    // Emptied as after a restart, so a version that shows up without a request must have been
    // remembered outside the store.
    useUpdateStore.getState().set(null)
    await runBackgroundChecks(db)
    return [request.mock.calls.length, useUpdateStore.getState().available?.version]
  }
  expect(await start(10 * DAY, null)).toEqual([1, undefined])
  // The failed request just before did not use up the day, so the same moment asks again.
  expect(await start(10 * DAY, release())).toEqual([1, '999.0.0'])
  // One millisecond short of a full day: no request, and the remembered version is shown.
  expect(await start(11 * DAY - 1, release(installed))).toEqual([0, '999.0.0'])
  // A broken answer spends the day's check and changes nothing.
  expect(await start(11 * DAY, 'broken')).toEqual([1, '999.0.0'])
  expect(await start(11 * DAY + 1, release(installed))).toEqual([0, '999.0.0'])
  // The clock was set back.
  expect(await start(5 * DAY, release(installed))).toEqual([1, undefined])
  // The check after the clock change found nothing newer, which cleared the remembered version and
  // counts for the new day.
  expect(await start(5 * DAY, null)).toEqual([0, undefined])

  // A remembered release that is installed by now, broken JSON and a stored null must all read as
  // no update. The time stays the same, so no request can hide the result.
  for (const stored of [JSON.stringify(installed), '{', 'null']) {
    await db.run(`INSERT OR REPLACE INTO shop_settings (key, value) VALUES ('availableUpdate', ?)`, [stored])
    expect(await start(5 * DAY, null)).toEqual([0, undefined])
  }
})

async function openFeed(answer: RequestListener) {
  const paths: unknown[] = []
  const server = createServer((request, response) => {
    paths.push(request.url)
    answer(request, response)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => {
    // close() alone would wait for requests that are still unanswered.
    server.closeAllConnections()
    server.close()
  })
  const address = server.address()
  return { url: `http://127.0.0.1:${typeof address === 'object' && address?.port}`, paths }
}
