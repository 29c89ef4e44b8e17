import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { classNameOf } from '../layout/class-name'

/**
 * Keeps "Rp" and its sign on the line of their figure. The characters stay as they are, for whoever copies
 * or searches the text: a space that stands in a box which does not wrap is no place to break.
 */
export function withWholeAmounts(content: ReactNode): ReactNode {
  if (Array.isArray(content)) return content.map(withWholeAmounts)
  if (typeof content !== 'string' || !content.includes('Rp ') || isLoneAmount(content)) return content
  const pieces = content.split(BEFORE_FIGURE).map((piece, index) =>
    index % 2 === 0 ? (
      piece
    ) : (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have nothing but their place
      <span key={index} className={classNameOf(UNBROKEN)}>
        {piece}
      </span>
    ),
  )
  // A new text takes the place of the old one as a whole: a translator may have put others in for its pieces.
  return <span key={content}>{pieces}</span>
}

/** Makes one text of several, such as `{price} / {unit}`: React would keep and change each by itself. */
export function joinTexts(content: ReactNode): ReactNode {
  return Array.isArray(content) && content.every(isText) ? content.join('') : content
}

const isText = (part: unknown) => typeof part === 'string' || typeof part === 'number'

/** Tied together, one that is wider than its box would be broken between its digits. */
export const isLoneAmount = (content: ReactNode) => typeof content === 'string' && LONE.test(content)

const BEFORE_FIGURE = /([-−+]?Rp )(?=\d)/
const LONE = /^[-−+]? ?Rp [\d.]+$/
const UNBROKEN: Style = { whiteSpace: 'nowrap' }
