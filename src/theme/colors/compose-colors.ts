/*
 * Turns a palette, a look and a scheme into the full set of theme colours. The look's own colours
 * are laid over those of the palette, then tint, pastel borders, selection, strong fill and
 * gradient are derived in that order. Each helper returns only the fields it changes, and
 * composeColors alone writes them, into a copy of its own. schemeFor chooses the scheme that
 * callers can pass in.
 */
import type { PosTheme } from '../look'
import { posTheme } from '../looks'
import { mixHex } from './color-math'
import { paletteColors } from './palettes'
import type { Scheme, ThemeColors } from './theme-colors'

/** The scheme that a look is drawn in: a dark look is dark, everything else follows mode and system. */
export function schemeFor(lookId: string, colorMode: string, systemScheme?: Scheme | null): Scheme {
  if (posTheme(lookId).dark) return 'dark'
  if (colorMode === 'light' || colorMode === 'dark') return colorMode
  return systemScheme === 'dark' ? 'dark' : 'light'
}

/** New colours made of a palette and a look; unknown ids fall back to the default ones. */
export function composeColors(paletteId: string, lookId: string, scheme: Scheme): ThemeColors {
  const look = posTheme(lookId)
  // The spread makes the copy that the steps below may change; the palette's object is shared. A
  // look without colours for this scheme adds nothing.
  const colors = { ...paletteColors(paletteId, scheme), ...look.colors?.[scheme] }
  // Each step reads what the one before it left.
  if (look.tint) Object.assign(colors, tinted(colors, look.tint, scheme))
  if (look.pastel) Object.assign(colors, pastelBorders(colors, scheme))
  Object.assign(colors, selectionColors(colors, look.selection), strongColors(colors, look.strong, scheme))
  // Needs strongFill, so it comes last. From #4945ff the red runs 73 * 0.55 + 255 * 0.45 = 154.9,
  // which gives #9b51d8 as the far end.
  colors.gradient = look.gradient
    ? `linear-gradient(135deg, ${colors.strongFill}, ${mixHex(colors.strongFill, '#ff5fa8', 0.45)})`
    : ''
  return colors
}

/**
 * Dark grounds are shifted from the colour they have, while light ones are mixed anew from white
 * and so replace those of palette and look. The light accentSoft takes a fixed 14 % of accent,
 * whatever the tint.
 */
function tinted(colors: ThemeColors, tint: number, scheme: Scheme): Partial<ThemeColors> {
  const { accent, background, surface } = colors
  if (scheme === 'dark') {
    return {
      background: mixHex(background, accent, tint * 0.7),
      surface: mixHex(surface, accent, tint * 0.5),
    }
  }
  return {
    background: mixHex('#ffffff', accent, tint),
    surface: mixHex('#ffffff', accent, tint * 0.6),
    accentSoft: mixHex('#ffffff', accent, 0.14),
  }
}

/**
 * In the dark the borders start from the background, which a tint may already have changed.
 */
function pastelBorders({ accent, background }: ThemeColors, scheme: Scheme): Partial<ThemeColors> {
  return scheme === 'dark'
    ? { border: mixHex(background, accent, 0.4), cardBorder: mixHex(background, accent, 0.3) }
    : { border: mixHex('#ffffff', accent, 0.32), cardBorder: mixHex('#ffffff', accent, 0.22) }
}

function selectionColors(colors: ThemeColors, selection: PosTheme['selection']): Partial<ThemeColors> {
  const { accent, accentSoft, onAccent, textStrong } = colors
  switch (selection) {
    case 'soft':
      return { select: accentSoft, selectText: accent, selectBorder: accent }
    case 'solid':
      return { select: accent, selectText: onAccent, selectBorder: accent }
    case 'yellow':
      // The border follows textStrong to stand out in both schemes: with the contrast look it is
      // black in light and white in dark.
      return { select: '#ffe600', selectText: '#000000', selectBorder: textStrong }
  }
}

function strongColors(colors: ThemeColors, strong: PosTheme['strong'], scheme: Scheme): Partial<ThemeColors> {
  switch (strong) {
    case 'accent':
      return { strongFill: colors.accent, strongText: colors.onAccent }
    case 'ink':
      // Swaps text and card colour; a see-through card colour makes the text see-through too.
      return { strongFill: colors.textStrong, strongText: colors.backgroundElement }
    case 'yellowInk':
      return scheme === 'dark'
        ? { strongFill: '#ffe600', strongText: '#000000' }
        : { strongFill: '#000000', strongText: '#ffe600' }
  }
}
