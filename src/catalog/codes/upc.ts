import { isValidEan13 } from './barcodes'

/**
 * The other ways in which readers report the same UPC symbol: with thirteen digits, with twelve, and with
 * the eight of its short form. None for any other code.
 */
export function otherUpcForms(code: string): string[] {
  const long = code.length === 8 ? expand(code) : code.length === 12 ? `0${code}` : code
  if (!long.startsWith('0') || !isValidEan13(long)) return []
  const [system, maker, item, check] = [long.slice(1, 2), long.slice(2, 7), long.slice(7, 12), long.slice(12)]
  const short = [
    maker.slice(0, 2) + item.slice(2) + maker.charAt(2),
    `${maker.slice(0, 3)}${item.slice(3)}3`,
    `${maker.slice(0, 4)}${item.slice(4)}4`,
    maker + item.slice(4),
  ]
    .map((digits) => system + digits + check)
    .find((form) => expand(form) === long)
  return [long, long.slice(1), ...(short ? [short] : [])].filter((form) => form !== code)
}

/** The last of the six middle digits tells where the zeros were left out. */
function expand(short: string): string {
  if (!/^[01]\d{7}$/.test(short)) return ''
  const [digits, kind] = [short.slice(1, 6), Number(short.charAt(6))]
  const middle =
    kind <= 2
      ? `${digits.slice(0, 2)}${kind}0000${digits.slice(2)}`
      : kind <= 4
        ? `${digits.slice(0, kind)}00000${digits.slice(kind)}`
        : `${digits}0000${kind}`
  return `0${short.charAt(0)}${middle}${short.charAt(7)}`
}
