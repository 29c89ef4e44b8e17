/*
 * Draws the shop's logo or, without a usable one, its initials, both read from the settings in the
 * app store. A logo that is not an embedded `data:image/` string counts as missing. `tint` and
 * `textColor` affect only the initials.
 */
import { useAppStore } from '../../core/shop/app-store'
import { initialsOf } from '../../theme/colors/color-math'
import type { StyleInput } from '../../theme/style'
import { Box } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { AppText } from '../text/app-text'

interface ShopLogoProps {
  size?: number
  /** The tile behind the initials. */
  tint?: string
  textColor?: string
  hideWithoutLogo?: boolean
  style?: StyleInput
}

/** The shop's logo on a rounded tile, or the initials of its name. */
export function ShopLogo({ size = 52, tint, textColor, hideWithoutLogo = false, style }: ShopLogoProps) {
  const name = useAppStore((state) => state.settings.shopName)
  const logo = useAppStore((state) => pictureIn(state.settings.shopLogo))
  // Stays below the store hooks, which must run in the same order on every render.
  if (!logo && hideWithoutLogo) return null

  // The corners grow with the tile: a size of 52 gives 14.56, rounded to 15.
  const shape = { width: size, height: size, borderRadius: Math.round(size * 0.28) }
  if (!logo) {
    const look = { backgroundColor: tint ?? 'rgba(255,255,255,0.2)', borderColor: 'rgba(255,255,255,0.28)' }
    return (
      <Box style={[TILE, shape, look, style]}>
        <AppText variant={size >= 48 ? 'heading' : 'label'} style={textColor ? { color: textColor } : null}>
          {initialsOf(name)}
        </AppText>
      </Box>
    )
  }
  // Leaves a rim of paper around the picture: at 52 it takes off 6, so the side is 46.
  const side = size - Math.round(size * 0.12)
  return (
    <Box style={[TILE, shape, PAPER, style]}>
      <img src={logo} alt={name} className={classNameOf(PICTURE, { width: side, height: side })} />
    </Box>
  )
}

/** Only a picture kept in the setting itself: a restored file could name an address outside. */
const pictureIn = (logo: string) => (logo.startsWith('data:image/') ? logo : '')

const TILE = {
  alignItems: 'center',
  justifyContent: 'center',
  flexShrink: 0,
  overflow: 'hidden',
  borderWidth: 1,
  borderStyle: 'solid',
} as const
const PAPER = { backgroundColor: '#ffffff', borderColor: 'rgba(0,0,0,0.06)' } as const
/**
 * `contain` keeps the proportions of a logo that is not square, without cropping it.
 */
const PICTURE = { display: 'block', objectFit: 'contain', flexShrink: 0 } as const
