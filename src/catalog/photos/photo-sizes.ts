import type { Area, Encoding, Size } from '../../platform/files/pictures'
import { PhotoError } from './photo-error'

const THUMBNAIL_SIZE = 320
const QRIS_MAX_WIDTH = 900

/** Writes an area of the picked picture as a data URL. */
type Encode = (area: Area, encoding: Encoding) => string

/** Pictures live in rows and travel in backups, so each kind is shrunk until it fits its budget. */
export type Shrink = (encode: Encode, area: Area) => string

export const makeThumbnail: Shrink = (encode, area) => {
  const center = centerSquare(area.width, area.height)
  const square = { ...center, originX: area.originX + center.originX, originY: area.originY + center.originY }
  const size = { width: THUMBNAIL_SIZE, height: THUMBNAIL_SIZE }
  return firstThatFits(60_000, [0.6, 0.45, 0.3], (quality) =>
    encode(square, { ...size, type: 'image/jpeg', quality }),
  )
}

export const makeQrisImage: Shrink = (encode, area) =>
  firstThatFits(700_000, [0.85, 0.7, 0.55], (quality) =>
    encode(area, { ...shrunk(area, QRIS_MAX_WIDTH / area.width), type: 'image/jpeg', quality }),
  )

export const makeLogo: Shrink = (encode, area) =>
  firstThatFits(400_000, [512, 360, 256], (side) =>
    encode(area, { ...shrunk(area, side / Math.max(area.width, area.height)), type: 'image/png' }),
  )

/** The largest square in the middle. */
export function centerSquare(width: number, height: number): Area {
  const side = Math.min(width, height)
  return {
    originX: Math.floor((width - side) / 2),
    originY: Math.floor((height - side) / 2),
    width: side,
    height: side,
  }
}

/** The limit counts base64 characters. The last attempt stands even when it is still too long. */
function firstThatFits(limit: number, steps: readonly number[], attempt: (step: number) => string): string {
  let url = ''
  for (const step of steps) {
    url = attempt(step)
    if (lengthOf(url) > 0 && lengthOf(url) <= limit) break
  }
  if (lengthOf(url) === 0) throw new PhotoError('failed')
  return url
}

const lengthOf = (url: string) => url.length - url.indexOf(',') - 1

function shrunk({ width, height }: Size, factor: number): Size {
  const scale = (side: number) => Math.max(1, Math.round(side * Math.min(factor, 1)))
  return { width: scale(width), height: scale(height) }
}
