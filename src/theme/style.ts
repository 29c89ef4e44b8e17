import type { CSSProperties } from 'react'

/**
 * A plain style object. Numbers are pixels where CSS wants a length. The nested parts apply while
 * the element is in that state, or to that inner piece of it.
 */
export interface Style extends CSSProperties {
  ':hover'?: CSSProperties
  ':active'?: CSSProperties
  ':focus-visible'?: CSSProperties
  ':focus-within'?: CSSProperties
  ':disabled'?: CSSProperties
  '::placeholder'?: CSSProperties
  '::backdrop'?: CSSProperties
}

/** What a component takes as `style`: merged from left to right, empty places skipped. */
export type StyleInput = Style | false | null | undefined | readonly StyleInput[]
