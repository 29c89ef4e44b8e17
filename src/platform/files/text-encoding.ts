/**
 * The text of a file from anywhere: UTF-8, UTF-16 with its byte-order mark, or else Windows-1252, in which
 * spreadsheets save a plain CSV file. Throws for a file of another kind, such as the workbook itself.
 */
export function decodeText(bytes: ArrayBuffer): string {
  const text = decode(bytes)
  if (text.includes('\0')) throw new TypeError('Not a text file')
  return text
}

function decode(bytes: ArrayBuffer): string {
  const [first, second] = new Uint8Array(bytes.slice(0, 2))
  if (first === 0xff && second === 0xfe) return new TextDecoder('utf-16le').decode(bytes)
  if (first === 0xfe && second === 0xff) return new TextDecoder('utf-16be').decode(bytes)
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('windows-1252').decode(bytes)
  }
}
