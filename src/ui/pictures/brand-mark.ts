import type { EditionId } from '../../core/edition/editions'
import { mixHex } from '../../theme/color-math'
import { paletteColors } from '../../theme/palettes'

/** The mark on a square of 48: an awning over two walls, which leave a T between them. */
export const MARK = {
  awning:
    'M9.5 3h29a4 4 0 0 1 3.75 2.6L46 14a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 1-11 0L5.75 5.6A4 4 0 0 1 9.5 3Z',
  walls: 'M4.5 26h15v19H9.5a5 5 0 0 1-5-5Z M28.5 26h15v14a5 5 0 0 1-5 5h-10Z',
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
