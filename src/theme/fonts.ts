import type { Style } from './style'

type FontWeight = '400' | '500' | '600' | '700' | '800'

type FaceRow = Record<FontWeight, string>

const BRAND_FAMILIES: FaceRow = {
  400: 'PlusJakartaSans_400Regular',
  500: 'PlusJakartaSans_500Medium',
  600: 'PlusJakartaSans_600SemiBold',
  700: 'PlusJakartaSans_700Bold',
  800: 'PlusJakartaSans_800ExtraBold',
}

const CUSTOM_FAMILIES = {
  display: {
    400: 'PlayfairDisplay_400Regular',
    500: 'PlayfairDisplay_500Medium',
    600: 'PlayfairDisplay_600SemiBold',
    700: 'PlayfairDisplay_700Bold',
    800: 'PlayfairDisplay_800ExtraBold',
  },
  grotesk: {
    400: 'SpaceGrotesk_400Regular',
    500: 'SpaceGrotesk_500Medium',
    600: 'SpaceGrotesk_600SemiBold',
    700: 'SpaceGrotesk_700Bold',
    800: 'SpaceGrotesk_700Bold',
  },
  friendly: {
    400: 'Nunito_400Regular',
    500: 'Nunito_500Medium',
    600: 'Nunito_600SemiBold',
    700: 'Nunito_700Bold',
    800: 'Nunito_800ExtraBold',
  },
} as const satisfies Record<string, FaceRow>

/** What stands for a look's family where no weight is involved; the brand face has no entry. */
const PLATFORM_FAMILIES = {
  condensed: 'sans-serif-condensed',
  serif: 'serif',
  mono: 'monospace',
  display: 'PlayfairDisplay_400Regular',
  grotesk: 'SpaceGrotesk_400Regular',
  friendly: 'Nunito_400Regular',
} as const

/** Gives all digits one width, so that amounts line up. */
export const TABULAR = ['tabular-nums'] as const

/** The weight class of a weight as CSS knows it; each bound belongs to the lighter class. */
export function brandWeight(weight?: number | string): FontWeight {
  if (weight === 'bold') return '700'
  const value = typeof weight === 'string' ? Number.parseInt(weight, 10) : weight
  if (value === undefined || Number.isNaN(value) || value <= 450) return '400'
  if (value <= 550) return '500'
  if (value <= 650) return '600'
  return value <= 750 ? '700' : '800'
}

export function brandFamily(weight?: number | string): string {
  return BRAND_FAMILIES[brandWeight(weight)]
}

export function isCustomFont(family: string): family is keyof typeof CUSTOM_FAMILIES {
  return Object.hasOwn(CUSTOM_FAMILIES, family)
}

export function customFamily(family: keyof typeof CUSTOM_FAMILIES, weight?: number | string): string {
  return CUSTOM_FAMILIES[family][brandWeight(weight)]
}

export function usesBrandFont(family: string): boolean {
  return family === 'system' || family === 'rounded'
}

function fontFamilyOf(family: string): string | undefined {
  return isPlatformFamily(family) ? PLATFORM_FAMILIES[family] : undefined
}

/** The font of a look's family at a weight. The same answer is the same object. */
export function fontStyleOf(family: string, weight?: number | string): Style {
  const key = `${family}|${typeof weight}|${weight}`
  let style = fontStyles.get(key)
  if (!style) {
    style = makeFontStyle(family, weight)
    fontStyles.set(key, style)
  }
  return style
}

/** The font of a look where no weight is asked for. */
export function baseFontOf(family: string): Style {
  return { fontFamily: withFallback(usesBrandFont(family) ? brandFamily('400') : fontFamilyOf(family)) }
}

/** The blank of the brand face is so narrow that "Harga jual" would read as one word. */
export function wordSpacingOf(family: string): string {
  return usesBrandFont(family) ? '0.1em' : 'normal'
}

/** A length that grows with the text size of the system, as every `fontSize` given as a number does. */
export function textSize(points: number): string {
  return `${points / 16}rem`
}

const fontStyles = new Map<string, Style>()

// A registered face carries its weight in itself: a weight beside it would thicken it again.
function makeFontStyle(family: string, weight?: number | string): Style {
  if (usesBrandFont(family)) return { fontFamily: withFallback(brandFamily(weight)) }
  if (isCustomFont(family)) return { fontFamily: withFallback(customFamily(family, weight)) }
  const fontFamily = withFallback(fontFamilyOf(family))
  return { ...(fontFamily && { fontFamily }), ...(weight !== undefined && { fontWeight: weight }) }
}

// Only Android knows the condensed family by that name. The others cover a face that did not load
// and letters that it lacks; without them the browser falls back to a serif.
function withFallback(family: string | undefined): string | undefined {
  if (!family || family === 'serif' || family === 'monospace') return family
  if (family === 'sans-serif-condensed') {
    return 'sans-serif-condensed, "Roboto Condensed", "Arial Narrow", "Liberation Sans Narrow", sans-serif'
  }
  return family.startsWith('PlayfairDisplay') ? `${family}, serif` : `${family}, system-ui, sans-serif`
}

function isPlatformFamily(family: string): family is keyof typeof PLATFORM_FAMILIES {
  return Object.hasOwn(PLATFORM_FAMILIES, family)
}
