/*
 * Holds the colour palettes and expands each short definition into a full light and dark theme. A
 * definition names a row of neutrals and four accent colours; buildPalette lays these over the
 * base colours, derives the hero colours and applies the fixed exceptions last. All palettes are
 * built once, when the module loads, and paletteColors then merely looks them up. An unknown id
 * gets the default palette.
 */
import { Colors } from './base-colors'
import { mixHex } from './color-math'
import { DARK_NEUTRALS, LIGHT_NEUTRALS } from './neutrals'
import type { Scheme, ThemeColors } from './theme-colors'

/** The built colours of a palette, shared by everybody: copy them before changing anything. */
export function paletteColors(id: string, scheme: Scheme): ThemeColors {
  return PALETTES[isColorPaletteId(id) ? id : DEFAULT_PALETTE][scheme]
}

/**
 * Narrows any string, such as a stored setting, to a known id. Only own keys count, so "toString"
 * is no palette although every object inherits it.
 */
export function isColorPaletteId(id: string): id is ColorPaletteId {
  return Object.hasOwn(PALETTE_DEFS, id)
}

/**
 * A tuple read by position: buildPalette takes the neutrals from place 0 and the accent from place
 * 1, and accentColors unpacks the rest. All four colours are plain strings, so the type checker
 * cannot notice two that are swapped.
 */
type Accents<Neutrals> = readonly [
  neutrals: Neutrals,
  accent: string,
  accentStrong: string,
  accentSoft: string,
  onAccent: string,
]

/**
 * Light and dark draw on different tables of neutrals, so a name like 'navy' is accepted for dark
 * alone.
 */
interface PaletteDefinition {
  light: Accents<keyof typeof LIGHT_NEUTRALS>
  dark: Accents<keyof typeof DARK_NEUTRALS>
  /** What a palette fixes itself instead of deriving it from its accent. */
  fixed?: Record<Scheme, Partial<ThemeColors>>
}

// The order is the one in which the palettes are offered.
const PALETTE_DEFS = {
  indigo: {
    light: ['warm', '#4945ff', '#3730d8', '#f0efff', '#ffffff'],
    dark: ['navy', '#7b78ff', '#8b88ff', '#23264a', '#ffffff'],
  },
  tokova: {
    light: ['ink', '#0b7a55', '#075e41', '#e2f3ea', '#ffffff'],
    dark: ['ink', '#3ddc97', '#6ee7b7', '#12291f', '#04251a'],
    fixed: {
      light: { highlight: '#c5f23a', onHighlight: '#0b2a1e', heroFrom: '#04382a', heroTo: '#0b7a55' },
      dark: { highlight: '#c5f23a', onHighlight: '#0b2a1e', heroFrom: '#03231a', heroTo: '#0a5a40' },
    },
  },
  samudra: {
    light: ['cool', '#1d64d8', '#1551b3', '#e8f0fd', '#ffffff'],
    dark: ['slate', '#60a5fa', '#93c5fd', '#172a45', '#0b1626'],
  },
  daun: {
    light: ['neutral', '#15803d', '#166534', '#e7f6ec', '#ffffff'],
    dark: ['charcoal', '#4ade80', '#86efac', '#15301f', '#052e14'],
  },
  tosca: {
    light: ['cool', '#0f766e', '#115e59', '#e2f4f1', '#ffffff'],
    dark: ['slate', '#2dd4bf', '#5eead4', '#11302d', '#042f2c'],
  },
  jeruk: {
    light: ['warm', '#c2410c', '#9a3412', '#fdeee4', '#ffffff'],
    dark: ['charcoal', '#fb923c', '#fdba74', '#3a2414', '#2a1205'],
  },
  cabai: {
    light: ['neutral', '#c81e3a', '#a3162f', '#fde9ec', '#ffffff'],
    dark: ['charcoal', '#f87171', '#fca5a5', '#3a1a1e', '#2b0a0e'],
  },
  kopi: {
    light: ['cream', '#8b5a2b', '#6f4520', '#f3e9de', '#ffffff'],
    dark: ['espresso', '#d4a373', '#e0b88f', '#33261b', '#1f140a'],
  },
  anggur: {
    light: ['neutral', '#7e22ce', '#6b21a8', '#f4ebfc', '#ffffff'],
    dark: ['charcoal', '#c084fc', '#d8b4fe', '#2c1f3d', '#1e0a33'],
  },
  mawar: {
    light: ['warm', '#be185d', '#9d174d', '#fce8f1', '#ffffff'],
    dark: ['charcoal', '#f472b6', '#f9a8d4', '#3a1a2b', '#2d0a1c'],
  },
  arang: {
    light: ['neutral', '#18181b', '#000000', '#ececee', '#ffffff'],
    dark: ['charcoal', '#fafafa', '#ffffff', '#2a2a2a', '#111111'],
  },
  senja: {
    light: ['cream', '#b45309', '#92400e', '#fdf1dc', '#ffffff'],
    dark: ['espresso', '#fbbf24', '#fcd34d', '#38290f', '#2a1b03'],
  },
  zaitun: {
    light: ['cream', '#4d7c0f', '#3f6212', '#eef5dc', '#ffffff'],
    dark: ['charcoal', '#a3e635', '#bef264', '#26300f', '#1a2503'],
  },
  langit: {
    light: ['cool', '#0369a1', '#075985', '#e0f2fc', '#ffffff'],
    dark: ['slate', '#38bdf8', '#7dd3fc', '#0f2c40', '#04202f'],
  },
  nila: {
    light: ['cool', '#1e3a8a', '#172554', '#e6ebf8', '#ffffff'],
    dark: ['navy', '#818cf8', '#a5b4fc', '#1c2250', '#0f1236'],
  },
  fuksia: {
    light: ['warm', '#a21caf', '#86198f', '#fbe8fd', '#ffffff'],
    dark: ['charcoal', '#e879f9', '#f0abfc', '#3a1740', '#2e0833'],
  },
  batu: {
    light: ['cool', '#475569', '#334155', '#e8ecf1', '#ffffff'],
    dark: ['slate', '#94a3b8', '#cbd5e1', '#232c3a', '#0f1722'],
  },
  kunyit: {
    light: ['cream', '#a16207', '#854d0e', '#fbf0d3', '#ffffff'],
    dark: ['espresso', '#facc15', '#fde047', '#352c0c', '#251d02'],
  },
  laguna: {
    light: ['cool', '#0e7490', '#155e75', '#dff3f8', '#ffffff'],
    dark: ['slate', '#22d3ee', '#67e8f9', '#0e2f38', '#032229'],
  },
  lavender: {
    light: ['warm', '#6d28d9', '#5b21b6', '#f0e9fd', '#ffffff'],
    dark: ['navy', '#a78bfa', '#c4b5fd', '#271f4a', '#170d35'],
  },
  terakota: {
    light: ['cream', '#b4532a', '#8f4120', '#f9e9df', '#ffffff'],
    dark: ['espresso', '#e08a63', '#eba685', '#38241a', '#2a1409'],
  },
  marun: {
    light: ['warm', '#9f1239', '#881337', '#fbe6ec', '#ffffff'],
    dark: ['charcoal', '#fb7185', '#fda4af', '#3a1822', '#2e0a14'],
  },
  terong: {
    light: ['neutral', '#581c87', '#4c1d95', '#efe6f8', '#ffffff'],
    dark: ['navy', '#c4a1f5', '#d8c0fa', '#2a1f40', '#1a0b30'],
  },
  kobalt: {
    light: ['cool', '#1d4ed8', '#1e40af', '#e5ecfd', '#ffffff'],
    dark: ['navy', '#6b9bff', '#93b4ff', '#172447', '#0a1530'],
  },
  pinus: {
    light: ['neutral', '#14532d', '#0f3d21', '#e2f1e8', '#ffffff'],
    dark: ['charcoal', '#6ee7a0', '#9af0bf', '#12301f', '#04210f'],
  },
} as const satisfies Record<string, PaletteDefinition>

