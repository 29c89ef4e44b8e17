import type { ReactNode } from 'react'
import { piecesOf } from '../../core/format/whole-facts'
import type { Style } from '../../theme/style'
import { classNameOf } from '../layout/class-name'

/**
 * Keeps on one line what is read as one. The characters stay as they are, for whoever copies or searches the text.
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
      <span key={index} className={classNameOf(piece.endsWith(' ') ? TIE : FACT)}>
        {piece}
      </span>
    ),
  )
  // A new text takes the place of the old one as a whole: a translator may have put others in for its pieces.
  return <span key={content}>{drawn}</span>
}

/** Makes one text of several, such as `{price} / {unit}`: React would keep and change each by itself. */
export function joinTexts(content: ReactNode): ReactNode {
  return Array.isArray(content) && content.every(isText) ? content.join('') : content
}

const isText = (part: unknown) => typeof part === 'string' || typeof part === 'number'

/** Tied together, one that is wider than its box would be broken between its digits. */
export const isLoneAmount = (content: ReactNode) => typeof content === 'string' && LONE.test(content)

const LONE = /^[-−+]? ?Rp [\d.]+$/
const TIE: Style = { whiteSpace: 'nowrap' }
// It goes to the next line whole, and breaks only where it is wider than that.
const FACT: Style = { display: 'inline-block', maxWidth: '100%', textDecoration: 'inherit' }
