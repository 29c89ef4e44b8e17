/*
 * Draws the lines of a paper on an offscreen canvas and shares the result as a JPEG. Each line
 * first becomes a strip with a size and a draw function; the strips' heights give the canvas
 * height, and only then is each drawn below the one before. A strip draws from its own origin and
 * leaves its placing and the zoom to drawPaper.
 */
import { untilLock } from '../../core/access/until-lock'
import { shareBinaryFile } from '../../core/support/file-sharing'
import { isClosedByUser } from '../../platform/files/share-sheet'
import { lettersOf } from '../printer/printer-ascii'
import type { ReceiptLine } from '../receipt/receipt-lines'
import {
  GLYPH,
  LOGO_MARGIN,
  measurePaper,
  PAPER_FONT,
  PAPER_INK,
  PAPER_WHITE,
  type Paper,
  QR_MARGIN,
  qrDrawingOf,
} from './paper-measures'

/** Shares the whole paper as a JPEG, however much of it is in sight. Every failure gives false. */
export async function shareReceiptImage(paper: Paper, fileName: string, title: string): Promise<boolean> {
  try {
    return await shareBinaryFile(fileName, await untilLock(drawPaper(paper)), 'image/jpeg', title)
  } catch (error) {
    // Closing the share sheet is no failure: that error goes on to the caller, while others are
    // reported and give false.
    if (isClosedByUser(error)) throw error
    reportError(error)
    return false
  }
}

const SHARPNESS = 3
/** In pixels; phones refuse a higher canvas. */
const TALLEST = 16_000

type Pen = OffscreenCanvasRenderingContext2D

/** One line of the paper, drawn from its own top left corner. */
interface Strip {
  width: number
  height: number
  draw: (pen: Pen) => void
}

async function drawPaper(paper: Paper): Promise<Blob> {
  const { padding, columnWidth, fontSizeOf, logoSizeOf } = measurePaper(paper)
  // Loaded only if some line shows it; a logo that cannot be decoded fails the whole picture.
  const logo =
    paper.logoUri && paper.lines.some((line) => line.raster) ? await loadImage(paper.logoUri) : null
  const stripOf = (line: ReceiptLine): Strip => {
    if (line.raster) return logo ? logoStrip(logo, logoSizeOf(line.raster)) : NOTHING
    return line.qr ? qrStrip(line.qr) : textStrip(line, fontSizeOf(line), columnWidth)
  }
  const strips = paper.lines.map((line) => ({ ...stripOf(line), isCentered: line.align === 'center' }))
  const height = strips.reduce((sum, strip) => sum + strip.height, 2 * padding)
  // A paper 4,000 high is drawn at 3 times its size; one of 8,000 only at 2, which makes exactly
  // 16,000 pixels.
  const zoom = Math.min(SHARPNESS, TALLEST / height)

  const canvas = new OffscreenCanvas(Math.ceil((columnWidth + 2 * padding) * zoom), Math.ceil(height * zoom))
  const pen = canvas.getContext('2d')
  if (!pen) throw new Error('There is no canvas to draw on')
  pen.fillStyle = PAPER_WHITE
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.fillStyle = PAPER_INK
  let top = padding
  for (const strip of strips) {
    const left = padding + (strip.isCentered ? (columnWidth - strip.width) / 2 : 0)
    // Undone by the restore below, so that the transform, a font or the logo's grey filter does
    // not reach the next strip.
    pen.save()
    pen.setTransform(zoom, 0, 0, zoom, Math.round(left * zoom), Math.round(top * zoom))
    strip.draw(pen)
    pen.restore()
    top += strip.height
  }
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 })
}

const NOTHING: Strip = { width: 0, height: 0, draw: () => {} }

function textStrip({ text, bold }: ReceiptLine, fontSize: number, room: number): Strip {
  const step = fontSize * GLYPH.width
  const height = fontSize * GLYPH.height
  // Letters beyond the room are dropped. With 32 columns on a width of 250, a step is 7.8125 and
  // the room 257.5, so all 32 fit, or 16 at double size.
  const characters = lettersOf(text).slice(0, Math.floor(room / step))
  return {
    width: characters.length * step,
    height,
    draw(pen) {
      pen.font = `${bold ? 700 : 400} ${fontSize}px ${PAPER_FONT}`
      pen.textBaseline = 'middle'
      // Each in its own column, as a printer sets them.
      for (const [column, character] of characters.entries())
        pen.fillText(character, column * step, height / 2, step)
    },
  }
}

function logoStrip(logo: HTMLImageElement, box: { width: number; height: number }): Strip {
  // The smaller ratio keeps the logo whole: 600 by 200 in a box of 300 by 150 gives 0.5, so 300 by
  // 100 with 25 free above and below.
  const fit = Math.min(box.width / logo.width, box.height / logo.height)
  const [width, height] = [logo.width * fit, logo.height * fit]
  return {
    width: box.width,
    height: box.height + 2 * LOGO_MARGIN,
    draw(pen) {
      pen.filter = 'grayscale(1)'
      pen.drawImage(logo, (box.width - width) / 2, LOGO_MARGIN + (box.height - height) / 2, width, height)
    },
  }
}

function qrStrip(text: string): Strip {
  const { modules, moduleSize, path } = qrDrawingOf(text)
  if (modules === 0) return NOTHING
  return {
    width: modules * moduleSize,
    height: modules * moduleSize + 2 * QR_MARGIN,
    draw(pen) {
      // The path is in modules, so this scales it up, on top of the zoom already set.
      pen.transform(moduleSize, 0, 0, moduleSize, 0, QR_MARGIN)
      pen.fill(new Path2D(path))
    },
  }
}

async function loadImage(uri: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.src = uri
  await image.decode()
  return image
}
