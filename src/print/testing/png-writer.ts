/*
 * Writes PNG files byte by byte. `rasterToPng` widens a one-bit raster to grey rows, `encodePng`
 * compresses rows and puts the chunks in order, and `pngChunk` frames each with its length and
 * checksum.
 */
import { zlibSync } from 'fflate'
import type { Raster } from '../images/raster'

export interface PngParts {
  width: number
  height: number
  /** 0 grey, 2 RGB, 3 palette, 4 grey and alpha, 6 RGBA. */
  colorType: number
  /** Each row behind its filter byte. */
  rows: Uint8Array
  depth?: number
  interlace?: number
  palette?: number[]
  transparency?: number[]
}

export function encodePng({
  width,
  height,
  colorType,
  rows,
  depth = 8,
  interlace = 0,
  palette,
  transparency,
}: PngParts): Uint8Array<ArrayBuffer> {
  // PNG wants the header first, the palette before the transparency, and both before the pixels.
  return Uint8Array.from([
    ...[0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a],
    ...pngChunk('IHDR', [...bigEndian(width), ...bigEndian(height), depth, colorType, 0, 0, interlace]),
    ...(palette ? pngChunk('PLTE', palette) : []),
    ...(transparency ? pngChunk('tRNS', transparency) : []),
    ...pngChunk('IDAT', zlibSync(rows)),
    ...pngChunk('IEND', []),
  ])
}

/** A printout as a file for people to look at, and an image as the shop settings keep it. */
export function rasterToPng({ width, height, data }: Raster): Uint8Array<ArrayBuffer> {
  // The extra byte in each row is its filter type; left at 0, it means unfiltered.
  const rows = new Uint8Array((width + 1) * height)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      // The leftmost pixel is the highest bit: x = 10 reads byte 1 of the row and shifts it by 2.
      // A set bit is black. Rows are whole bytes, so the width must be a multiple of 8.
      const isBlack = ((data[y * (width / 8) + (x >> 3)] ?? 0) << (x & 7)) & 0x80
      rows[y * (width + 1) + 1 + x] = isBlack ? 0 : 255
    }
  }
  return encodePng({ width, height, colorType: 0, rows })
}

export function toPngDataUrl(png: Uint8Array): string {
  return `data:image/png;base64,${btoa(Array.from(png, (byte) => String.fromCharCode(byte)).join(''))}`
}

function pngChunk(type: string, data: ArrayLike<number>): number[] {
  const body = [...Array.from(type, (letter) => letter.charCodeAt(0)), ...Array.from(data)]
  // The length counts the data alone, while the checksum also covers the type.
  return [...bigEndian(data.length), ...body, ...bigEndian(checksum(body))]
}

/** CRC-32, which picture viewers check. */
function checksum(bytes: readonly number[]): number {
  let rest = 0xffffffff
  for (const byte of bytes) {
    rest ^= byte
    for (let bit = 0; bit < 8; bit++) rest = (rest >>> 1) ^ (rest & 1 ? 0xedb88320 : 0)
  }
  // The shift by 0 turns the signed result into an unsigned number.
  return ~rest >>> 0
}

const bigEndian = (value: number) => [24, 16, 8, 0].map((shift) => (value >>> shift) & 255)
