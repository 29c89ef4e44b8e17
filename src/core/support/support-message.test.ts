/*
 * Checks the support link by reading its message back, line by line. Most tests pass the details
 * to `supportLink` directly; the last loads the modules anew to see `supportUrl` gather them
 * itself.
 */
import { expect, test, vi } from 'vitest'
import { supportLink, supportUrl } from './support-message'

/**
 * `searchParams` undoes the percent encoding. A null link makes `new URL` throw, so the test
 * fails.
 */
const messageOf = (link: string | null) => new URL(link ?? '').searchParams.get('text')?.split('\n')
const info = { shop: '', edition: 'Tokova Pocko Retail', version: '1.0.0' }

test('the message says what is known and leaves the problem to the shop', () => {
  // The shop's line stays even with an empty name, while the page and the error, which are not
  // given, leave no line.
  expect(messageOf(supportLink('+62 812-3456', { ...info, device: 'Android 14', topic: 'Printer' }))).toEqual(
    [
      'Halo, saya butuh bantuan Tokova Pocko.',
      'Toko: ',
      'Edisi: Tokova Pocko Retail · versi 1.0.0',
      'Perangkat: Android 14',
      'Topik: Printer',
      'Masalah saya: ',
    ],
  )
})

test('only the digits of the number count, and without any there is no link', () => {
  expect(supportLink('+62 812-3456', info)).toBe(supportLink('628123456', info))
  expect(supportLink('+', info)).toBeNull()
  expect(supportUrl({ shop: 'Toko Sari' })).toBeNull()
})

test('an error text cut inside an emoji still makes a link', () => {
  const lines = messageOf(supportLink('628123456', { ...info, error: 'kopi \ud83d… (01/02 03:04)' }))
  expect(lines).toContain('Error terakhir: kopi \ufffd… (01/02 03:04)')
})

test('the link of a build with a number tells where the shop is and what went wrong last', async () => {
  // The copy imported at the top already has its constants, so the number must be set before a new
  // one is loaded.
  vi.resetModules()
  vi.stubEnv('VITE_SUPPORT_WHATSAPP', '628123456')
  // Months count from 0, so this is 3 February, 04:05, shown as `03/02 04:05`.
  vi.useFakeTimers({ now: new Date(2026, 1, 3, 4, 5) })
  // Both imports follow the same reset and so share one recorder.
  const { noteScreen, recordError } = await import('./last-error')
  const { supportUrl } = await import('./support-message')
  noteScreen('/payment')
  recordError(new Error('printer gone'))
  // Moving on changes the last page but not the page kept in the record.
  noteScreen('/cart')
  const lines = messageOf(supportUrl({ shop: 'Toko Sari' }))
  vi.useRealTimers()
  vi.unstubAllEnvs()
  expect(lines).toContain('Halaman terakhir: /cart')
  expect(lines).toContain('Error terakhir: Error: printer gone (03/02 04:05, di /payment)')
})
