/*
 * Turns compact rows of colours into named neutral fields, and holds the rows that palettes pick
 * by name. A row is matched to NEUTRAL_FIELDS by position alone, so that list and all rows have to
 * change together.
 */
import type { ThemeColors } from './theme-colors'

/**
 * The order is the column order of every row; moving a name would silently recolour all tables.
 */
const NEUTRAL_FIELDS = [
  'text',
  'textStrong',
  'textSecondary',
  'textMuted',
  'background',
  'backgroundElement',
  'surface',
  'surfaceHigh',
  'border',
  'cardBorder',
] as const

type NeutralColors = Pick<ThemeColors, (typeof NEUTRAL_FIELDS)[number]>

/** Reads one row of a colour table, its columns in the order of the fields above; "-" leaves a field out. */
export function neutrals(row: string): Partial<NeutralColors> {
  const colors: Partial<NeutralColors> = {}
  // Cells are parted by exactly one space. A second one would make an empty cell and shift the
  // rest by a column.
  const cells = row.split(' ')
  NEUTRAL_FIELDS.forEach((field, column) => {
    const cell = cells[column]
    // The field is left out and not set to undefined, because an undefined value would overwrite
    // the colour below it when the result is spread. Short rows just leave their last fields out.
    if (cell && cell !== '-') colors[field] = cell
  })
  return colors
}

/**
 * Palettes name these keys in their light definitions, and those of the dark table in their dark
 * ones; the two sets of names differ.
 */
export const LIGHT_NEUTRALS = {
  ink: neutrals('#15171c #0a0b0e #555b66 #868c97 #f2f3f5 #ffffff #f7f8f9 #e7e9ec #dfe2e6 #eaecef'),
  warm: neutrals('#102126 #19242f #5f6e72 #8a8aa3 #f3f2ef #ffffff #faf9f6 #e8e7e3 #d8ddd4 #eeeae2'),
  cool: neutrals('#0f1b2a #0b1522 #566476 #8592a3 #f1f4f8 #ffffff #f8fafc #e3e8ef #d3dae3 #e6ebf1'),
  neutral: neutrals('#18181b #09090b #5c5c66 #8c8c96 #f2f2f3 #ffffff #fafafa #e6e6e8 #d6d6da #ebebed'),
  cream: neutrals('#2a1f16 #21170f #6e5d4e #9a8a7b #f5efe6 #fffdf9 #faf6f0 #ebe3d6 #dccfbd #ece3d5'),
}

export const DARK_NEUTRALS = {
  ink: neutrals('#f3f4f6 #ffffff #a4a9b2 #7a808a #0b0c0e #17191d #111215 #24272c #2c3036 #23262b'),
  navy: neutrals('#fafaff #fafaff #a6aed3 #7c84ab #0f1021 #181a31 #12152a #181c36 #2b2f56 #2b2f56'),
  slate: neutrals('#f1f5f9 #f8fafc #a3adb9 #7d8794 #0f141a #18202a #131a22 #1c2530 #2a3542 #26303c'),
  charcoal: neutrals('#f5f5f5 #fafafa #b0b0b0 #888888 #111111 #1c1c1c #161616 #232323 #333333 #2c2c2c'),
  espresso: neutrals('#f6efe8 #fbf6f1 #c4b5a5 #94857a #17120e #221b16 #1c1612 #2a221c #3d3229 #362c24'),
}
