/*
 * Shows a picture under a frame that can be dragged, and answers the request with the framed area
 * in whole pixels of that picture. The frame is held in percent, so it does not depend on how
 * large the picture is drawn: the first frame is converted from pixels, and the confirmed one back
 * to them.
 */
import { useState } from 'react'
import { type PercentCrop, ReactCrop } from 'react-image-crop'
import 'react-image-crop/dist/ReactCrop.css'
import { useT } from '../../i18n/use-t'
import type { Area, Size } from '../../platform/files/pictures'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { classNameOf } from '../../ui/layout/class-name'
import { Sheet } from '../../ui/overlays/sheet'
import { centerSquare } from './photo-sizes'

export interface CropRequest {
  /**
   * Has to stay valid until `onDone` is called; the sheet does not revoke it.
   */
  url: string
  /**
   * The picture's real size in pixels, as the percentages are scaled by it.
   */
  size: Size
  isSquare: boolean
  /** Null when the sheet is closed without a choice. */
  onDone: (area: Area | null) => void
}

/** Lets the user frame the part of a picture that is kept. */
export function CropSheet({ request }: { request: CropRequest | null }) {
  const t = useT()
  // Stored with the request it belongs to, so a new request starts from its own first frame
  // without a reset.
  const [moved, setMoved] = useState<{ of: CropRequest; crop: PercentCrop } | null>(null)
  const crop = request && (moved?.of === request ? moved.crop : firstCrop(request))
  return (
    <Sheet
      visible={request !== null}
      onClose={() => request?.onDone(null)}
      title={t('photo.crop')}
      style={BODY}
      footer={
        <Button label={t('photo.use')} onPress={() => request?.onDone(crop && areaOf(crop, request.size))} />
      }
    >
      {request && crop && (
        <ReactCrop
          crop={crop}
          {...(request.isSquare && { aspect: 1 })}
          keepSelection
          ariaLabels={labelsOf(t('photo.cropArea'), t('photo.cropHandle'))}
          className={classNameOf(HANDLES)}
          minWidth={LEAST_SIDE}
          minHeight={LEAST_SIDE}
          onChange={(_, next) => setMoved({ of: request, crop: next })}
        >
          <img
            src={request.url}
            alt={t('photo.title')}
            className={classNameOf(PICTURE)}
            style={fitted(request.size)}
          />
        </ReactCrop>
      )}
    </Sheet>
  )
}

/** The library's own are English. */
function labelsOf(cropArea: string, handle: string) {
  const corners = { nwDragHandle: handle, neDragHandle: handle, seDragHandle: handle, swDragHandle: handle }
  const edges = { nDragHandle: handle, eDragHandle: handle, sDragHandle: handle, wDragHandle: handle }
  return { cropArea, ...corners, ...edges }
}

/**
 * A square in a 4000x3000 picture starts at x 12.5%, y 0%, width 75% and height 100%: equal in
 * pixels, though not in percent.
 */
function firstCrop({ size, isSquare }: CropRequest): PercentCrop {
  const area = isSquare ? centerSquare(size.width, size.height) : { ...size, originX: 0, originY: 0 }
  return {
    unit: '%',
    x: (area.originX / size.width) * 100,
    y: (area.originY / size.height) * 100,
    width: (area.width / size.width) * 100,
    height: (area.height / size.height) * 100,
  }
}

/**
 * Reverses `firstCrop`: 12.5% of 4000 is 500 again. The sides are at least 1, so that rounding
 * cannot leave an empty area.
 */
function areaOf(crop: PercentCrop, { width, height }: Size): Area {
  const pixels = (percent: number, side: number) => Math.round((percent / 100) * side)
  return {
    originX: pixels(crop.x, width),
    originY: pixels(crop.y, height),
    width: Math.max(pixels(crop.width, width), 1),
    height: Math.max(pixels(crop.height, height), 1),
  }
}

/** As large as the sheet allows, a small picture too: the frame is dragged with a finger. */
const fitted = ({ width, height }: Size) => ({
  width: `min(440px, 100vw - 56px, 52dvh * ${width / height})`,
  aspectRatio: `${width} / ${height}`,
})

/**
 * Measured on the screen, not in the picture's own pixels.
 */
const LEAST_SIDE = 24
// The handles stand out over the edges of the picture.
const BODY: Style = { alignItems: 'center', paddingTop: 16 }
/**
 * The names are custom properties that the library's stylesheet reads.
 */
const HANDLES: Style = { '--rc-drag-handle-bg-colour': '#ffffff', '--rc-border-color': '#555555' }
/**
 * Shows through where a picture is transparent.
 */
const PICTURE: Style = { backgroundColor: '#ffffff' }
