import { Spacing } from '../../theme/scales'
import { qrMatrix, rowRuns } from '../images/qr-matrix'
import type { Raster } from '../images/raster'
import type { ReceiptLine } from '../receipt/receipt-lines'

/** Print lines with all that it takes to draw them, on the screen or into a picture. */
export interface Paper {
  lines: readonly ReceiptLine[]
  /** The characters per line that the lines were built for. */
  columns: number
  paperMm: number
  /** Shown for the picture lines, which are left out without it. */
  logoUri?: string | undefined
}

export const PAPER_WHITE = '#ffffff'
export const PAPER_INK = '#111111'
export const PAPER_FONT = '"Roboto Mono", "DejaVu Sans Mono", "Courier New", monospace'
/** Width and height of a character, in font sizes. */
export const GLYPH = { width: 0.6, height: 1.45 }
export const LOGO_MARGIN = Spacing.xxs
/** The white box around a QR code and the space beyond it. */
export const QR_MARGIN = 4 + Spacing.sm

/** In screen pixels. */
export function measurePaper({ columns, paperMm }: Pick<Paper, 'columns' | 'paperMm'>, scale = 1) {
  const width = (paperMm === 80 ? 320 : 250) * scale
  const dot = width / (paperMm === 80 ? 576 : 384)
  const fontSize = width / (columns * GLYPH.width)
  return {
    padding: Spacing.lg * scale,
    // A full line must not be cut over a rounding.
    columnWidth: width * 1.03,
    fontSizeOf: (line: ReceiptLine) => (line.size === 'double' ? 2 * fontSize : fontSize),
    logoSizeOf: (raster: Raster) => ({ width: raster.width * dot, height: raster.height * dot }),
  }
}

interface QrDrawing {
  /** Along one side; 0 for a text that fits no code. */
  modules: number
  moduleSize: number
  /** The dark runs as an SVG path, in modules. */
  path: string
}

const qrDrawings = new Map<string, QrDrawing>()

export function qrDrawingOf(text: string): QrDrawing {
  let drawing = qrDrawings.get(text)
  if (!drawing) {
    const matrix = matrixOrEmpty(text)
    const moduleSize = Math.max(2, Math.floor(110 / Math.max(matrix.length, 1)))
    drawing = { modules: matrix.length, moduleSize, path: matrix.map(pathOfRow).join('') }
    qrDrawings.set(text, drawing)
  }
  return drawing
}

function matrixOrEmpty(text: string): boolean[][] {
  try {
    return qrMatrix(text)
  } catch {
    return []
  }
}

function pathOfRow(row: readonly boolean[], y: number): string {
  let x = 0
  let path = ''
  for (const { dark, len } of rowRuns(row)) {
    if (dark) path += `M${x} ${y}h${len}v1h${-len}z`
    x += len
  }
  return path
}
