import { channelsOf } from './colors/color-math'
import type { ThemeColors } from './colors/theme-colors'
import type { PosTheme } from './look'
import type { Style } from './style'

// Each call makes a new style, and styles are told apart by identity: build them inside `makeStyles`.

const AMBIENT = { 1: 0.06, 2: 0.12, 3: 0.2 } as const

/** The shadow of something that lies on the page (1), floats (2) or stands over everything (3). */
export function shadowOf(look: Pick<PosTheme, 'shadow'>, colors: ThemeColors, level: 1 | 2 | 3 = 1): Style {
  switch (look.shadow) {
    case 'hard': {
      const offset = 2 * level + 1
      return { boxShadow: `${offset}px ${offset}px 0px ${colors.cardBorder}` }
    }
    case 'glow':
      return {
        boxShadow: `0px ${4 * level}px ${14 * level}px ${colors.accent}${level === 1 ? '33' : '55'}`,
      }
    case 'soft': {
      const ambient = `0px ${3 * level}px ${10 * level}px rgba(0,0,0,${AMBIENT[level]})`
      return { boxShadow: `0px 1px 2px rgba(0,0,0,0.05), ${ambient}` }
    }
    default:
      return {}
  }
}

/** The background of hero bands: a diagonal with a glow at two of its corners. */
export function heroStyle(colors: ThemeColors): Style {
  const [glow, faded] = [withAlpha(colors.highlight, 0.38), withAlpha(colors.highlight, 0)]
  return {
    backgroundColor: colors.heroTo,
    backgroundImage: [
      `radial-gradient(circle at 92% 0%, ${glow} 0%, ${faded} 42%)`,
      'radial-gradient(circle at 0% 110%, rgba(255, 255, 255, 0.14) 0%, rgba(255, 255, 255, 0) 45%)',
      `linear-gradient(135deg, ${colors.heroFrom} 0%, ${colors.heroTo} 100%)`,
    ].join(', '),
  }
}

/** Lays the gradient of the theme over a fill; nothing when the theme has none. */
export function gradientStyle(gradient: string): Style | null {
  return gradient ? { backgroundImage: gradient } : null
}

/** Only plain hex colours can take the opacity; any other stays as it is. */
export function withAlpha(color: string, alpha: number): string {
  return /^#[0-9a-f]{6}$/i.test(color) ? `rgba(${channelsOf(color).join(', ')}, ${alpha})` : color
}
