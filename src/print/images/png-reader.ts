/*
 * Turns the bytes of a PNG file into plain RGBA pixels. decodePng checks the signature, has
 * readChunks collect header, palette and pixel data, inflates the joined data, lets unfilter undo
 * the row prediction and widens each pixel to four bytes. The order matters: the header gives the
 * row length that unfilter needs, and palette indexes mean something only once the samples are
 * restored. Nothing is kept between calls, and a file that cannot be read ends in an exception,
 * which decodePngDataUri turns into null.
 */
import { unzlibSync } from 'fflate'

export interface RgbaImage {
  width: number
  height: number
  /** Red, green, blue and alpha of each pixel, row by row from the top. */
  data: Uint8Array
}

/** Reads the PNGs that a shop logo is kept as: eight bits a channel, not interlaced. Others fail with the reason. */
export function decodePng(file: Uint8Array): RgbaImage {
  // A file shorter than the signature gives undefined here and is refused as well.
  if (SIGNATURE.some((byte, index) => file[index] !== byte)) throw new Error('not a PNG')
  const { width, height, colorType, palette, transparency, pixels } = readChunks(file)
  if (!width || !height || pixels.length === 0) throw new Error('empty PNG')

  // readHeader has already refused colour types that the table lacks, so the fallback only
  // satisfies the type checker.
  const bytesPerPixel = BYTES_PER_PIXEL[colorType] ?? 1
  const rows = unzlibSync(joined(pixels))
  // Each row has one filter byte before its samples: two RGB pixels take 1 + 2 × 3 = 7 bytes. The
  // check stands before the pixel arrays are allocated, so a huge size in the header with little
  // data behind it fails without claiming that memory.
  if (rows.length < height * (1 + width * bytesPerPixel)) throw new Error('incomplete PNG')
  const samples = unfilter(rows, width * bytesPerPixel, height, bytesPerPixel)

  const isColor = colorType === RGB || colorType === RGB_ALPHA
  const hasAlpha = colorType !== GRAY && colorType !== RGB

  const data = new Uint8Array(width * height * 4)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const at = pixel * bytesPerPixel
    const index = samples[at] ?? 0
    for (let channel = 0; channel < 3; channel++) {
      // A palette entry is three bytes, so index 1 starts at byte 3. Grey repeats its one sample
      // in all three channels.
      const level =
        colorType === PALETTE ? palette[index * 3 + channel] : samples[isColor ? at + channel : at]
      data[pixel * 4 + channel] = level ?? 0
    }
    // Alpha is the last byte of a pixel. A palette image may list fewer alphas than colours; the
    // rest are opaque.
    const stored = colorType === PALETTE ? transparency[index] : samples[at + bytesPerPixel - 1]
    data[pixel * 4 + 3] = hasAlpha ? (stored ?? 255) : 255
  }
  return { width, height, data }
}

const SIGNATURE = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]

const GRAY = 0
const RGB = 2
const PALETTE = 3
const GREY_ALPHA = 4
const RGB_ALPHA = 6

const BYTES_PER_PIXEL: Readonly<Record<number, number>> = {
  [GRAY]: 1,
  [RGB]: 3,
  [PALETTE]: 1,
  [GREY_ALPHA]: 2,
  [RGB_ALPHA]: 4,
}

function readChunks(file: Uint8Array) {
  // The file may be a view into a larger buffer, so its offset has to be passed on. DataView reads
  // big-endian by default, as PNG stores its numbers.
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength)
  const found = {
    width: 0,
    height: 0,
    colorType: GRAY,
    palette: new Uint8Array(),
    transparency: new Uint8Array(),
    pixels: [] as Uint8Array[],
  }
  // Eight bytes are the length and the type of a chunk. With fewer left the walk ends, even if no
  // IEND came.
  for (let at = SIGNATURE.length; at + 8 <= file.length; ) {
    const length = view.getUint32(at)
    const type = String.fromCharCode(...file.subarray(at + 4, at + 8))
    // In a file that is cut off, slice returns what is left, so a chunk can be shorter than its
    // stated length.
    const data = file.slice(at + 8, at + 8 + length)
    if (type === 'IHDR') Object.assign(found, readHeader(data))
    else if (type === 'PLTE') found.palette = data
    else if (type === 'tRNS') found.transparency = data
    else if (type === 'IDAT') found.pixels.push(data)
    else if (type === 'IEND') break
    // Behind the data stands a checksum of four bytes.
    at += 8 + length + 4
  }
  return found
}

function readHeader(data: Uint8Array) {
  if (data.length < 13) throw new Error('empty PNG')
  const view = new DataView(data.buffer, data.byteOffset, data.byteLength)
  const depth = view.getUint8(8)
  const colorType = view.getUint8(9)
  if (depth !== 8) throw new Error(`unsupported bit depth ${depth}`)
  if (view.getUint8(12) !== 0) throw new Error('interlaced PNG')
  if (!(colorType in BYTES_PER_PIXEL)) throw new Error(`unsupported color type ${colorType}`)
  return { width: view.getUint32(0), height: view.getUint32(4), colorType }
}

/**
 * The IDAT chunks are pieces of one zlib stream, cut at any byte, so they can be inflated only as
 * a whole.
 */
function joined(parts: readonly Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.length, 0))
  let at = 0
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}

/** Each row says in its first byte from which neighbours its samples were predicted; this adds them back. */
function unfilter(rows: Uint8Array, rowBytes: number, height: number, bytesPerPixel: number): Uint8Array {
  const samples = new Uint8Array(rowBytes * height)
  for (let row = 0; row < height; row++) {
    const filter = rows[row * (rowBytes + 1)]
    const source = row * (rowBytes + 1) + 1
    const target = row * rowBytes
    for (let column = 0; column < rowBytes; column++) {
      // The left neighbour is the same channel one pixel back, not the byte before. Neighbours
      // come from the restored samples, so rows and columns must be filled in ascending order.
      const hasLeft = column >= bytesPerPixel
      const left = hasLeft ? (samples[target + column - bytesPerPixel] ?? 0) : 0
      const above = row > 0 ? (samples[target + column - rowBytes] ?? 0) : 0
      const aboveLeft = row > 0 && hasLeft ? (samples[target + column - rowBytes - bytesPerPixel] ?? 0) : 0
      // Storing into a Uint8Array wraps modulo 256, which the filters rely on: 201 + 58 becomes 3.
      samples[target + column] = (rows[source + column] ?? 0) + predict(filter, left, above, aboveLeft)
    }
  }
  return samples
}

function predict(filter: number | undefined, left: number, above: number, aboveLeft: number): number {
  switch (filter) {
    case 1:
      return left
    case 2:
      return above
    case 3:
      return (left + above) >> 1
    case 4:
      return paeth(left, above, aboveLeft)
    default:
      return 0
  }
}

/** The neighbour that lies nearest to left + above - aboveLeft. */
function paeth(left: number, above: number, aboveLeft: number): number {
  const estimate = left + above - aboveLeft
  const toLeft = Math.abs(estimate - left)
  const toAbove = Math.abs(estimate - above)
  const toAboveLeft = Math.abs(estimate - aboveLeft)
  // Ties go to left, then above, then aboveLeft, and the encoder must have chosen alike. With 8,
  // 200 and 9 the estimate is 199, so above wins.
  if (toLeft <= toAbove && toLeft <= toAboveLeft) return left
  return toAbove <= toAboveLeft ? above : aboveLeft
}
