/**
 * Holds a font of five by seven dots and answers for a single dot of a character whether it is
 * black.
 */
export const GLYPH_WIDTH = 5
export const GLYPH_HEIGHT = 7

/** Whether a character has a dot there. */
export function hasDot(character: string, column: number, row: number): boolean {
  // The table starts at code 32, so "A" (65) is entry 33; a character beyond its end comes out
  // blank.
  const rows = GLYPHS[character.charCodeAt(0) - 32] ?? '0000000'
  // The leftmost column is the highest of five bits: "e" is 14, or 01110, so column 0 is blank and
  // column 1 black.
  return ((Number.parseInt(rows.charAt(row), 32) >> (GLYPH_WIDTH - 1 - column)) & 1) === 1
}

/** From the blank on. Every digit is one row of five dots, written in base 32. */
const GLYPHS = [
  '0000000 4444404 aaa0000 aavavaa 4fke5u4 op248j3 cik8lid c480000 2488842 8422248 04lel40 044v440',
  '0000c48 000v000 00000cc 01248g0 ehjlphe 4c4444e eh1248v v2421he 26aiv22 vgu11he 68guhhe v124888',
  'ehhehhe ehhf12c 0cc0cc0 0cc0c48 248g842 00v0v00 8421248 eh12404 eh1dlle ehhhvhh uhhuhhu ehggghe',
  'sihhhis vgguggv vgguggg ehgnhhf hhhvhhh e44444e 72222ic hikokih ggggggv hrllhhh hhpljhh ehhhhhe',
  'uhhuggg ehhhlid uhhukih fgge11u v444444 hhhhhhe hhhhha4 hhhllla hha4ahh hhha444 v1248gv e88888e',
  '0g84210 e22222e 4ah0000 000000v 8420000 00e1fhf ggmphhu 00eggHe 11djhhf 00ehvge 698s888 0fhhf1e',
  'ggmphhh 40c444e 20622ic ggikoki c44444e 00qllhh 00mphhh 00ehhhe 00uhugg 00djf11 00mpggg 00ege1u',
  '88s8896 00hhhjd 00hhha4 00hhlla 00ha4ah 00hhf1e 00v248v 2448442 4444444 8442448 008l200',
].flatMap((line) => line.toLowerCase().split(' '))
