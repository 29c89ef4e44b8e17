/*
 * Makes up what the monkey types into a field or hands to a file picker. One function guesses a
 * fitting value from the field's type, attributes, surroundings and label; the others give awkward
 * text or an awkward file. Choices are drawn from the Random passed in, so the same seed gives the
 * same picks, while dates also hang on the page's clock.
 */
import { between, pick, type Random } from '../../../src/core/support/random'
import { type Field, labelOf } from './sight'

/** What a shopkeeper would type here, as far as the field tells. */
export function sensibleValue(field: Field, random: Random): string {
  // The tests run from the surest sign to the vaguest, and the first that fits wins, so their
  // order matters: a money field with a numeric keypad gets an amount, not a small count.
  const label = labelOf(field)
  const digits = (count: number) => Array.from({ length: count }, () => between(random, 0, 9)).join('')
  const isMoney = field.nextElementSibling?.textContent === 'Rp'
  if (field.type === 'search') return pick(random, ['a', 'i', 'an', 's', ''])
  if (field.parentElement?.querySelector('[type=date]'))
    return dayFromNow(pick(random, [0, 0, 1, 2, 7, 90, -1]))
  // A label such as "DD/MM/YYYY" wants the day first: 2026-03-10 is split, reversed and joined to
  // 10/03/2026.
  if (/\w\w\/\w\w\/\w{4}/.test(label))
    return dayFromNow(between(random, 0, 9))
      .split('-')
      .reverse()
      .join('/')
  if (field.maxLength === 5 && field.inputMode === 'decimal') return `${between(random, 10, 20)}:00`
  if (field.inputMode === 'tel' || field.type === 'tel') return `0812${digits(8)}`
  if (isMoney) return String(pick(random, [500, 2000, 5000, 12_500, 20_000, 50_000, 150_000, 1_000_000]))
  if (/^(barcode|nomor|number|no\b|NIK)|(phone|account|customer|ID) number/i.test(label))
    return `08${digits(10)}`
  if (field.inputMode === 'decimal') return pick(random, ['1', '2', '3', '10', '25', '1,5', '0.25'])
  if (field.inputMode === 'numeric') return pick(random, ['1', '1', '2', '3', '5', '10', '30'])
  if (/plat/i.test(label)) return `B ${digits(4)} XY`
  if (/kode|code|SKU/i.test(label)) return `K${digits(5)}`
  return `${pick(random, ['Sari', 'Kopi', 'Pak Joko', 'Biru', 'Paket'])} ${digits(3)}`
}

export function nastyValue(field: Field, random: Random): string {
  const isNumber = ['numeric', 'decimal'].includes(field.inputMode)
  // A number field still gets a text one time in five, since a paste can bring anything there.
  return pick(random, isNumber && random() < 0.8 ? NASTY_NUMBERS : NASTY_TEXTS)
}

/** What a file picker gives: nothing, a price list, or a file that is not what its name says. */
export function someFile(random: Random): File | null {
  const prices = `nama,harga,stok\nKopi ${between(random, 1, 99)},5000,3\n"Teh, manis",-1,x\n`
  return pick(random, [
    null,
    new File([prices], 'harga.csv', { type: 'text/csv' }),
    new File([], 'kosong.csv'),
    new File(['PK\u0003\u0004 rusak'], 'foto.jpg', { type: 'image/jpeg' }),
  ])
}

function dayFromNow(days: number): string {
  // The Swedish format is year-month-day in local time; toISOString would give the UTC day, which
  // can be the one before.
  return new Date(Date.now() + days * 86_400_000).toLocaleDateString('sv')
}

/**
 * 400 nines become Infinity as a Number, and 30 of them lose their last digits.
 */
const NASTY_NUMBERS = [
  ...['', '0', '00', '-1', '-', ',', '.', '0,0001', '0,5', '1,2,3', '1.250.000,50', '1e9', '101', '٣'],
  ...['999999', '999999999999', '9'.repeat(30), '9'.repeat(400)],
  ...['24:00', '99:99', '2026-02-30', '0000-00-00', '0001-01-01', '1969-12-31', '9999-12-31'],
]

const NASTY_TEXTS = [
  ...[
    '',
    '   ',
    '0',
    '%',
    '_',
    '\\',
    '"',
    '(',
    '$&',
    '*',
    '../..',
    '=1+1',
    'a\nb',
    '__proto__',
    'constructor',
  ],
  ...["'; DROP TABLE orders; --", '<b>x</b>', '👩‍👩‍👧 é 漢字', '\u202eسلام', '\ud83d', 'W'.repeat(300)],
]
