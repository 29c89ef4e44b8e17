import { useCallback } from 'react'
import { useAppStore } from '../core/app-store'
import { composeColors, schemeFor } from './compose-colors'
import { baseFontOf, fontStyleOf } from './fonts'
import { type PosTheme, posTheme } from './looks'
import { FontSize, Spacing } from './scales'
import type { Style } from './style'
import { shadowOf } from './style-builders'
import { useSystemScheme } from './system-scheme'
import type { Scheme, ThemeColors } from './theme-colors'
import { type ToneName, type TonePair, toneColors } from './tones'

/** What a style factory works with: the colours and the geometry of the chosen look. */
export interface DesignTokens {
  c: ThemeColors
  look: PosTheme
  r: PosTheme['radius']
  bw: PosTheme['border']
  sp: typeof Spacing
  /** Text sizes in points; set them through `textSize`. */
  fs: Record<keyof typeof FontSize, number>
  font: Style
  /** Border and shadow of whatever looks like a card. */
  edge: Style
  /** A ready card: fill, border and shadow. */
  card: Style
}

export function useResolvedScheme(): Scheme {
  const system = useSystemScheme()
  return useAppStore(({ settings }) => schemeFor(settings.posTheme, settings.colorMode, system))
}

export function useTheme(): ThemeColors {
  const system = useSystemScheme()
  return useAppStore(({ settings }) => themeOf(settings, system))
}

export function useTokens(): DesignTokens {
  const system = useSystemScheme()
  return useAppStore(({ settings }) => tokensOf(settings, system))
}

export function usePosTheme(): PosTheme {
  return useAppStore(({ settings }) => posTheme(settings.posTheme))
}

export function useTones(): (tone: ToneName) => TonePair {
  const scheme = useResolvedScheme()
  return useCallback((tone: ToneName) => toneColors(tone, scheme), [scheme])
}

/** The font of text inputs, which do not take it from the text around them. */
export function useInputFont(weight: number | string = '500'): Style {
  return fontStyleOf(usePosTheme().font.family, weight)
}

/**
 * Declares the styles of a module, once, as it loads. The hook it gives answers with the sheet of
 * the running theme, which is made when the theme is first used and kept.
 */
export function makeStyles<Sheet extends Record<string, Style>>(
  factory: (tokens: DesignTokens) => Sheet & OnlyKnown<Sheet>,
): () => { readonly [Name in keyof Sheet]: Style } {
  const sheets = new WeakMap<DesignTokens, Sheet>()
  // biome-ignore lint/correctness/noComponentHookFactories: called once per module, never while drawing
  return function useStyles() {
    const tokens = useTokens()
    let sheet = sheets.get(tokens)
    if (!sheet) {
      sheet = factory(tokens)
      sheets.set(tokens, sheet)
    }
    return sheet
  }
}

// What a function returns is not checked for unknown names by itself: a misspelt property would pass.
type OnlyKnown<Sheet> = { [Name in keyof Sheet]: Known<Sheet[Name]> }
type Known<Given> = {
  [Name in keyof Given]: Name extends `:${string}`
    ? Known<Given[Name]>
    : Name extends keyof Style
      ? unknown
      : never
}

/** The settings that decide how the app looks. */
interface Appearance {
  colorMode: string
  colorPalette: string
  posTheme: string
}

// Styles are cached by the identity of these records, so the same theme must stay the same record.
const themes = new Map<string, ThemeColors>()
const tokenRecords = new Map<ThemeColors, DesignTokens>()

function themeOf(appearance: Appearance, system: Scheme): ThemeColors {
  const scheme = schemeFor(appearance.posTheme, appearance.colorMode, system)
  const key = `${appearance.colorPalette}|${appearance.posTheme}|${scheme}`
  let colors = themes.get(key)
  if (!colors) {
    colors = composeColors(appearance.colorPalette, appearance.posTheme, scheme)
    themes.set(key, colors)
  }
  return colors
}

/** The tokens of a choice of appearance: always the same record for the same choice. */
export function tokensOf(appearance: Appearance, system: Scheme): DesignTokens {
  const colors = themeOf(appearance, system)
  let tokens = tokenRecords.get(colors)
  if (!tokens) {
    tokens = makeTokens(colors, posTheme(appearance.posTheme))
    tokenRecords.set(colors, tokens)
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
