/*
 * Draws receipt lines on screen in the proportions of the paper. measurePaper turns the column
 * count and paper width into sizes, and draw makes a picture, a QR code or a block of text from
 * each line. A line's raster only gives the logo its size, while the image itself comes from
 * logoUri. Text stands on a grid of fixed columns, and besideAmount protects an amount at the end
 * of a line that has characters outside plain ASCII.
 */
import { memo } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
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

interface ReceiptPaperProps extends Paper {
  label: string
  scale?: number
}

/** Print lines as a strip of thermal paper, with the printer's line breaks and proportions. */
export const ReceiptPaper = memo(
  ({ lines, columns, paperMm, logoUri, label, scale = 1 }: ReceiptPaperProps) => {
    const { padding, columnWidth, fontSizeOf, logoSizeOf } = measurePaper({ columns, paperMm }, scale)

    function draw(line: ReceiptLine, key: number) {
      const align = line.align === 'center' && CENTERED
      // With a missing or empty logoUri the line draws nothing, rather than falling through to the
      // text branch.
      if (line.raster) {
        const size = logoSizeOf(line.raster)
        return (
          logoUri && <img key={key} src={logoUri} alt="" className={classNameOf(LOGO, align)} style={size} />
        )
      }
      if (line.qr) return <QrCode key={key} text={line.qr} className={classNameOf(QR, align)} />
      return (
        <div
          key={key}
          className={classNameOf(TEXT, line.bold && BOLD, align)}
          style={{ fontSize: fontSizeOf(line) }}
        >
          {besideAmount(line.text)}
        </div>
      )
    }

    return (
      <Box
        role="figure"
        aria-label={label}
        style={SHEET}
        frame={{ padding, width: columnWidth + 2 * padding }}
      >
        {lines.map(draw)}
      </Box>
    )
  },
)

/** The screen draws some letters wider than their column: what stands before the amount gives way to it. */
function besideAmount(text: string) {
  const [, start, amount] = WITH_WIDE_LETTERS.exec(text) ?? []
  // No match means plain ASCII or no amount at the end. An empty line gets a space, because a
  // block without text would collapse and lose its height.
  if (!start) return text || ' '
  return (
    <div className={classNameOf(LINE)}>
      <span className={classNameOf(GIVES_WAY)}>{start}</span>
      {amount}
    </div>
  )
}

function QrCode({ text, className }: { text: string; className: string }) {
  const { modules, moduleSize, path } = qrDrawingOf(text)
  if (modules === 0) return null
  // The viewBox counts in modules, so the path needs no scaling: 25 modules of size 3 give a side
  // of 75.
  const side = modules * moduleSize
  return (
    <svg
      role="img"
      aria-label={text}
      width={side}
      height={side}
      viewBox={`0 0 ${modules} ${modules}`}
      className={className}
    >
      <path d={path} fill={PAPER_INK} shapeRendering="crispEdges" />
    </svg>
  )
}

const SHEET: Style = {
  flexShrink: 0,
  alignItems: 'flex-start',
  backgroundColor: PAPER_WHITE,
  color: PAPER_INK,
  forcedColorAdjust: 'none',
  textAlign: 'left',
}
const TEXT: Style = {
  maxWidth: '100%',
  fontFamily: PAPER_FONT,
  fontWeight: '400',
  lineHeight: `${GLYPH.height}em`,
  // Keeps the columns whichever face of fixed width the system has.
  letterSpacing: `calc(${GLYPH.width}em - 1ch)`,
  textRendering: 'geometricPrecision',
  whiteSpace: 'pre',
  overflowX: 'clip',
  textOverflow: 'ellipsis',
}
const LINE: Style = { display: 'flex' }
/**
 * Without the zero minimum a flex item refuses to shrink below its text, and the amount would be
 * pushed out instead.
 */
const GIVES_WAY: Style = { minWidth: 0, overflowX: 'clip' }
const BOLD: Style = { fontWeight: '700' }
const CENTERED: Style = { alignSelf: 'center' }
const LOGO: Style = { objectFit: 'contain', filter: 'grayscale(1)', marginBlock: LOGO_MARGIN }
const QR: Style = { margin: `${QR_MARGIN}px 4px` }

/**
 * The lookahead asks for a character outside printable ASCII. The lazy first group then stops as
 * early as it can, so "Café Rp 12.000" splits into "Café " and "Rp 12.000".
 */
const WITH_WIDE_LETTERS = /^(?=.*[^ -~])(.*?)((?:Rp )?[\d.]+)$/
