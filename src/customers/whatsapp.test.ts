/*
 * Checks which digits a typed phone number is turned into, what the links carry, and how an
 * overdue debt is worded.
 */
import { expect, test } from 'vitest'
import { normalizeWhatsAppNumber, overdueMessage, whatsappShareUrl, whatsappUrl } from './whatsapp'

// "62 0812345678" keeps its inner 0, because only a leading one is replaced. "+0812" counts as
// Indonesian despite the plus. "62123" has 3 digits after the 62, fewer than the 8 required, and
// "6281234567890123" has 14, more than the 13 allowed.
test.each([
  ['0812-3456-789', '628123456789'],
  ['+62 812 3456 789', '628123456789'],
  ['8123456789', '628123456789'],
  ['62 0812345678', '620812345678'],
  ['+81 90-1234-5678', '819012345678'],
  ['+86 138 0013 8000', '8613800138000'],
  ['+0812-3456-789', '628123456789'],
  ['+81 90', null],
  ['62123', null],
  ['6281234567890123', null],
  ['1234567890', null],
  ['', null],
  [null, null],
])('%j is %j on WhatsApp', (phone, number) => {
  expect(normalizeWhatsAppNumber(phone)).toBe(number)
})

test('a link carries any message, and a chat only with a number', () => {
  // The slice leaves the first half of a surrogate pair, on which encodeURIComponent alone would
  // throw. It has to arrive as the replacement character.
  const message = `Kopi & teh #1? 50%\n🙏${'😀'.slice(0, 1)}`
  const url = new URL(whatsappUrl('0812-3456-789', message) ?? '')
  expect(url.pathname).toBe('/628123456789')
  expect(url.searchParams.get('text')).toBe('Kopi & teh #1? 50%\n🙏\uFFFD')
  expect(whatsappUrl('123', message)).toBeNull()
  expect(new URL(whatsappShareUrl('123', message)).pathname).toBe('/')
})

test('an overdue debt says since when', () => {
  const reminder = { customerName: 'Sari', shopName: 'Toko', amountText: 'Rp 5.000' }
  expect(overdueMessage({ ...reminder, days: 3 })).toBe(
    'Halo Sari, ini dari Toko. Kasbon Anda Rp 5.000 sudah lewat jatuh tempo 3 hari. ' +
      'Mohon segera dilunasi ya. Jika sudah membayar, abaikan pesan ini. Terima kasih 🙏',
  )
  // At 0 days the count is left out, and the sentence ends right after "tempo".
  expect(overdueMessage({ ...reminder, days: 0 })).toContain('Rp 5.000 sudah jatuh tempo. Mohon')
})
