import { decodeBase64Url } from '../../core/format/text-encoding'
import { toRaster } from './dithering'
import { decodePng, type RgbaImage } from './png-reader'
import type { Raster } from './raster'

/** The most dots that a logo takes, by paper width in millimetres. */
const LOGO_MAX = {
  58: { width: 256, height: 160 },
  80: { width: 320, height: 200 },
} as const

/** The shop logo as the printer takes it; null when there is none or it cannot be read: the receipt goes without. */
export function logoRasterFor(dataUrl: string, paperWidthMm: number, small = false): Raster | null {
  if (!dataUrl) return null
  if (last?.dataUrl !== dataUrl || last.paperWidthMm !== paperWidthMm || last.small !== small) {
    last = { dataUrl, paperWidthMm, small, raster: render(dataUrl, paperWidthMm, small) }
  }
  return last.raster
}

export function decodePngDataUri(dataUrl: string): RgbaImage | null {
  const payload = /^data:image\/png;base64,(.*)$/s.exec(dataUrl)?.[1]
  const bytes = payload && decodeBase64Url(payload.replaceAll('+', '-').replaceAll('/', '_'))
  if (!bytes) return null
  try {
    return decodePng(bytes)
  } catch {
    return null
  }
}

interface Rendered {
  dataUrl: string
  paperWidthMm: number
  small: boolean
  raster: Raster | null
}

// A shop has one logo and one printer, so one picture spares almost every decoding.
let last: Rendered | undefined

function render(dataUrl: string, paperWidthMm: number, small: boolean): Raster | null {
  const image = decodePngDataUri(dataUrl)
  if (!image) return null
  const { width, height } = LOGO_MAX[paperWidthMm === 80 ? 80 : 58]
  return small
    ? toRaster(image, Math.round(width / 16) * 8, Math.round(height / 2))
    : toRaster(image, width, height)
}
