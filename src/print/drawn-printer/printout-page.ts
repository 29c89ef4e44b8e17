import type { Raster } from '../images/raster'
import { printOnPaper } from './paper-printer'

const DOTS_PER_MM = 8
/** What an A4 sheet holds between its margins. */
const ROWS_PER_SHEET = 270 * DOTS_PER_MM

/** What a receipt printer would make of the bytes, in its true size, as a page for any other printer. */
export function printoutToHtml(bytes: Uint8Array, paperWidthMm: number): string {
  const { picture } = printOnPaper(bytes, paperWidthMm)
  const rows = Array.from({ length: picture.height }, (_, row) => strokesOf(picture, row))
  const sheets = []
  for (let top = 0; top < rows.length; ) {
    // A sheet ends between two lines, if there is such a place.
    const limit = Math.min(top + ROWS_PER_SHEET, rows.length)
    const gap = limit < rows.length ? rows.lastIndexOf('', limit) : limit
    const height = (gap > top ? gap : limit) - top
    const path = rows.slice(top, top + height).join('')
    const size = `width="${picture.width / DOTS_PER_MM}mm" height="${height / DOTS_PER_MM}mm"`
    if (path)
      sheets.push(`<svg ${size} viewBox="0 ${top} ${picture.width} ${height}"><path d="${path}"/></svg>`)
    top += height
  }
  return `<!doctype html><title>Tokova Pocko</title>
<style>@page { margin: 10mm } body { margin: 0 } svg { display: block }</style>${sheets.join('')}`
}

/** One rectangle for each run of black dots in the row. */
function strokesOf({ width, data }: Raster, row: number): string {
  const dots = Array.from(data.subarray((row * width) / 8, ((row + 1) * width) / 8), (byte) =>
    byte.toString(2).padStart(8, '0'),
  )
  return Array.from(
    dots.join('').matchAll(/1+/g),
    ({ 0: run, index }) => `M${index} ${row}h${run.length}v1h-${run.length}z`,
  ).join('')
}
