import type { CSSProperties } from 'react'

/** What CSS takes, and variables that the styles of a component hand down to its pieces. */
interface PlainStyle extends CSSProperties {
  [variable: `--${string}`]: string | number
  WebkitTextSecurity?: 'disc'
}

/**
 * A plain style object. Numbers are pixels where CSS wants a length. The nested parts apply while
 * the element is in that state, or to that inner piece of it.
 */
export interface Style extends PlainStyle {
  ':hover'?: PlainStyle
  ':active'?: PlainStyle
  ':focus-visible'?: PlainStyle
  ':focus-within'?: PlainStyle
  ':disabled'?: PlainStyle
  '::placeholder'?: PlainStyle
  '::backdrop'?: PlainStyle
}

/** What a component takes as `style`: merged from left to right, empty places skipped. */
export type StyleInput = Style | false | null | undefined | readonly StyleInput[]
