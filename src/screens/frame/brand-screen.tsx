/*
 * Draws a page whose top lies on a decorated band, with content scrolling over it and an optional
 * footer that stays put. The band sits inside the scroller and moves away with the content, while
 * the footer stands beside the scroller. The backdrop can also be used alone, filling the element
 * around it. Fixed measures are constants here; whatever needs the theme's colours comes from
 * useStyles.
 */
import type { ReactNode } from 'react'
import { useStatusBarColor } from '../../platform/status-bar'
import type { Style } from '../../theme/style'
import { withAlpha } from '../../theme/style-builders'
import { makeStyles, useTheme } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { CONTENT_MAX_WIDTH } from '../../ui/layout/layout'
import { Scroller } from '../../ui/layout/scroller'

interface BrandScreenProps {
  children: ReactNode
  /** Stays in sight below the content. */
  footer?: ReactNode
  /** Height of the band as a part of the window's. */
  band?: number
  /** The least height of the band, in pixels below the system's bar. */
  minBand?: number
}

/** A page under a coloured band: the door of the shop, and the end of a sale. */
export function BrandScreen({ children, footer, band = 0.42, minBand = 0 }: BrandScreenProps) {
  const { background, heroFrom } = useTheme()
  // The band's gradient starts from the same colour at its top left.
  useStatusBarColor(heroFrom)
  // The larger height wins. In a window 800px high, the default band of 0.42 gives 336px; a
  // minBand of 380 under a 24px inset gives 404px and is used instead.
  return (
    <Box data-page style={PAGE} frame={{ backgroundColor: background }}>
      <Scroller as="main" style={SCROLLING}>
        <BrandBackdrop
          variant="top"
          height={`max(${band * 100}dvh, calc(env(safe-area-inset-top) + ${minBand}px))`}
        />
        <Box style={[COLUMN, CONTENT]}>{children}</Box>
      </Scroller>
      {footer && (
        <Box as="footer" style={[COLUMN, FOOTER]}>
          {footer}
        </Box>
      )}
    </Box>
  )
}

interface BrandBackdropProps {
  /** Fills the element around it, or lies across its top. */
  variant?: 'full' | 'top'
  /**
   * Counts only for 'top'; a full backdrop gets its size from its insets.
   */
  height?: string
}

/** The drawing behind the brand: a gradient with a glow, and circles that run over its edges. */
export function BrandBackdrop({ variant = 'full', height = '42%' }: BrandBackdropProps) {
  const styles = useStyles()
  // Circles reach past the area on purpose, and its hidden overflow cuts them off. As mere
  // decoration it is hidden from screen readers.
  return (
    <Box
      aria-hidden
      style={[styles.area, variant === 'top' ? TOP : FULL]}
      frame={variant === 'top' ? { height } : undefined}
    >
      <Box style={[CIRCLE, WIDE_RING]} />
      <Box style={[CIRCLE, styles.bright, BRIGHT_RING]} />
      <Box style={[CIRCLE, styles.sun]} />
      <Box style={[CIRCLE, HILL]} />
      <Box style={[CIRCLE, BUBBLE]} />
    </Box>
  )
}

const PAGE: Style = { flex: 1, minHeight: 0, height: '100%' }
/**
 * The relative position ties the absolute band to the scrolled content. With minHeight 0 the
 * scroller can be shorter than its content, so it scrolls and does not push the footer out.
 */
const SCROLLING: Style = {
  display: 'block',
  position: 'relative',
  flex: 1,
  minHeight: 0,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
}
/**
 * Shared by content and footer, so their edges line up on wide windows.
 */
const COLUMN: Style = { width: '100%', maxWidth: CONTENT_MAX_WIDTH, marginInline: 'auto' }
/**
 * Being positioned and later in the document, the content is painted over the band.
 */
const CONTENT: Style = {
  position: 'relative',
  minHeight: '100%',
  padding: 16,
  paddingTop: 'calc(env(safe-area-inset-top) + 16px)',
  gap: 16,
}
const FOOTER: Style = {
  flexShrink: 0,
  gap: 8,
  padding: '8px 16px',
  paddingBottom: 'calc(env(safe-area-inset-bottom) + 16px)',
}

const TOP: Style = { insetInline: 0, top: 0, borderRadius: '0 0 32px 32px' }
const FULL: Style = { inset: 0 }

const CIRCLE: Style = { position: 'absolute', borderRadius: '50%' }
const circle = (diameter: number, place: Style): Style => ({ width: diameter, height: diameter, ...place })
const ring = (color: string): Style => ({ border: `1.5px solid ${color}` })

/**
 * Of its 360px, 130 lie beyond the right edge and 150 above the top, which leaves a part 230 wide
 * and 210 high.
 */
const WIDE_RING = circle(360, { top: -150, right: -130, ...ring('rgba(255,255,255,0.1)') })
const BRIGHT_RING = circle(220, { top: -80, right: -60 })
/**
 * Has no colour yet: useStyles adds the highlight, as it does for the border of BRIGHT_RING.
 */
const SUN = circle(140, { top: -40, right: -30 })
const HILL = circle(300, { bottom: -170, left: -110, backgroundColor: 'rgba(255,255,255,0.06)' })
const BUBBLE = circle(84, { top: '30%', left: '8%', ...ring('rgba(255,255,255,0.12)') })

/**
 * The first image lies on top, so the glow fades out at 65% over the gradient below it.
 */
const useStyles = makeStyles(({ c }) => ({
  area: {
    position: 'absolute',
    overflow: 'hidden',
    pointerEvents: 'none',
    backgroundColor: c.heroTo,
    backgroundImage: [
      `linear-gradient(to bottom left, ${withAlpha(c.highlight, 0.34)}, ${withAlpha(c.highlight, 0)} 65%)`,
      `linear-gradient(to bottom right, ${c.heroFrom}, ${c.heroTo})`,
    ].join(', '),
  },
  bright: ring(withAlpha(c.highlight, 0.28)),
  sun: { ...SUN, backgroundColor: withAlpha(c.highlight, 0.12) },
}))
