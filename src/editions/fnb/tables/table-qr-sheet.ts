/*
 * Builds an HTML document of table cards and passes it to shareReportPdf, whose boolean goes back
 * to the caller. Each code is reduced to horizontal runs of dark modules and drawn as SVG, which
 * stays sharp at any size and needs fewer shapes than one for each module. The runs from darkRuns
 * already include the offset of the quiet zone, so the view box must be the matrix plus that zone
 * on both sides.
 */
import type { ShopSettings } from '../../../core/shop/settings-store'
import { shareReportPdf } from '../../../core/support/file-sharing'
import { escapeHtml } from '../../../platform/pdf/escape-html'
import { qrMatrix, rowRuns } from '../../../print/images/qr-matrix'
import { tableQrPayload } from './dining-tables'
import { type CardTable, type QrMatrix, QUIET_ZONE } from './table-qr-cards'

/**
 * Must match the grid in the CSS, 3 rows by 2 columns. The page hides its overflow, so a seventh
 * card would be cut off.
 */
const TABLE_CARDS_PER_PAGE = 6

export function shareTableQrSheet(
  tables: readonly CardTable[],
  { shopName }: ShopSettings,
  title: string,
): Promise<boolean> {
  return shareReportPdf(buildTableQrSheetHtml(tables, shopName), title)
}

/** A4 pages of cards to cut out. */
export function buildTableQrSheetHtml(tables: readonly CardTable[], shopName: string): string {
  // Without a shop name this stays an empty string, and the card has no line for it.
  const shop = shopName && `<p class="shop">${escapeHtml(shopName)}</p>`
  // The names are free text, so they are escaped; a < or & in them would otherwise be read as
  // markup.
  const cards = tables.map(
    ({ id, name }) =>
      `<div class="card">${shop}${qrSvg(qrMatrix(tableQrPayload(id)))}<p class="name">${escapeHtml(name)}</p></div>`,
  )
  const pages: string[] = []
  // splice removes the cards it returns, which is what ends the loop: 14 tables give pages of 6, 6
  // and 2.
  while (cards.length > 0)
    pages.push(`<div class="page">${cards.splice(0, TABLE_CARDS_PER_PAGE).join('')}</div>`)
  return `<!DOCTYPE html>
<html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>${CSS}</style></head>
<body>${pages.join('\n')}</body></html>`
}

/** The dark runs of a code, in modules from the corner of its quiet zone. */
export function darkRuns(matrix: QrMatrix): { x: number; y: number; width: number }[] {
  return matrix.flatMap((row, index) => {
    // The right edge of the run at hand. Light runs move it too: 2 dark, 3 light and 1 dark give a
    // run at x 4 of width 2 and one at x 9 of width 1.
    let end = QUIET_ZONE
    return rowRuns(row).flatMap(({ dark, len }) => {
      end += len
      return dark ? [{ x: end - len, y: index + QUIET_ZONE, width: len }] : []
    })
  })
}

function qrSvg(matrix: QrMatrix): string {
  const side = matrix.length + 2 * QUIET_ZONE
  const paper = `<rect x="0" y="0" width="${side}" height="${side}" fill="#fff"/>`
  const runs = darkRuns(matrix).map(
    ({ x, y, width }) => `<rect x="${x}" y="${y}" width="${width}" height="1" fill="#000"/>`,
  )
  return `<svg class="code" viewBox="0 0 ${side} ${side}" shape-rendering="crispEdges">${paper}${runs.join('')}</svg>`
}

const CSS = `
@page { size: 210mm 297mm; margin: 0 }
* { margin: 0; padding: 0; box-sizing: border-box }
body { font-family: Arial, Helvetica, sans-serif; color: #000 }
.page {
  width: 210mm; height: 297mm; overflow: hidden; break-after: page;
  display: grid; grid-template: repeat(3, 99mm) / repeat(2, 105mm)
}
.card {
  display: flex; flex-direction: column; align-items: center; justify-content: center; gap: 3mm;
  padding: 6mm; border: 0.3mm dashed #999; text-align: center; line-height: 1.1
}
p { max-width: 100%; overflow-wrap: anywhere }
.shop { font-size: 4.2mm }
.code { flex: none; width: 62mm; height: 62mm }
.name { font-size: 8mm; font-weight: 700 }
`
