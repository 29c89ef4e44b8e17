import { type ReactNode, useState } from 'react'
import { pickFile } from '../../platform/files/file-picker'
import { type Area, encodePicture } from '../../platform/files/pictures'
import { type CameraRequest, CameraSheet } from './camera-sheet'
import { type CropRequest, CropSheet } from './crop-sheet'
import { PhotoError } from './photo-error'
import { makeLogo, makeQrisImage, makeThumbnail, type Shrink } from './photo-sizes'

export type PhotoSource = 'camera' | 'library'

/** Gives a data URL, or null when the user leaves. Run it in an action that knows `PHOTO_REFUSALS`. */
type Picker = (source: PhotoSource) => Promise<string | null>

interface PhotoPickers {
  /** A square JPEG thumbnail. */
  pickPhoto: Picker
  /** A JPEG that is sharp enough to be scanned from the screen. */
  pickQrisImage: Picker
  /** A PNG, which the printer can read. */
  pickLogo: Picker
  /** The camera and the crop step, to be drawn anywhere in the page. */
  sheets: ReactNode
}

/** From the camera or the library, through a crop step, to a picture small enough for a row. */
export function usePhotoPickers(): PhotoPickers {
  const [camera, setCamera] = useState<CameraRequest | null>(null)
  const [crop, setCrop] = useState<CropRequest | null>(null)

  const takePhoto = () =>
    new Promise<Blob | null>((onDone, onFail) => setCamera({ onDone, onFail })).finally(() => setCamera(null))

  const cropAndShrink = async (file: Blob, isSquare: boolean, shrink: Shrink) => {
    // It is turned upright by the rotation that the file stores.
    const picture = await createImageBitmap(file)
    const url = URL.createObjectURL(file)
    try {
      const size = { width: picture.width, height: picture.height }
      const area = await new Promise<Area | null>((onDone) => setCrop({ url, size, isSquare, onDone }))
      return area && shrink((part, encoding) => encodePicture(picture, part, encoding), area)
    } finally {
      setCrop(null)
      picture.close()
      URL.revokeObjectURL(url)
    }
  }

  const pick = async (source: PhotoSource, isSquare: boolean, shrink: Shrink) => {
    try {
      const file = await (source === 'camera' ? takePhoto() : pickFile({ accept: 'image/*' }))
      return file && (await cropAndShrink(file, isSquare, shrink))
    } catch (error) {
      throw error instanceof PhotoError ? error : new PhotoError('failed')
    }
  }

  return {
    pickPhoto: (source) => pick(source, true, makeThumbnail),
    pickQrisImage: (source) => pick(source, false, makeQrisImage),
    pickLogo: (source) => pick(source, false, makeLogo),
    sheets: (
      <>
        <CameraSheet request={camera} />
        <CropSheet request={crop} />
      </>
    ),
  }
}
