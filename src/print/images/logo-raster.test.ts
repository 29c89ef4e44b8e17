/*
 * Checks the way of a shop logo from PNG bytes to printer dots. Files built by encodePng go
 * straight into decodePng, or as data URLs into logoRasterFor, which answers null where decodePng
 * throws. The later raster tests need no PNG: they make an RgbaImage from a grey function for
 * toRaster, or hand bare levels to otsuThreshold and isFlatArtwork. logo-raster keeps its last
 * result between calls, so the caching test makes its calls with nothing in between.
 */
import { expect, test } from 'vitest'
import { encodePng, type PngParts, toPngDataUrl } from '../testing/png-writer'
import { isFlatArtwork, otsuThreshold, toRaster } from './dithering'
import { decodePngDataUri, logoRasterFor } from './logo-raster'
import { decodePng, type RgbaImage } from './png-reader'

const pixels = (image: RgbaImage) =>
  Array.from({ length: image.width * image.height }, (_, pixel) => [
    ...image.data.subarray(pixel * 4, pixel * 4 + 4),
  ])

/**
 * The leading 0 is the filter byte of the only row, so the two grey pixels are 10 and 200. Other
 * cases spread this object and change what they test.
 */
const tiny: PngParts = { width: 2, height: 1, colorType: 0, rows: Uint8Array.of(0, 10, 200) }

test.each([
  {
    kind: 'grey',
    colorType: 0,
    row: [10, 200],
    expected: [
      [10, 10, 10, 255],
      [200, 200, 200, 255],
    ],
  },
  {
    kind: 'RGB',
    colorType: 2,
    row: [1, 2, 3, 4, 5, 6],
    expected: [
      [1, 2, 3, 255],
      [4, 5, 6, 255],
    ],
  },
  {
    kind: 'palette',
    colorType: 3,
    row: [1, 5],
    expected: [
      [4, 5, 6, 128],
      [0, 0, 0, 255],
    ],
  },
  {
    kind: 'grey and alpha',
    colorType: 4,
    row: [10, 0, 200, 9],
    expected: [
      [10, 10, 10, 0],
      [200, 200, 200, 9],
    ],
  },
  {
    kind: 'RGBA',
    colorType: 6,
    row: [1, 2, 3, 4, 5, 6, 7, 8],
    expected: [
      [1, 2, 3, 4],
      [5, 6, 7, 8],
    ],
  },
])('a $kind PNG is read', ({ colorType, row, expected }) => {
  // Index 1 picks the second colour, 4, 5, 6, with alpha 128. Index 5 lies beyond both lists and
  // comes out as opaque black.
  const palette = { palette: [1, 2, 3, 4, 5, 6], transparency: [255, 128] }
  const png = encodePng({
    ...tiny,
    ...(colorType === 3 && palette),
    colorType,
    rows: Uint8Array.of(0, ...row),
  })
  expect(pixels(decodePng(png))).toEqual(expected)
})

test('every filter gives back the row that it hid', () => {
  const plain = [
    [50, 60, 80],
    [55, 58, 90],
    [250, 3, 7],
    [9, 200, 100],
    [8, 190, 120],
  ]
  // The row number doubles as the filter type, so the five rows go through filters 0 to 4.
  const rows = plain.flatMap((row, filter) => {
    const above = plain[filter - 1] ?? [0, 0, 0]
    const predicted = row.map((_, column) => {
      const [left, up, corner] = [row[column - 1] ?? 0, above[column] ?? 0, above[column - 1] ?? 0]
      // toSorted is stable, so equal distances keep the order left, up, corner, which is also how
      // paeth settles a tie.
      const nearest = [left, up, corner].toSorted(
        (a, b) => Math.abs(left + up - corner - a) - Math.abs(left + up - corner - b),
      )[0]
      return [0, left, up, Math.floor((left + up) / 2), nearest ?? 0][filter] ?? 0
    })
    // A negative difference wraps modulo 256 in Uint8Array.from. In the third row 3 - 58 is -55
    // and is stored as 201; the decoder adds 201 + 58 = 259, which wraps back to 3.
    return [filter, ...row.map((level, column) => level - (predicted[column] ?? 0))]
  })
  const image = decodePng(encodePng({ width: 3, height: 5, colorType: 0, rows: Uint8Array.from(rows) }))
  expect(pixels(image).map(([level]) => level)).toEqual(plain.flat())
})

const png = encodePng(tiny)

// The three cuts end after the signature, inside the header and right behind it: no size, a header
// that is too short, and no pixel data all count as empty.
test.each([
  { file: Uint8Array.of(0xff, 0xd8, 0xff), reason: 'not a PNG' },
  { file: png.slice(0, 8), reason: 'empty PNG' },
  { file: png.slice(0, 20), reason: 'empty PNG' },
  { file: png.slice(0, 33), reason: 'empty PNG' },
  { file: encodePng({ ...tiny, depth: 16 }), reason: 'unsupported bit depth 16' },
  { file: encodePng({ ...tiny, interlace: 1 }), reason: 'interlaced PNG' },
  { file: encodePng({ ...tiny, colorType: 5 }), reason: 'unsupported color type 5' },
  { file: encodePng({ ...tiny, width: 0 }), reason: 'empty PNG' },
  // Its size would take more memory than the phone has.
  { file: encodePng({ ...tiny, width: 60_000, height: 60_000 }), reason: 'incomplete PNG' },
])('an unusable file is refused: $reason', ({ file, reason }) => {
  expect(() => decodePng(file)).toThrow(reason)
  expect(logoRasterFor(toPngDataUrl(file), 58)).toBeNull()
})

