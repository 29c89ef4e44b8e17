import type { ReactNode } from 'react'
import { channelsOf } from '../../theme/colors/color-math'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { BrandWatermark } from '../pictures/brand-logos'

interface HeroGradientProps {
  children?: ReactNode
  /** The caller's padding, gaps and shape. */
  style?: StyleInput
  /** Of the two bottom corners alone; all four take the `borderRadius` of `style`. */
  radius?: number
  watermark?: boolean
}

/** The coloured block on which a page puts its most important figures. */
export function HeroGradient({ children, style, radius, watermark = true }: HeroGradientProps) {
  const styles = useStyles()
  return (
    <Box
      style={[styles.block, style]}
      frame={{ borderBottomLeftRadius: radius, borderBottomRightRadius: radius }}
    >
      {watermark && <BrandWatermark />}
      {children}
    </Box>
  )
}

const useStyles = makeStyles(({ c }): { block: Style } => {
  const isHex = /^#[0-9a-f]{6}$/i.test(c.highlight)
  const glow = (alpha: number) =>
    isHex ? `rgba(${channelsOf(c.highlight).join(', ')}, ${alpha})` : c.highlight
  return {
    block: {
      position: 'relative',
      isolation: 'isolate',
      overflow: 'hidden',
      flexShrink: 0,
      color: c.onHero,
      backgroundColor: c.heroTo,
      backgroundImage: [
        `linear-gradient(to bottom left, ${glow(0.34)}, ${glow(0)} 65%)`,
        `linear-gradient(to bottom right, ${c.heroFrom}, ${c.heroTo})`,
      ].join(', '),
      '--focus': c.onHero,
    },
  }
})
