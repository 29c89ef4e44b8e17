import { clamp } from '../../core/format/numbers'
import type { RgbaImage } from './png-reader'
import type { Raster } from './raster'

/** Fits the image into the box, never enlarging it, and leaves only black and white dots. */
export function toRaster(image: RgbaImage, maxWidth: number, maxHeight: number): Raster {
  const factor = Math.min(1, maxWidth / image.width, maxHeight / image.height)
  const columns = Math.max(1, Math.round(image.width * factor))
  const rows = Math.max(1, Math.round(image.height * factor))
  const levels = grayLevels(image, columns, rows)
  const isBlack = isFlatArtwork(levels) ? byThreshold(levels) : byErrorDiffusion(levels, columns, rows)

  const width = Math.ceil(columns / 8) * 8
  const data = new Uint8Array((width / 8) * rows)
  for (let y = 0; y < rows; y++) {
    for (let x = 0; x < columns; x++) {
      if (!isBlack(y * columns + x)) continue
      const index = y * (width / 8) + (x >> 3)
      data[index] = (data[index] ?? 0) | (0x80 >> (x & 7))
    }
  }
  return { width, height: rows, data }
}

/** A drawing has few tones and prints sharp from one threshold; a photo needs its greys as patterns. */
export function isFlatArtwork(levels: ArrayLike<number>): boolean {
  const bins = new Array<number>(16).fill(0)
  for (const level of Array.from(levels)) {
    const bin = clamp(Math.floor(level / 16), 0, 15)
    bins[bin] = (bins[bin] ?? 0) + 1
  }
  const fullest = bins.sort((a, b) => b - a).slice(0, 4)
  return fullest.reduce((sum, count) => sum + count, 0) >= levels.length * 0.9
}

/** Otsu's method: the level that parts dark from light best, the lowest of equals; -1 when all are alike. */
export function otsuThreshold(levels: ArrayLike<number>): number {
  const histogram = new Array<number>(256).fill(0)
  for (const level of Array.from(levels)) {
    const bin = clamp(Math.round(level), 0, 255)
    histogram[bin] = (histogram[bin] ?? 0) + 1
  }
  const sum = histogram.reduce((total, count, level) => total + level * count, 0)

  let threshold = 127
  let best = -1
  let darkCount = 0
  let darkSum = 0
  for (let level = 0; level < 255; level++) {
    const count = histogram[level] ?? 0
    darkCount += count
    if (darkCount === 0) continue
    const lightCount = levels.length - darkCount
    if (lightCount === 0) break
    darkSum += level * count
    const variance = darkCount * lightCount * (darkSum / darkCount - (sum - darkSum) / lightCount) ** 2
    if (variance > best) {
      best = variance
      threshold = level
    }
  }
  return best > 0 ? threshold : -1
}

type IsBlack = (dot: number) => boolean

function byThreshold(levels: Float32Array): IsBlack {
  const threshold = otsuThreshold(levels)
  return (dot) => (levels[dot] ?? 255) <= threshold
}

/** Floyd and Steinberg: what a dot is too dark or too light is made up for by its neighbours. */
function byErrorDiffusion(levels: Float32Array, columns: number, rows: number): IsBlack {
  const black = new Uint8Array(levels.length)
  const spread = (dot: number, error: number) => {
    levels[dot] = (levels[dot] ?? 0) + error
  }
  for (let y = 0; y < rows; y++) {
    for (let x = 0; x < columns; x++) {
      const dot = y * columns + x
      const level = levels[dot] ?? 255
      black[dot] = level < 128 ? 1 : 0
      const error = level - (level < 128 ? 0 : 255)
      const hasRight = x + 1 < columns
      if (hasRight) spread(dot + 1, (error * 7) / 16)
      if (y + 1 === rows) continue
      if (x > 0) spread(dot + columns - 1, (error * 3) / 16)
      spread(dot + columns, (error * 5) / 16)
      if (hasRight) spread(dot + columns + 1, error / 16)
    }
  }
  return (dot) => black[dot] === 1
}

/** How light each dot is on white paper, from 0 to 255: the mean of the pixels that it stands for. */
function grayLevels({ width, height, data }: RgbaImage, columns: number, rows: number): Float32Array {
  const luminance = new Float64Array(width * height)
  for (let pixel = 0; pixel < luminance.length; pixel++) {
    const at = pixel * 4
    const ink = 0.299 * (data[at] ?? 0) + 0.587 * (data[at + 1] ?? 0) + 0.114 * (data[at + 2] ?? 0)
    const alpha = (data[at + 3] ?? 0) / 255
    luminance[pixel] = ink * alpha + 255 * (1 - alpha)
  }

  const levels = new Float32Array(columns * rows)
  for (let y = 0; y < rows; y++) {
    const [top, bottom] = sourceSpan(y, height, rows)
    for (let x = 0; x < columns; x++) {
      const [left, right] = sourceSpan(x, width, columns)
      let sum = 0
      for (let row = top; row < bottom; row++) {
        for (let column = left; column < right; column++) sum += luminance[row * width + column] ?? 0
      }
      levels[y * columns + x] = sum / ((bottom - top) * (right - left))
    }
  }
  return levels
}

/** The pixels, from the first up to but without the last, that a dot stands for. */
function sourceSpan(dot: number, pixels: number, dots: number): [number, number] {
  const first = Math.floor((dot * pixels) / dots)
  return [first, Math.max(first + 1, Math.floor(((dot + 1) * pixels) / dots))]
}
