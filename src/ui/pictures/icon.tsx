import { memo } from 'react'
import type { StyleInput } from '../../theme/style'
import { classNameOf } from '../layout/class-name'
import { GLYPHS, Glyph, type GlyphName } from './icon-glyphs'
import { LINE_ICONS } from './line-icons'

export type IconName = keyof typeof LINE_ICONS | GlyphName

interface IconProps {
  name: IconName
  /** Side of the square drawing. */
  size?: number
  color?: string
  style?: StyleInput
}

/** A small symbol. It is decoration: the control around it carries the label. */
export const Icon = memo(function Icon({ name, size = 24, color = 'currentColor', style }: IconProps) {
  const className = classNameOf(SYMBOL, style)
  if (isGlyph(name)) return <Glyph name={name} size={size} color={color} className={className} />
  // A name from stored data may be one that no drawing knows.
  const LineIcon = isLineIcon(name) ? LINE_ICONS[name] : LINE_ICONS['help-circle-outline']
  return <LineIcon size={size} color={color} strokeWidth={1.8} className={className} />
})

/** For names that come from data: true for every name that has a drawing. */
export const isIconName = (name: string): name is IconName => isLineIcon(name) || isGlyph(name)

const isLineIcon = (name: string): name is keyof typeof LINE_ICONS => Object.hasOwn(LINE_ICONS, name)

const isGlyph = (name: string): name is GlyphName => !isLineIcon(name) && Object.hasOwn(GLYPHS, name)

const SYMBOL = { display: 'block', flexShrink: 0 } as const
