/*
 * Shows the live camera picture in a sheet and answers the request with a photo, with null when it
 * is closed, or with an error. The request drives everything: while it is null the sheet is hidden
 * and the camera hook is told to stay off. The hook's stream is attached to the video element, and
 * the shutter button waits until that stream plays.
 */
import { useEffect, useRef, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { useCamera } from '../../platform/camera/use-camera'
import { snapshotOf } from '../../platform/files/pictures'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { classNameOf } from '../../ui/layout/class-name'
import { Sheet } from '../../ui/overlays/sheet'
import { PhotoError } from './photo-error'

export interface CameraRequest {
  /** Null when the sheet is closed without a photo. */
  onDone: (photo: Blob | null) => void
  /**
   * The photo pickers pass a promise's resolve and reject here, so only the first answer counts.
   */
  onFail: (error: unknown) => void
}

/** The viewfinder. A file field could open the system's camera too, but never tells that it was refused. */
export function CameraSheet({ request }: { request: CameraRequest | null }) {
  const t = useT()
  const video = useRef<HTMLVideoElement>(null)
  const { status, stream } = useCamera(request !== null, { asksAtOnce: true })
  // Holds the stream itself, not a flag, so a new stream locks the button again until its own
  // picture runs.
  const [playing, setPlaying] = useState<MediaStream | null>(null)

  useEffect(() => {
    if (status === 'askable' || status === 'denied') request?.onFail(new PhotoError('permission'))
    if (status === 'unavailable') request?.onFail(new PhotoError('failed'))
  }, [request, status])
  useEffect(() => {
    // `srcObject` takes an object, so it is set on the element; null detaches the old stream.
    if (video.current) video.current.srcObject = stream
  }, [stream])

  const shoot = async () => {
    if (request && video.current) await snapshotOf(video.current).then(request.onDone, request.onFail)
  }
  return (
    <Sheet
      visible={request !== null}
      onClose={() => request?.onDone(null)}
      title={t('photo.camera')}
      footer={
        <Button
          label={t('photo.camera')}
          icon="camera"
          disabled={!stream || playing !== stream}
          onPress={shoot}
        />
      }
    >
      <video
        ref={video}
        autoPlay
        muted
        playsInline
        onPlaying={() => setPlaying(stream)}
        className={classNameOf(useStyles().view)}
      />
    </Sheet>
  )
}

const useStyles = makeStyles(({ r }) => ({
  view: { width: '100%', height: '52dvh', borderRadius: r.md, backgroundColor: '#000000' },
}))
