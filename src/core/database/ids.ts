import { randomBytes } from '../access/secrets'

// Base 32 without I, L, O and U, in ascending order, so that ids sort by their time.
const ALPHABET = '0123456789ABCDEFGHJKMNPQRSTVWXYZ'
const TIME_LENGTH = 10
const RANDOM_BYTES = 10
const MAX_TIME = 2 ** 48 - 1

/** A new row id. Ids sort by the millisecond in which they were made, and by chance within it. */
export function newId(): string {
  return createUlid(nextRandomBytes)
}

export function createUlid(randomSource: (count: number) => Uint8Array, time = Date.now()): string {
  return encodeTime(time) + encodeRandom(randomSource(RANDOM_BYTES))
}

export function encodeTime(time: number): string {
  if (!Number.isInteger(time) || time < 0 || time > MAX_TIME) {
    throw new RangeError(`ULID time out of range: ${time}`)
  }
  let text = ''
  // Division, as a time has more bits than the bitwise operators take.
  for (let rest = time; text.length < TIME_LENGTH; rest = Math.floor(rest / 32)) {
    text = ALPHABET.charAt(rest % 32) + text
  }
  return text
}

export function encodeRandom(bytes: Uint8Array): string {
  if (bytes.length !== RANDOM_BYTES) throw new RangeError('ULID needs exactly 10 random bytes')
  let text = ''
  let held = 0
  let heldBits = 0
  for (const byte of bytes) {
    held = ((held << 8) | byte) & 0xfff
    heldBits += 8
    while (heldBits >= 5) {
      heldBits -= 5
      text += ALPHABET.charAt((held >> heldBits) & 31)
    }
  }
  return text
}

// Asking for random bytes takes ten times as long as the rest of an id: many ids share what one request gives.
const POOL_SIZE = 100 * RANDOM_BYTES
let pool = new Uint8Array(0)
let used = 0

/** Every byte serves once. */
function nextRandomBytes(count: number): Uint8Array {
  if (used + count > pool.length) {
    pool = randomBytes(POOL_SIZE)
    used = 0
  }
  used += count
  return pool.subarray(used - count, used)
}
