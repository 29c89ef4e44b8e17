import type { ComponentProps } from 'react'
import type { ThemeColors } from '../colors/theme-colors'
import type { PosTheme } from '../look'

// The previews use inline styles: each look on offer would otherwise leave its rules in the page for good.

export interface PreviewProps {
  look: PosTheme
  c: ThemeColors
}

export function Block({ style, ...rest }: ComponentProps<'div'>) {
  return <div {...rest} style={{ ...BLOCK, ...style }} />
}

const BLOCK = { display: 'flex', flexDirection: 'column', flexShrink: 0, boxSizing: 'border-box' } as const

/** A line of text as a coloured bar; the width is a percentage. */
export function TextBar({ width, color, height = 3 }: { width: number; color: string; height?: number }) {
  return <Block style={{ width: `${width}%`, height, borderRadius: 2, backgroundColor: color }} />
}

/** The corners and the hairline of a look at the size of the preview. */
export function scaledLook({ radius, border }: PosTheme) {
  const scaled = (length: number) => Math.max(0, Math.round(length * 0.45))
  return {
    radius: {
      sm: scaled(radius.sm),
      md: scaled(radius.md),
      lg: scaled(radius.lg),
      pill: radius.pill >= 99 ? 99 : scaled(radius.pill),
    },
    hair: border.hair === 0 ? 0 : Math.max(1, Math.round(border.hair * 0.75)),
  }
}

export function lineStyleOf({ border }: PosTheme): 'dashed' | 'solid' {
  return border.dashed ? 'dashed' : 'solid'
}
