import type { ShopSettings } from '../core/shop/settings-store'
import { composeColors, schemeFor } from './colors/compose-colors'
import type { Scheme, ThemeColors } from './colors/theme-colors'
import { baseFontOf } from './fonts'
import type { PosTheme } from './look'
import { posTheme } from './looks'
import { FontSize, Spacing } from './scales'
import type { Style } from './style'
import { shadowOf } from './style-builders'

/** What a style factory works with: the colours and the geometry of the chosen look. */
export interface DesignTokens {
  c: ThemeColors
  look: PosTheme
  r: PosTheme['radius']
  bw: PosTheme['border']
  sp: typeof Spacing
  /** Text sizes in points. */
  fs: Record<keyof typeof FontSize, number>
  font: Style
  /** Border and shadow of whatever looks like a card. */
  edge: Style
  /** A ready card: fill, border and shadow. */
  card: Style
}

/** The settings that decide how the app looks. */
type Appearance = Pick<ShopSettings, 'colorMode' | 'colorPalette' | 'posTheme'>

const tokenRecords = new Map<string, DesignTokens>()

/** The tokens of a choice of appearance: always the same record for the same choice. */
export function tokensOf(appearance: Appearance, system: Scheme): DesignTokens {
  const scheme = schemeFor(appearance.posTheme, appearance.colorMode, system)
  const key = `${appearance.colorPalette}|${appearance.posTheme}|${scheme}`
  let tokens = tokenRecords.get(key)
  if (!tokens) {
    tokens = makeTokens(
      composeColors(appearance.colorPalette, appearance.posTheme, scheme),
      posTheme(appearance.posTheme),
    )
    tokenRecords.set(key, tokens)
  }
  return tokens
}

function makeTokens(colors: ThemeColors, look: PosTheme): DesignTokens {
  const edge: Style = {
    borderWidth: look.border.hair,
    borderStyle: look.border.dashed ? 'dashed' : 'solid',
    ...shadowOf(look, colors),
  }
  const scaled = (size: number) => Math.round(size * look.font.scale)
  return {
    c: colors,
    look,
    r: look.radius,
    bw: look.border,
    sp: Spacing,
    fs: {
      caption: scaled(FontSize.caption),
      body: scaled(FontSize.body),
      label: scaled(FontSize.label),
      heading: scaled(FontSize.heading),
      title: scaled(FontSize.title),
      display: scaled(FontSize.display),
    },
    font: baseFontOf(look.font.family),
    edge,
    card: { backgroundColor: colors.backgroundElement, borderColor: colors.cardBorder, ...edge },
  }
}
