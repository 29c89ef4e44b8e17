/*
 * Pins down the pure rules for ranks, progress, reached tiers, example figures and message texts.
 * Three tiers serve the tables: silver and gold lie on the path of spending, while friends at 0
 * can't be reached by it.
 */
import { expect, test } from 'vitest'
import { initialsOf } from '../../theme/colors/color-math'
import { exampleNumbers, gradesFor, tierProgress, tierReached } from './membership-rules'
import { pointsMessage, signedPoints } from './membership-texts'

const silver = { id: 'silver', minSpend: 500_000 }
const gold = { id: 'gold', minSpend: 2_000_000 }
const friends = { id: 'friends', minSpend: 0 }

// Silver and twin both ask for 500,000; the sort is stable, so they take ranks 2 and 3 in the
// order they were passed in.
test('tiers of one threshold keep their order', () => {
  expect([...gradesFor([gold, silver, friends, { id: 'twin', minSpend: 500_000 }])]).toEqual([
    ['friends', 1],
    ['silver', 2],
    ['twin', 3],
    ['gold', 4],
  ])
})

test.each([
  { spend: 1_250_000, current: silver, next: gold, progress: 0.5 },
  { spend: 250_000, current: null, next: silver, progress: 0.5 },
  { spend: 900_000, current: null, next: silver, progress: 1 },
  { spend: 100_000, current: silver, next: gold, progress: 0 },
  { spend: 5, current: gold, next: silver, progress: 1 },
  { spend: 5, current: gold, next: null, progress: 1 },
])('$spend between $current.id and $next.id is $progress', ({ spend, current, next, progress }) => {
  expect(tierProgress(spend, current, next)).toBe(progress)
})

// The second row is past silver beforehand, so nothing is new; the fourth jumps over silver and
// reports gold alone; in the last the spend falls.
test.each([
  [400_000, 600_000, silver],
  [600_000, 700_000, null],
  [600_000, 2_500_000, gold],
  [0, 2_500_000, gold],
  [2_500_000, 600_000, null],
])('from %i to %i', (before, after, reached) => {
  expect(tierReached([friends, silver, gold], before, after)).toBe(reached)
})

// 55,000 is 5.5 times 10,000, so it earns 5 whole points and the half is dropped. At 1 rupiah a
// point, 5.5 is rounded to 6.
test('the examples follow the rules of the shop', () => {
  expect(exampleNumbers(10_000, 100)).toEqual({
    earn: { spend: 55_000, points: 5 },
    redeem: { points: 50, value: 5000 },
  })
  expect(exampleNumbers(1, 0)).toEqual({ earn: { spend: 6, points: 6 }, redeem: null })
  expect(exampleNumbers(0, 0).earn).toBeNull()
})

test('signs and initials', () => {
  expect([25, 0, -25].map(signedPoints)).toEqual(['+25', '0', '-25'])
  expect(['sari', 'Budi  dwi Putra', ' ', 'a'].map(initialsOf)).toEqual(['SA', 'BD', '?', 'A'])
})

test('the message tells of a tier and of points only when there are any', () => {
  const member = { customerName: 'Sari', shopName: 'Toko', pointValue: 100 }
  expect(pointsMessage({ ...member, points: 120, tierName: 'Gold', discountPercent: 5 })).toBe(
    [
      'Halo Sari, terima kasih sudah jadi pelanggan Toko.',
      'Tingkat Anda: Gold (diskon 5% otomatis di kasir).',
      'Poin Anda saat ini: 120 poin (senilai Rp 12.000).',
      'Poin bisa ditukar jadi potongan harga saat belanja berikutnya.',
      'Sampai jumpa lagi 🙏',
    ].join('\n'),
  )
  expect(pointsMessage({ ...member, points: 0, tierName: null, discountPercent: 0 }).split('\n')).toEqual([
    'Halo Sari, terima kasih sudah jadi pelanggan Toko.',
    'Poin Anda saat ini: 0 poin.',
    'Sampai jumpa lagi 🙏',
  ])
})
