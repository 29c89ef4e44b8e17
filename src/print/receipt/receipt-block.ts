import { separatorLine } from './receipt-layout'
import { lengthOf, type ReceiptLine, twoColumns, wrap } from './receipt-lines'
import type { ReceiptAlign, SeparatorStyle } from './receipt-templates'

type LineLook = Omit<ReceiptLine, 'text'>

/** What every line of one receipt has to know of its paper. */
export interface Paper {
  width: number
  separator: SeparatorStyle
}

/** Lines of a receipt that belong together and share their alignment. */
export class ReceiptBlock {
  readonly lines: ReceiptLine[] = []

  constructor(
    readonly paper: Paper,
    readonly align: ReceiptAlign = 'left',
  ) {}

  get isEmpty(): boolean {
    return this.lines.length === 0
  }

  text(text: string, look?: LineLook): void {
    this.lines.push({ text, ...(this.align === 'center' && { align: 'center' }), ...look })
  }

  /** As many lines as the text needs, its own empty lines included. */
  wrapped(text: string, look?: LineLook): void {
    for (const line of wrap(text, this.paper.width)) this.text(line, look)
  }

  /** Like `wrapped`, for a text of the owner's that may be empty or hold empty lines: none is printed. */
  filled(text: string, look?: LineLook): void {
    for (const line of wrap(text.trim(), this.paper.width)) if (line) this.text(line, look)
  }

  /** Below the line it belongs to, set in by two characters. */
  indented(text: string): void {
    for (const line of wrap(text, this.paper.width - 2)) this.text(`  ${line}`)
  }

  /** A row fills the width, so it is never centred. A left text that leaves the right one no room stands above it. */
  row(left: string, right: string, look?: LineLook): void {
    const isBig = look?.size === 'double'
    const width = isBig ? Math.floor(this.paper.width / 2) : this.paper.width
    const isTight = !isBig && left.trim() !== '' && lengthOf(left) + 1 + lengthOf(right) > width
    if (isTight) {
      const indent = ' '.repeat(left.search(/\S/))
      for (const line of wrap(left, width - indent.length)) this.lines.push({ text: indent + line, ...look })
    }
    this.lines.push({ text: twoColumns(isTight ? '' : left, right, width), ...look })
  }

  /** A row for a name of any length: the label stays whole, and the name goes on below itself. */
  labelled(label: string, value: string): void {
    const lines = wrap(value, this.paper.width - lengthOf(label) - 1)
    for (const [index, line] of lines.entries()) this.row(index === 0 ? label : '', line)
  }

  rule(strong = false): void {
    this.lines.push({ text: separatorLine(this.paper.separator, this.paper.width, strong) })
  }

  append(block: ReceiptBlock): void {
    this.lines.push(...block.lines)
  }
}