test.each(['', 'data:image/jpeg;base64,AAAA', 'data:image/png;base64,%%%%', 'data:image/png;base64,A'])(
  'a setting of %j is no logo',
  (setting) => {
    expect(decodePngDataUri(setting)).toBeNull()
    expect(logoRasterFor(setting, 58)).toBeNull()
  },
)

/** An image of one grey level for each pixel. */
function image(width: number, height: number, levelAt: (x: number, y: number) => number): RgbaImage {
  const data = new Uint8Array(width * height * 4)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const level = levelAt(pixel % width, Math.floor(pixel / width))
    data.set([level, level, level, 255], pixel * 4)
  }
  return { width, height, data }
}

// 3 × 4000 shrinks by 0.04 to 0.12 columns, which are raised to one and padded to 8. 100 columns
// are not enlarged, only padded to 104. 300 × 10 shrinks to 8.53 rows, rounded to 9.
test.each([
  { width: 512, height: 512, box: [256, 160], size: [160, 160] },
  { width: 512, height: 512, box: [128, 80], size: [80, 80] },
  { width: 100, height: 50, box: [256, 160], size: [104, 50] },
  { width: 300, height: 10, box: [256, 160], size: [256, 9] },
  { width: 3, height: 4000, box: [256, 160], size: [8, 160] },
] as const)('a logo of $width × $height is fitted to $size', ({ width, height, box, size }) => {
  const raster = toRaster(
    image(width, height, () => 0),
    box[0],
    box[1],
  )
  expect([raster.width, raster.height]).toEqual(size)
  expect(raster.data).toHaveLength((size[0] / 8) * size[1])
})

const dots = ({ data }: { data: Uint8Array }) => Array.from(data, (byte) => byte.toString(2).padStart(8, '0'))

test('a drawing prints sharp, transparent pixels stay white', () => {
  const drawing = image(10, 2, (x) => (x < 3 ? 40 : 250))
  // Black with alpha 0 counts as white paper, so the first row loses its leftmost dot and the
  // second keeps it.
  drawing.data.set([0, 0, 0, 0], 0)
  expect(dots(toRaster(drawing, 256, 160))).toEqual(['01100000', '00000000', '11100000', '00000000'])
})

test('a photo keeps its greys as patterns', () => {
  // The levels 0 to 252 fill the 16 bins evenly. The four fullest hold just a quarter of the dots,
  // far from the 90 % of a drawing, so error diffusion sets them.
  const photo = toRaster(
    image(64, 64, (x) => x * 4),
    256,
    160,
  )
  // A row is 8 bytes, so index % 8 is the byte's column, and two columns are 16 dots, a quarter of
  // the width.
  const blackIn = (from: number, to: number) =>
    dots({ data: photo.data.filter((_, index) => index % 8 >= from && index % 8 < to) })
      .join('')
      .replaceAll('0', '').length
  const quarter = (64 * 64) / 4
  // From left to right the photo goes from black to white: 7/8, 5/8, 3/8 and 1/8 of the dots are black.
  for (const [index, share] of [7, 5, 3, 1].entries()) {
    // One decimal lets the share be off by less than 0.05.
    expect(blackIn(index * 2, index * 2 + 2) / quarter).toBeCloseTo(share / 8, 1)
  }
})

test('a logo of one tone has nothing to tell apart', () => {
  // At level 90 no light dots are left, so the loop ends before it has measured a variance.
  expect(otsuThreshold([90, 90, 90])).toBe(-1)
  // The levels from 10 to 199 part these dots equally well, and the lowest is kept.
  expect(otsuThreshold([10, 10, 200])).toBe(10)
  expect(
    dots(
      toRaster(
        image(8, 1, () => 90),
        256,
        160,
      ),
    ),
  ).toEqual(['00000000'])
})

test('an image with a tenth of its dots in other tones is still a drawing', () => {
  // The strays land in ten different bins. With 10 of them the four fullest hold 90 + 1 + 1 + 1 =
  // 93 of 100; with 60 they hold 40 + 3 × 6 = 58, too few for a drawing.
  const levels = (strays: number) =>
    Array.from({ length: 100 }, (_, index) => (index < strays ? 20 * (index % 10) + 16 : 0))
  expect([levels(10), levels(60)].map(isFlatArtwork)).toEqual([true, false])
})

test('the last logo is decoded once for a paper and a size', () => {
  const url = toPngDataUrl(png)
  const first = logoRasterFor(url, 58)
  expect(logoRasterFor(url, 58)).toBe(first)
  // The size is part of the cache key. A logo that failed to decode would give null both times and
  // fail here.
  expect(logoRasterFor(url, 58, true)).not.toBe(first)
})
