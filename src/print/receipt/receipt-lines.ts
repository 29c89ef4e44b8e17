import { piecesOf } from '../../core/format/whole-facts'
import { tidyText } from '../../core/format/words'
import type { Raster } from '../images/raster'
import { lettersOf, writtenOut } from '../printer/printer-ascii'

/** One line of anything that is printed: a text, a picture or a QR code. */
export interface ReceiptLine {
  /** Empty for a picture; a QR code carries its content here as well. */
  text: string
  align?: 'left' | 'center'
  bold?: boolean
  /** Twice as wide and as high: only half as many characters fit. */
  size?: 'double'
  raster?: Raster
  qr?: string
}

/** Characters on a line in the printer's normal font. */
export function columnsFor(paperWidthMm: number): number {
  return paperWidthMm === 80 ? 48 : 32
}

/**
 * Packs words into lines of at most the width, and what is read as one, such as a number and its unit, counts as one
 * word where it fits. Line breaks stay, and a word that is too long is cut.
 */
export function wrap(text: string, width: number): string[] {
  return writtenOut(text)
    .split(/\r?\n/)
    .flatMap((line) => wrapLine(line, width))
}

/** Left and right text on one line, the right one ending in the last column; the left one gives way. */
export function twoColumns(left: string, right: string, width: number): string {
  const rightLength = lengthOf(right)
  const kept = lettersOf(left).slice(0, Math.max(width - rightLength - 1, 0))
  const gap = Math.max(width - kept.length - rightLength, 1)
  // On a screen, a figure after Arabic letters would stand to their left.
  const end = RIGHT_TO_LEFT.test(left) ? '\u200e' : ''
  return kept.join('') + end + ' '.repeat(gap) + writtenOut(right)
}

/** The lines as plain text for sharing. */
export function receiptToText(lines: readonly ReceiptLine[], width: number): string {
  return lines
    .filter((line) => !line.raster)
    .map(({ text, align, size }) => {
      if (align !== 'center') return text
      const room = size === 'double' ? Math.floor(width / 2) : width
      return ' '.repeat(Math.max(Math.floor((room - lengthOf(text)) / 2), 0)) + text
    })
    .join('\n')
}

/** In columns: an emoji takes one place on paper, not two. */
export function lengthOf(text: string): number {
  return lettersOf(text).length
}

function wrapLine(text: string, width: number): string[] {
  const lines: string[] = []
  let current = ''
  for (const word of wordsOf(text, width)) {
    if (current && lengthOf(current) + 1 + lengthOf(word) <= width) {
      current += ` ${word}`
      continue
    }
    if (current) lines.push(current)
    let rest = lettersOf(word)
    for (; rest.length > width; rest = rest.slice(width)) lines.push(rest.slice(0, width).join(''))
    current = rest.join('')
  }
  return current || lines.length === 0 ? [...lines, current] : lines
}

function wordsOf(text: string, width: number): string[] {
  const tied = piecesOf(tidyText(text)).map((piece, index) =>
    index % 2 ? piece.replaceAll(' ', TIE) : piece,
  )
  return tied
    .join('')
    .split(' ')
    .flatMap((word) => (lengthOf(word) > width ? word.split(TIE) : word.replaceAll(TIE, ' ')))
}

const RIGHT_TO_LEFT = /[\u0590-\u08ff]/

/** Stands for a blank that does not end a line. */
const TIE = '\0'
