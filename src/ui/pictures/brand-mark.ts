import type { EditionId } from '../../core/edition/editions'
import { mixHex } from '../../theme/colors/color-math'
import { paletteColors } from '../../theme/colors/palettes'

/** The mark on a square of 48: an awning over a shop front with its window and its door. */
export const MARK = {
  awning:
    'M9.5 3h29a4 4 0 0 1 3.75 2.6L46 14a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0L5.75 5.6A4 4 0 0 1 9.5 3Z',
  walls:
    'M5 22.5h38V42a3 3 0 0 1-3 3h-2.5V29.5a2 2 0 0 0-2-2h-7a2 2 0 0 0-2 2V45H8a3 3 0 0 1-3-3Z M12.5 27.5a2 2 0 0 0-2 2V36a2 2 0 0 0 2 2h7a2 2 0 0 0 2-2v-6.5a2 2 0 0 0-2-2Z',
}

/** The two tones of the mark: drawn from both schemes, so that they stand out on light and on dark. */
export function markTones(palette: string): { awning: string; walls: string } {
  const light = paletteColors(palette, 'light').accent
  const dark = paletteColors(palette, 'dark').accent
  return { awning: mixHex(light, dark, 0.15), walls: mixHex(light, dark, 0.6) }
}

/** Width divided by height of each edition's wordmark. */
export const LOGO_RATIOS: Readonly<Record<EditionId, number>> = {
  retail: 9.43,
  fnb: 8.678,
  booking: 10.13,
  rental: 9.669,
  laundry: 10.146,
  preorder: 10.623,
  agen: 9.097,
  devuveruv: 10.706,
  bengkel: 10.099,
  konter: 9.777,
  kos: 8.675,
  bangunan: 10.658,
  arena: 9.424,
  obat: 8.981,
  emas: 9.072,
}
