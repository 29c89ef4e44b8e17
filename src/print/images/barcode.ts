import { isCode128Encodable, isValidEan13 } from '../../catalog/codes/barcodes'

/** The modules of a code's symbol without quiet zones: "1" for a bar, "0" for a space. */
export function barcodeModules(code: string): string {
  return isValidEan13(code) ? ean13Modules(code) : code128Modules(code)
}

function ean13Modules(code: string): string {
  if (!isValidEan13(code)) throw new Error('Not a valid EAN-13')
  const [first = 0, ...digits] = Array.from(code, Number)
  const parities = FIRST_DIGIT_PARITIES[first] ?? ''
  const left = digits.slice(0, 6).map((digit, index) => leftPattern(digit, parities[index] === 'G'))
  const right = digits.slice(6).map((digit) => invert(leftPattern(digit, false)))
  return ['101', ...left, '01010', ...right, '101'].join('')
}

export function code128Modules(text: string): string {
  return code128Symbols(text)
    .map((symbol) => toModules(CODE128_PATTERNS[symbol] ?? ''))
    .join('')
}

/** Symbol values in code set B, with start, checksum and stop. */
export function code128Symbols(text: string): number[] {
  if (!isCode128Encodable(text)) throw new Error('Code 128 (B) takes printable ASCII only')
  const values = Array.from(text, (character) => character.charCodeAt(0) - 32)
  const sum = values.reduce((total, value, index) => total + value * (index + 1), START_B)
  return [START_B, ...values, sum % 103, STOP]
}

/** How many modules a Code 128 symbol of that many characters has. */
export function code128Width(characters: number): number {
  return 11 * (characters + 2) + 13
}

interface BarRun {
  bar: boolean
  len: number
}

/** Neighbouring modules of one kind together, to be drawn as one block. */
export function modulesToRuns(modules: string): BarRun[] {
  return (modules.match(/1+|0+/g) ?? []).map((run) => ({ bar: run.startsWith('1'), len: run.length }))
}

/** Where the bars of a code stand between two quiet zones, in modules. */
export function barsOf(
  code: string,
  quietZone: number,
): { width: number; bars: { x: number; width: number }[] } {
  const bars = []
  let x = quietZone
  for (const { bar, len } of modulesToRuns(barcodeModules(code))) {
    if (bar) bars.push({ x, width: len })
    x += len
  }
  return { width: x + quietZone, bars }
}

const START_B = 104
const STOP = 106

/** By symbol value: the widths of bars and spaces in turn, in modules. */
const CODE128_PATTERNS: readonly string[] = [
  '212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212',
  '112232 122132 122231 113222 123122 123221 223211 221132 221231 213212 223112 312131',
  '311222 321122 321221 312212 322112 322211 212123 212321 232121 111323 131123 131321',
  '112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121',
  '313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111',
  '314111 221411 431111 111224 111422 121124 121421 141122 141221 112214 112412 122114',
  '122411 142112 142211 241211 221114 413111 241112 134111 111242 121142 121241 114212',
  '124112 124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113',
  '114311 411113 411311 113141 114131 311141 411131 211412 211214 211232 2331112',
].flatMap((row) => row.split(' '))

/** The left-hand patterns of odd parity; the others are made from them. */
const LEFT_PATTERNS = [
  '0001101',
  '0011001',
  '0010011',
  '0111101',
  '0100011',
  '0110001',
  '0101111',
  '0111011',
  '0110111',
  '0001011',
]

/** The first digit has no bars of its own: it shows in which patterns the next six are drawn. */
const FIRST_DIGIT_PARITIES = [
  'LLLLLL',
  'LLGLGG',
  'LLGGLG',
  'LLGGGL',
  'LGLLGG',
  'LGGLLG',
  'LGGGLL',
  'LGLGLG',
  'LGLGGL',
  'LGGLGL',
]

function leftPattern(digit: number, isEven: boolean): string {
  const odd = LEFT_PATTERNS[digit] ?? ''
  return isEven ? [...invert(odd)].reverse().join('') : odd
}

const invert = (modules: string) => Array.from(modules, (one) => (one === '1' ? '0' : '1')).join('')

const toModules = (widths: string) =>
  Array.from(widths, (width, index) => (index % 2 === 0 ? '1' : '0').repeat(Number(width))).join('')
