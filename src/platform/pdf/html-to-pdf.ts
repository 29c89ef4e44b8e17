import { jsPDF } from 'jspdf'
import { wait } from '../wait'
import { type Area, type Mark, marksOf, type TextMark } from './page-marks'
import { PAGE, withPagedFrame } from './paged-frame'

/**
 * An HTML page as an A4 PDF of vectors and real text. The browser lays it out, so any layout works, with
 * the margin of its `@page` rule and its page breaks. Drawn are text in a sans-serif face, plain backgrounds,
 * borders and the `<rect>`s of an SVG. Its CSS stands in `<style>`: the content policy blocks `style=""`.
 */
export function htmlToPdf(html: string): Promise<Blob> {
  return withPagedFrame(html, async (page) => {
    const pdf = new jsPDF({
      unit: 'pt',
      format: [595, 842],
      compress: true,
      floatPrecision: 3,
      putOnlyUsedFonts: true,
    })
    pdf.setProperties({ title: page.title })
    let turnAt = performance.now()
    for (const mark of marksOf(page.body, newCanvas())) {
      paint(pdf, mark)
      // A thousand labels take seconds, and the app has to stay alive meanwhile.
      if (performance.now() - turnAt < LONGEST_TURN) continue
      await wait()
      turnAt = performance.now()
    }
    return pdf.output('blob')
  })
}

const LONGEST_TURN = 40
const POINTS_PER_PIXEL = 0.75
const PICTURE_SHARPNESS = 4
/** What the fonts that every PDF reader has can write: Windows-1252. */
const PLAIN_TEXT = /^[ -~\u00a0-\u00ff€‚ƒ„…†‡ˆ‰Š‹ŒŽ‘’“”•–—˜™š›œžŸ]*$/

function paint(pdf: jsPDF, mark: Mark): void {
  const sheet = Math.max(Math.floor((mark.area.x + mark.area.width / 2) / PAGE.width), 0)
  while (pdf.getNumberOfPages() <= sheet) pdf.addPage()
  pdf.setPage(sheet + 1)
  const onSheet = ({ x, y, width, height }: Area): Area => ({
    x: (x - sheet * PAGE.width) * POINTS_PER_PIXEL,
    y: y * POINTS_PER_PIXEL,
    width: width * POINTS_PER_PIXEL,
    height: height * POINTS_PER_PIXEL,
  })
  const [red = 0, green = 0, blue = 0] = mark.color.match(/[\d.]+/g)?.map(Number) ?? []

  if (mark.kind === 'fill') {
    pdf.setFillColor(red, green, blue)
    for (const { x, y, width, height } of mark.parts.map(onSheet)) pdf.rect(x, y, width, height, null)
    pdf.fill()
  } else if (mark.kind === 'dashes') {
    pdf.setDrawColor(red, green, blue)
    drawDashes(pdf, onSheet(mark.area))
  } else if (PLAIN_TEXT.test(mark.text)) {
    pdf.setTextColor(red, green, blue)
    writeText(pdf, mark, onSheet(mark.area))
  } else {
    const { x, y, width, height } = onSheet(mark.area)
    pdf.addImage(pictureOf(mark), 'PNG', x, y, width, height)
  }
}

function drawDashes(pdf: jsPDF, { x, y, width, height }: Area): void {
  const thickness = Math.min(width, height)
  const inset = thickness / 2
  pdf.setLineWidth(thickness).setLineDashPattern([3 * thickness, 3 * thickness], 0)
  pdf.line(x + inset, y + inset, x + width - inset, y + height - inset)
}

function writeText(
  pdf: jsPDF,
  { text, fontSize, isBold, letterSpacing, ascent }: TextMark,
  area: Area,
): void {
  const size = fontSize * POINTS_PER_PIXEL
  const charSpace = letterSpacing * POINTS_PER_PIXEL
  pdf.setFont('helvetica', isBold ? 'bold' : 'normal').setFontSize(size)
  // The device laid the text out in a face of its own: ours is stretched to the same width.
  const ownWidth = pdf.getStringUnitWidth(text, { doKerning: false }) * size + text.length * charSpace
  pdf.text(text, area.x, area.y + ascent * POINTS_PER_PIXEL, {
    charSpace,
    horizontalScale: area.width / ownWidth,
  })
}

function pictureOf({ text, font, color, letterSpacing, ascent, area }: TextMark): string {
  const pen = newCanvas()
  pen.canvas.width = Math.max(Math.ceil(area.width * PICTURE_SHARPNESS), 1)
  pen.canvas.height = Math.max(Math.ceil(area.height * PICTURE_SHARPNESS), 1)
  pen.scale(PICTURE_SHARPNESS, PICTURE_SHARPNESS)
  Object.assign(pen, { font, fillStyle: color, letterSpacing: `${letterSpacing}px` })
  pen.fillText(text, 0, ascent, area.width)
  return pen.canvas.toDataURL('image/png')
}

function newCanvas(): CanvasRenderingContext2D {
  const pen = document.createElement('canvas').getContext('2d')
  if (!pen) throw new Error('There is no canvas to draw on')
  return pen
}