/**
 * Derived from the table, so a new palette needs an entry there and nowhere else.
 */
type ColorPaletteId = keyof typeof PALETTE_DEFS

const DEFAULT_PALETTE: ColorPaletteId = 'indigo'

/**
 * Keeps the order of the table, since string keys like these are listed as they were written. The
 * filter drops nothing; it is there to narrow the type from string to the ids.
 */
export const COLOR_PALETTES = Object.keys(PALETTE_DEFS).filter(isColorPaletteId)

/**
 * Runs while the module loads, so it has to stand below PALETTE_DEFS; the functions it calls may
 * stand further down, as function declarations are hoisted.
 */
const PALETTES = buildPalettes(PALETTE_DEFS)

function buildPalettes<Id extends string>(definitions: Record<Id, PaletteDefinition>) {
  const palettes: Partial<Record<Id, Record<Scheme, ThemeColors>>> = {}
  for (const id in definitions) palettes[id] = buildPalette(definitions[id])
  // The type starts out partial because the object is filled key by key. After the loop every id
  // has its palette, which the type checker cannot see.
  return palettes as Record<Id, Record<Scheme, ThemeColors>>
}

/**
 * Later spreads win: base colours, then neutrals, accents, derived heroes and at last the fixed
 * colours. In light the hero runs from a darkened accent to the accent itself: #4945ff mixed 55 %
 * toward black keeps 45 %, so red is 73 * 0.45 = 32.85, rounded to 33, and the result is #211f73.
 * Dark accents are bright, so there both ends are darkened, by 82 % and 55 %: #7b78ff gives
 * #16162e and #373673.
 */
function buildPalette({ light, dark, fixed }: PaletteDefinition): Record<Scheme, ThemeColors> {
  return {
    light: {
      ...Colors.light,
      ...LIGHT_NEUTRALS[light[0]],
      ...accentColors(light),
      heroFrom: mixHex(light[1], '#000000', 0.55),
      heroTo: light[1],
      ...fixed?.light,
    },
    dark: {
      ...Colors.dark,
      ...DARK_NEUTRALS[dark[0]],
      ...accentColors(dark),
      heroFrom: mixHex(dark[1], '#000000', 0.82),
      heroTo: mixHex(dark[1], '#000000', 0.55),
      ...fixed?.dark,
    },
  }
}

/**
 * The highlight is the accent unless `fixed` says otherwise, as for tokova. It is copied here,
 * before any look is applied, so a look that replaces the accent leaves the highlight as the
 * palette had it. The neutrals' name at the first place is skipped.
 */
function accentColors([, accent, accentStrong, accentSoft, onAccent]: Accents<string>) {
  return { accent, accentStrong, accentSoft, onAccent, highlight: accent, onHighlight: onAccent }
}
