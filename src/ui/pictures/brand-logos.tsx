import { EDITION, EDITION_IDS, type EditionId, editionName } from '../../core/edition/editions'
import { useAppStore } from '../../core/shop/app-store'
import type { StyleInput } from '../../theme/style'
import { useResolvedScheme } from '../../theme/tokens'
import { Box } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { LOGO_RATIOS, MARK, markTones } from './brand-mark'

interface EditionLogo {
  /** For light backgrounds. */
  light: string
  /** For dark and coloured ones. */
  white: string
  ratio: number
}

interface TokovaLogoProps {
  variant?: 'full' | 'mark'
  height?: number
  onDark?: boolean
  style?: StyleInput
}

/** The wordmark of this edition, or the mark alone. */
export function TokovaLogo({ variant = 'full', height = 32, onDark = false, style }: TokovaLogoProps) {
  const scheme = useResolvedScheme()
  if (variant === 'mark') return <BrandMark size={height} label="Tokova" style={style} />

  const { light, white, ratio } = EDITION_LOGOS[EDITION]
  const shape = { width: Math.round(height * ratio), aspectRatio: ratio }
  return (
    <img
      src={onDark || scheme === 'dark' ? white : light}
      alt={editionName()}
      className={classNameOf(WORDMARK, shape, style)}
    />
  )
}

/** The mark on a white tile, where a shop without a logo would show its own. */
export function BrandBadge({ size = 40, style }: { size?: number; style?: StyleInput }) {
  const shape = { width: size, height: size, borderRadius: Math.round(size * 0.28) }
  return (
    <Box style={[BADGE, shape, style]}>
      <TokovaLogo variant="mark" height={Math.round(size * 0.62)} />
    </Box>
  )
}

interface BrandWatermarkProps {
  size?: number
  opacity?: number
  style?: StyleInput
}

/** The mark, large and faint, behind the content of a band that clips it and has `isolation: 'isolate'`. */
export function BrandWatermark({ size = 150, opacity = 0.1, style }: BrandWatermarkProps) {
  const place = { right: -0.18 * size, bottom: -0.22 * size, opacity }
  return (
    <Box aria-hidden style={[WATERMARK, place, style]}>
      <BrandMark size={size} color="#ffffff" />
    </Box>
  )
}

// Vite replaces this call by the addresses of the files as it builds.
const files = import.meta.glob<string>('../../../assets/editions/*/logo*.svg', {
  import: 'default',
  eager: true,
})

export const EDITION_LOGOS = Object.fromEntries(EDITION_IDS.map((id) => [id, logoOf(id)])) as Readonly<
  Record<EditionId, EditionLogo>
>

function logoOf(id: EditionId): EditionLogo {
  const folder = `../../../assets/editions/${id}`
  return {
    light: files[`${folder}/logo.svg`] ?? '',
    white: files[`${folder}/logo-white.svg`] ?? '',
    ratio: LOGO_RATIOS[id],
  }
}

interface BrandMarkProps {
  size: number
  /** One colour for the whole mark; without it the mark wears the two tones of the palette. */
  color?: string
  label?: string
  style?: StyleInput
}

function BrandMark({ size, color, label, style }: BrandMarkProps) {
  const tones = markTones(useAppStore((state) => state.settings.colorPalette))
  return (
    <svg
      viewBox="0 0 48 48"
      width={size}
      height={size}
      className={classNameOf(PICTURE, style)}
      role="img"
      aria-label={label}
      aria-hidden={!label}
    >
      <path fill={color ?? tones.awning} d={MARK.awning} />
      <path fill={color ?? tones.walls} d={MARK.walls} />
    </svg>
  )
}

const PICTURE = { display: 'block', flexShrink: 0 } as const
const WORDMARK = { display: 'block', maxWidth: '100%', height: 'auto' } as const
const BADGE = {
  backgroundColor: '#ffffff',
  alignItems: 'center',
  justifyContent: 'center',
  flexShrink: 0,
} as const
const WATERMARK = { position: 'absolute', zIndex: -1, pointerEvents: 'none' } as const
