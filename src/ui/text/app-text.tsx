import type { HTMLAttributes } from 'react'
import type { DesignTokens } from '../../theme/design-tokens'
import { fontStyleOf, TABULAR, textSize, wordSpacingOf } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { classNameOf } from '../layout/class-name'
import { isLoneAmount, joinTexts, withWholeFacts } from './whole-facts'

export type TextVariant = 'display' | 'title' | 'heading' | 'body' | 'label' | 'caption'
export type TextTone = 'default' | 'secondary' | 'muted' | 'accent' | 'danger' | 'success' | 'onAccent'

export interface AppTextProps extends Omit<HTMLAttributes<HTMLElement>, 'style' | 'className'> {
  variant?: TextVariant
  tone?: TextTone
  style?: StyleInput
  /** Cuts the text after so many lines. */
  numberOfLines?: number
  /** Lets the user mark and copy the text, also inside a button or a row. */
  selectable?: boolean
  /** What the text is in the page, where that is more than a piece of text. */
  as?: 'span' | 'p' | 'h1' | 'h2' | 'h3' | 'time' | 'strong' | 's'
}

/** Every visible text: size, weight, face and colour follow the look. */
export function AppText({
  variant = 'body',
  tone = 'default',
  style,
  numberOfLines,
  selectable,
  as: Element = 'span',
  children,
  ...rest
}: AppTextProps) {
  const variants = useVariants()
  const tones = useToneStyles()
  const { words } = useSpacing()
  const { family } = usePosTheme().font
  // A caller that brings a family of its own gets neither the face of the weight nor its spacing.
  const face = fontOf(style, 'fontFamily')
    ? null
    : [
        fontStyleOf(family, fontOf(style, 'fontWeight') ?? variants[variant].fontWeight),
        ALIGNED_DIGITS,
        words,
      ]
  const content = joinTexts(children)
  const className = classNameOf(
    TEXT,
    variants[variant],
    tones[tone],
    numberOfLines ? clampStyle(numberOfLines) : isLoneAmount(content) && AMOUNT,
    selectable ? SELECTABLE : null,
    style,
    face,
  )
  return (
    <Element {...rest} className={className}>
      {numberOfLines === 1 ? content : withWholeFacts(content)}
    </Element>
  )
}

const useVariants = makeStyles(({ look, font }: DesignTokens) => {
  const large = look.font.heading === '600' ? '700' : '800'
  const variant = (size: number, lineHeight: number, fontWeight: string) => ({
    ...font,
    fontSize: Math.round(size * look.font.scale),
    lineHeight: textSize(Math.round(lineHeight * look.font.scale)),
    fontWeight,
  })
  return {
    display: variant(32, 40, large),
    title: variant(26, 32, large),
    heading: variant(20, 26, look.font.heading),
    body: variant(16, 22, '400'),
    label: variant(15, 20, look.font.label),
    caption: variant(13, 18, '400'),
  }
})

const useSpacing = makeStyles(({ look }) => ({ words: { wordSpacing: wordSpacingOf(look.font.family) } }))

const useToneStyles = makeStyles(({ c }) => ({
  default: { color: c.text },
  secondary: { color: c.textSecondary },
  muted: { color: c.textMuted },
  accent: { color: c.accent },
  danger: { color: c.danger },
  success: { color: c.success },
  onAccent: { color: c.onAccent },
}))

// Texts bring their own line breaks; a word longer than its line is broken instead of cut.
const TEXT: Style = { whiteSpace: 'pre-wrap', overflowWrap: 'break-word', minWidth: 0 }
// The words beside an amount give way first; it wraps only where it alone is too wide.
const AMOUNT: Style = { flexShrink: 0, maxWidth: '100%' }
const SELECTABLE: Style = { userSelect: 'text' }
// Some faces have digits that hang below the line unless asked otherwise.
export const ALIGNED_DIGITS: Style = { fontVariantNumeric: `lining-nums ${TABULAR[0]}` }
const ONE_LINE: Style = {
  display: 'block',
  // Only to the side: some faces reach below their line, and "g" would lose its tail.
  overflowX: 'clip',
  textOverflow: 'ellipsis',
  whiteSpace: 'nowrap',
}

const clamps = new Map<number, Style>([[1, ONE_LINE]])

function clampStyle(lines: number): Style {
  let style = clamps.get(lines)
  if (!style) {
    style = {
      display: '-webkit-box',
      WebkitBoxOrient: 'vertical',
      WebkitLineClamp: lines,
      overflow: 'hidden',
    }
    clamps.set(lines, style)
  }
  return style
}

/** The last word on a font property in a caller's styles. */
function fontOf(
  style: StyleInput,
  name: 'fontFamily' | 'fontWeight',
): Style['fontFamily'] | Style['fontWeight'] {
  if (!style) return undefined
  if (!isList(style)) return style[name]
  return style.reduce<ReturnType<typeof fontOf>>((found, part) => fontOf(part, name) ?? found, undefined)
}

const isList = (style: Style | readonly StyleInput[]): style is readonly StyleInput[] => Array.isArray(style)
