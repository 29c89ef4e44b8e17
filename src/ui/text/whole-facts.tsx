import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { classNameOf } from '../layout/class-name'

/**
 * Keeps on one line what is read as one: "Rp" and its figure, a number and its unit, dates, phone numbers and
 * those of documents; and a dot between two facts ends a line instead of beginning one. The characters stay as
 * they are, for whoever copies or searches the text.
 */
export function withWholeFacts(content: ReactNode): ReactNode {
  if (Array.isArray(content)) return content.map(withWholeFacts)
  if (typeof content !== 'string' || isLoneAmount(content)) return content
  const pieces = piecesOf(content)
  if (pieces.length === 1) return content
  const drawn = pieces.map((piece, index) =>
    index % 2 === 0 ? (
      piece
    ) : (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have nothing but their place
      <span key={index} className={classNameOf(/[ ·]$/.test(piece) ? TIE : FACT)}>
        {piece}
      </span>
    ),
  )
  // A new text takes the place of the old one as a whole: a translator may have put others in for its pieces.
  return <span key={content}>{drawn}</span>
}

/** Every second piece is a blank that must not break, with what stands before it, or a fact with no blank. */
export const piecesOf = (text: string): string[] => (MAY_BREAK.test(text) ? text.split(UNBROKEN) : [text])

/** Makes one text of several, such as `{price} / {unit}`: React would keep and change each by itself. */
export function joinTexts(content: ReactNode): ReactNode {
  return Array.isArray(content) && content.every(isText) ? content.join('') : content
}

const isText = (part: unknown) => typeof part === 'string' || typeof part === 'number'

/** Tied together, one that is wider than its box would be broken between its digits. */
export const isLoneAmount = (content: ReactNode) => typeof content === 'string' && LONE.test(content)

const LONE = /^[-−+]? ?Rp [\d.]+$/
// Most texts are words, and are through here at once.
const MAY_BREAK = /\d.* |· | .*\d/
const MONTH = '(?:Jan|Feb|Mar|Apr|Me?i|May|Jun|Jul|Agu|Aug|Sep|Okt|Oct|Nov|Des|Dec)'
const UNBROKEN = new RegExp(
  `(${[
    ' ·(?= )',
    '[-−+]?Rp (?=\\d)',
    // "600 ml", "2 hari", "5 Mar", the end of a number plate
    '(?<=\\d) (?=\\p{L}{1,4}(?!\\p{L}))',
    `(?<=\\d) (?=${MONTH})`,
    `(?<=${MONTH}\\p{L}*) (?=\\d{4})`,
    '(?<=(?<!\\p{L})[A-Z]{1,2}) (?=\\d{1,4} [A-Z]{1,3}(?!\\p{L}))',
    // "K-20260310-010", "10/03/2026", "0852-5550-9021"
    '(?<!\\S)\\S*[\\p{L}\\d][-–/]\\d\\S*',
  ].join('|')})`,
  'u',
)

const TIE: Style = { whiteSpace: 'nowrap' }
// It goes to the next line whole, and breaks only where it is wider than that.
const FACT: Style = { display: 'inline-block', maxWidth: '100%', textDecoration: 'inherit' }
