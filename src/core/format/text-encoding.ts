const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'

const VALUES = new Map(Array.from(ALPHABET, (character, value) => [character.charCodeAt(0), value]))

const encoder = new TextEncoder()
const decoder = new TextDecoder()

/** Base64 for addresses and file names, without padding. */
export function encodeBase64Url(bytes: Uint8Array): string {
  let text = ''
  for (let index = 0; index < bytes.length; index += 3) {
    const [first = 0, second = 0, third = 0] = bytes.subarray(index, index + 3)
    const group = (first << 16) | (second << 8) | third
    const characters = Math.min(bytes.length - index, 3) + 1
    for (let place = 0; place < characters; place++) text += ALPHABET.charAt((group >> (18 - 6 * place)) & 63)
  }
  return text
}

/** Gives null for a text that is not base64url. Padding at the end is ignored. */
export function decodeBase64Url(text: string): Uint8Array<ArrayBuffer> | null {
  let length = text.length
  while (length > 0 && text[length - 1] === '=') length--
  if (length % 4 === 1) return null

  const bytes = new Uint8Array(Math.floor((length * 3) / 4))
  let held = 0
  let heldBits = 0
  let written = 0
  for (let index = 0; index < length; index++) {
    const value = VALUES.get(text.charCodeAt(index))
    if (value === undefined) return null
    held = ((held << 6) | value) & 0x3fff
    heldBits += 6
    if (heldBits >= 8) {
      heldBits -= 8
      bytes[written++] = held >> heldBits
    }
  }
  return bytes
}

export function utf8Encode(text: string): Uint8Array<ArrayBuffer> {
  return encoder.encode(text)
}

/** Never fails: what is not UTF-8 becomes U+FFFD, and a byte-order mark at the start is dropped. */
export function utf8Decode(bytes: Uint8Array): string {
  return decoder.decode(bytes)
}
