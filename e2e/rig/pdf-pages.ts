import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { inflateSync } from 'node:zlib'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'

/** In points, from the top left corner of the page. */
interface Area {
  x: number
  y: number
  width: number
  height: number
}

export interface PdfPage {
  /** Each at the start of its baseline. */
  texts: { text: string; x: number; y: number }[]
  /** The black rectangles. */
  bars: Area[]
}

export const PDF_PAGE = { width: 595, height: 842 }

/** Reads back a PDF that the app wrote; it knows no others. */
export function readPdf(file: Buffer): PdfPage[] {
  const source = file.toString('latin1')
  return Array.from(source.matchAll(/\/Contents (\d+) 0 R/g), ([, id]) => {
    const start = source.indexOf('stream\n', source.indexOf(`\n${id} 0 obj`)) + 'stream\n'.length
    return pageOf(inflateSync(file.subarray(start, source.indexOf('\nendstream', start))).toString('latin1'))
  })
}

/** What a scanner reads in that part of the page, printed at 300 dots per inch. */
export function scanPdf({ bars }: PdfPage, area: Area): Promise<string[]> {
  const dots = (points: number) => Math.max(Math.round((points * 300) / 72), 0)
  const [width, height] = [dots(area.width), dots(area.height)]
  const data = new Uint8ClampedArray(width * height * 4).fill(255)
  const pixels = new Uint32Array(data.buffer)
  for (const bar of bars) {
    const [left, top] = [bar.x - area.x, bar.y - area.y]
    const right = Math.min(dots(left + bar.width), width)
    for (let y = dots(top); y < Math.min(dots(top + bar.height), height); y++) {
      pixels.fill(0xff000000, y * width + dots(left), y * width + right)
    }
  }
  return scan({ data, width, height, colorSpace: 'srgb' })
}

/** The codes in a picture or a picture file. */
export async function scan(picture: ImageData | Uint8Array): Promise<string[]> {
  prepareZXingModule(DECODER)
  return (await readBarcodes(picture)).map(({ text }) => text)
}

// Left to itself, the decoder would fetch its binary from the network.
const binary = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm'))
const DECODER = { overrides: { wasmBinary: new Uint8Array(binary).buffer } }

function pageOf(content: string): PdfPage {
  const page: PdfPage = { texts: [], bars: [] }
  let isBlack = true
  let [x, y] = [0, 0]
  for (const line of content.split('\n')) {
    const [a = 0, b = 0, c = 0, d = 0] = line.split(' ').map(Number)
    if (/ (g|rg)$/.test(line)) isBlack = a === 0
    if (line.endsWith(' Td')) [x, y] = [a, PDF_PAGE.height - b]
    if (line.endsWith(' re') && isBlack)
      page.bars.push({ x: a, y: PDF_PAGE.height - b, width: c, height: -d })
    const text = /^\((.*)\) Tj$/s.exec(line)?.[1]
    if (text) page.texts.push({ text: text.replace(/\\(.)/g, '$1').replaceAll('\x85', '…'), x, y })
  }
  return page
}
