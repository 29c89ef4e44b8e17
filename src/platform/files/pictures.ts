export interface Size {
  width: number
  height: number
}

/** A part of a picture, in its pixels. */
export interface Area extends Size {
  originX: number
  originY: number
}

/** How a picture is written: a JPEG has a quality between 0 and 1, a PNG has none. */
export interface Encoding extends Size {
  type: 'image/jpeg' | 'image/png'
  quality?: number
}

/** The area of the picture at another size, as a data URL. */
export function encodePicture(picture: CanvasImageSource, area: Area, encoding: Encoding): string {
  const { width, height, type, quality } = encoding
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to draw on')
  if (type === 'image/jpeg') {
    // What is transparent would turn black.
    context.fillStyle = '#ffffff'
    context.fillRect(0, 0, width, height)
  }
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, area.originX, area.originY, area.width, area.height, 0, 0, width, height)
  return canvas.toDataURL(type, quality)
}

/** What a video shows at this moment, at its full size. */
export function snapshotOf(video: HTMLVideoElement): Promise<Blob> {
  const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight)
  canvas.getContext('2d')?.drawImage(video, 0, 0)
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 1 })
}
