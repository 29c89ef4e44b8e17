/*
 * Checks the sizes, qualities and stopping rules of the shrinkers without a real picture. A fake
 * encoder records each attempt and returns a data URL of a length that the test picks.
 */
import { expect, test } from 'vitest'
import type { Area, Encoding } from '../../platform/files/pictures'
import { PhotoError } from './photo-error'
import { makeLogo, makeQrisImage, makeThumbnail, type Shrink } from './photo-sizes'

/** Shrinks a picture whose attempts come out with the given lengths. */
function shrink(make: Shrink, [width, height]: readonly [number, number], lengths: readonly number[]) {
  // `push` returns the new length, so one less is the index of the current attempt; an attempt
  // without a given length comes out empty.
  const attempts: (Encoding & { area: Area })[] = []
  const url = make(
    (area, encoding) =>
      `data:${encoding.type};base64,${'A'.repeat(lengths[attempts.push({ ...encoding, area }) - 1] ?? 0)}`,
    { originX: 10, originY: 20, width, height },
  )
  return { attempts, length: url.split(',')[1]?.length }
}

test('a thumbnail is the middle of what was cropped, also enlarged', () => {
  // The origin is 10 + (4000 - 3000) / 2 = 510. Exactly 60,000 characters still fit, so there is
  // one attempt.
  expect(shrink(makeThumbnail, [4000, 3000], [60_000]).attempts).toEqual([
    {
      area: { originX: 510, originY: 20, width: 3000, height: 3000 },
      width: 320,
      height: 320,
      type: 'image/jpeg',
      quality: 0.6,
    },
  ])
  expect(shrink(makeThumbnail, [200, 200], [1]).attempts).toMatchObject([{ width: 320, height: 320 }])
})

test('a busy photo is kept after the third attempt; an empty one fails', () => {
  // 60,001 is one over the limit and forces the third attempt.
  const { attempts, length } = shrink(makeThumbnail, [500, 500], [90_000, 60_001, 70_000])
  expect(attempts.map(({ quality }) => quality)).toEqual([0.6, 0.45, 0.3])
  expect(length).toBe(70_000)
  expect(() => shrink(makeThumbnail, [500, 500], [0, 0, 0])).toThrow(PhotoError)
})

// For the 1000x400 logo the factor is 512 / 1000, and 204.8 rounds to 205. The 300x300 one is not
// enlarged, and a side never drops below 1.
test.each([
  { make: makeQrisImage, size: [800, 1200], sizes: '800x1200 800x1200 800x1200' },
  { make: makeQrisImage, size: [1800, 2400], sizes: '900x1200 900x1200 900x1200' },
  { make: makeLogo, size: [1000, 400], sizes: '512x205 360x144 256x102' },
  { make: makeLogo, size: [400, 1000], sizes: '205x512 144x360 102x256' },
  { make: makeLogo, size: [300, 300], sizes: '300x300 300x300 256x256' },
  { make: makeLogo, size: [5000, 1], sizes: '512x1 360x1 256x1' },
] as const)('a picture of $size that stays too large is tried at $sizes', ({ make, size, sizes }) => {
  // Over the budget of both kinds, so all three steps run.
  const { attempts } = shrink(make, size, [700_001, 700_001, 700_001])
  expect(attempts.map(({ width, height }) => `${width}x${height}`).join(' ')).toBe(sizes)
})
