/*
 * Keeps the paper as a growing list of rows, eight dots to a byte with the leftmost in the highest
 * bit. Whatever is printed first appends blank rows and then blackens dots in them, so the paper
 * only grows downwards. Rasters, QR codes and barcodes share one way of drawing, while text is
 * scaled from the dot font.
 */
import type { Raster } from '../images/raster'
import { GLYPH_HEIGHT, GLYPH_WIDTH, hasDot } from './dot-font'

interface TextLook {
  isCentered: boolean
  isBold: boolean
  isDouble: boolean
  isSmall: boolean
}

/**
 * In dots; also the least that a line of text takes, so small text (17 + 6) still advances by 30.
 */
const LINE_HEIGHT = 30

/** The paper in the printer, dot by dot. */
export class PaperRoll {
  private readonly rows: Uint8Array[] = []

  constructor(private readonly width: number) {}

  /**
   * Must use the same cell widths as `printText`; double size is left to the caller, who halves
   * the result.
   */
  columns(isSmall: boolean): number {
    return Math.floor(this.width / (isSmall ? 9 : 12))
  }

  feed(lines: number): void {
    this.addRows(lines * LINE_HEIGHT)
  }

  printText(text: string, { isCentered, isBold, isDouble, isSmall }: TextLook): void {
    const scale = isDouble ? 2 : 1
    const cell = { width: (isSmall ? 9 : 12) * scale, height: (isSmall ? 17 : 24) * scale }
    // Glyphs leave the last column and row of their cell free, so that neighbours stay apart.
    const glyph = { width: cell.width - 2 * scale, height: cell.height - 3 * scale }
    const top = this.addRows(Math.max(cell.height + 6, LINE_HEIGHT))
    const left = this.indent(text.length * cell.width, isCentered)
    for (const [position, character] of [...text].entries()) {
      for (let y = 0; y < glyph.height; y++) {
        // Stretches the font to the cell: a normal glyph is 10 by 21 dots, so each font dot
        // becomes 2 by 3.
        const row = Math.floor((y * GLYPH_HEIGHT) / glyph.height)
        for (let x = 0; x < glyph.width; x++) {
          if (!hasDot(character, Math.floor((x * GLYPH_WIDTH) / glyph.width), row)) continue
          this.dot(left + position * cell.width + x, top + y)
          // Bold repeats each dot one to the right, which still fits in the free edge of the cell.
          if (isBold) this.dot(left + position * cell.width + x + 1, top + y)
        }
      }
    }
  }

  printRaster({ width, height, data }: Raster, isCentered: boolean): void {
    this.printModules(width, height, 1, 1, isCentered, (x, y) => {
      // Moves the wanted bit to the top of its byte: x = 10 is in byte 1, shifted by 2. Missing
      // bytes count as white.
      return (((data[y * (width / 8) + (x >> 3)] ?? 0) << (x & 7)) & 0x80) !== 0
    })
  }

  /** Draws modules of the given size in dots: those of a QR code, a barcode or a picture. */
  printModules(
    columns: number,
    rows: number,
    moduleWidth: number,
    moduleHeight: number,
    isCentered: boolean,
    isDark: (column: number, row: number) => boolean,
  ): void {
    // Fails before any row is added; text that is too wide is cropped by `dot` instead.
    if (columns * moduleWidth > this.width) throw new Error('Wider than the paper')
    const top = this.addRows(rows * moduleHeight)
    const left = this.indent(columns * moduleWidth, isCentered)
    for (let y = 0; y < rows * moduleHeight; y++) {
      for (let x = 0; x < columns * moduleWidth; x++) {
        if (isDark(Math.floor(x / moduleWidth), Math.floor(y / moduleHeight))) this.dot(left + x, top + y)
      }
    }
  }

  picture(): Raster {
    // A copy, so later printing does not change a picture already given out.
    const data = new Uint8Array((this.width / 8) * this.rows.length)
    for (const [index, row] of this.rows.entries()) data.set(row, index * (this.width / 8))
    return { width: this.width, height: this.rows.length, data }
  }

  private indent(contentWidth: number, isCentered: boolean): number {
    return isCentered ? Math.floor((this.width - contentWidth) / 2) : 0
  }

  /** Gives the first of the new rows. */
  private addRows(count: number): number {
    const top = this.rows.length
    for (let added = 0; added < count; added++) this.rows.push(new Uint8Array(this.width / 8))
    return top
  }

  private dot(x: number, y: number): void {
    const row = this.rows[y]
    // Or-ing keeps the neighbours in the byte: x = 10 sets 0x20 in byte 1. Dots off the paper are
    // dropped.
    if (row && x >= 0 && x < this.width) row[x >> 3] = (row[x >> 3] ?? 0) | (0x80 >> (x & 7))
  }
}
