/*
 * Builds an HTML document of A4 pages, each a grid of label cells with a barcode drawn as SVG.
 * Jobs are expanded to one cell per label, cut into pages and joined; the style sheet derives the
 * cell's measures from the preset's columns and rows. Texts are escaped as they enter the markup.
 */
import { escapeHtml } from '../../platform/pdf/escape-html'
import { barsOf } from '../images/barcode'
import { expandJobs, type LabelJob, type LabelOptions, type LabelText, labelText } from './label-jobs'
import type { SheetPreset } from './label-presets'

const A4_MM = { width: 210, height: 297 } as const

/** Pages of labels that fill a sheet of stickers row by row. */
export function buildSheetHtml(
  jobs: readonly LabelJob[],
  options: LabelOptions,
  preset: SheetPreset,
): string {
  const cells = expandJobs(jobs).map((item) => cellHtml(labelText(item, options)))
  const perPage = preset.cols * preset.rows
  // The last page may be partly filled: with 3 columns and 8 rows, 25 labels make a page of 24 and
  // one of 1. Without labels there are no pages.
  const pages = Array.from(
    { length: Math.ceil(cells.length / perPage) },
    (_, page) => `<div class="page">${cells.slice(page * perPage, (page + 1) * perPage).join('')}</div>`,
  )
  return `<!DOCTYPE html>
<html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>${sheetCss(preset)}</style></head>
<body>${pages.join('\n')}</body></html>`
}

function barcodeSvg(code: string): string {
  const { width, bars } = barsOf(code, QUIET_ZONE)
  const rects = bars.map((bar) => `<rect x="${bar.x}" y="0" width="${bar.width}" height="1"/>`)
  // The drawing is one unit high and as wide as barsOf says; as the aspect ratio is not kept, the
  // style sheet can stretch the bars to the size of the cell.
  return `<svg viewBox="0 0 ${width} 1" preserveAspectRatio="none" shape-rendering="crispEdges">${rects.join('')}</svg>`
}

const QUIET_ZONE = 10

function cellHtml(text: LabelText): string {
  // An absent or empty text yields no paragraph, so it takes no room in the cell.
  const line = (kind: string, content: string | null) =>
    content ? `<p class="${kind}">${escapeHtml(content)}</p>` : ''
  const name = line('name', text.name)
  const lines = [
    line('shop', text.shop),
    // The name gives way first: the variant holds the size, the weight or the expiry date.
    text.variant ? `<div class="title">${name}${line('variant', `· ${text.variant}`)}</div>` : name,
    barcodeSvg(text.code),
    line('code', text.code),
    line('price', text.price),
  ]
  return `<div class="cell">${lines.join('')}</div>`
}

// Five lines are more than the smallest cell holds: the bars give way, so that nothing is cut off.
function sheetCss({ cols, rows }: SheetPreset): string {
  const width = A4_MM.width / cols
  const height = A4_MM.height / rows
  const mm = (length: number) => `${length.toFixed(2)}mm`
  // On the 5 by 13 sheet a cell is 42 mm wide and about 22.8 mm high. Its text is 3.4 mm, the
  // smallest of 5.4, 4.7 and 3.4, while the title shrinks to 42 / 17, about 2.5 mm. Of the rows in
  // a cell only the svg can shrink, as the others have flex: none.
  return `
@page { size: ${A4_MM.width}mm ${A4_MM.height}mm; margin: 0 }
* { margin: 0; padding: 0; box-sizing: border-box }
body { font-family: Arial, Helvetica, sans-serif; color: #000 }
.page {
  width: ${A4_MM.width}mm; height: ${A4_MM.height}mm; overflow: hidden; break-after: page;
  display: grid; grid-template: repeat(${rows}, ${height}mm) / repeat(${cols}, ${width}mm)
}
.cell {
  display: flex; flex-direction: column; align-items: center; justify-content: center; text-align: center;
  overflow: hidden; line-height: 1.15; font-size: ${mm(Math.min(height / 4.2, width / 9, 3.4))};
  padding: ${mm(height * 0.06)} ${mm(width * 0.05)}
}
p { flex: none; max-width: 100%; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
svg { width: ${mm(width * 0.92)}; height: ${mm(height * 0.38)}; min-height: 0; margin: 0.4mm 0 }
.shop { font-size: 0.8em }
.name, .variant { font-weight: 700 }
.title { flex: none; display: flex; gap: 0.3em; max-width: 100%; font-size: min(1em, ${mm(width / 17)}) }
.title .name { flex: 0 1 auto }
.variant { max-width: ${mm(width * 0.65)} }
.code { font-size: 0.85em; letter-spacing: 0.05em }
.price { font-size: 1.1em; font-weight: 700 }
`
}
