import { useEffect, useState, useSyncExternalStore } from 'react'
import { appState, onAppStateChange } from '../app-state'

/** "unavailable": there is none, or another program holds it. */
export type CameraStatus = 'unknown' | 'askable' | 'denied' | 'unavailable' | 'granted'

interface Camera {
  status: CameraStatus
  /** Null until the picture runs. */
  stream: MediaStream | null
  /** Starts it once more, and lets the browser ask the user where it still may. */
  ask(): void
}

/** The back camera. It runs while it is wanted and the app is in sight, and asks nobody unbidden. */
export function useCamera(isWanted: boolean, { asksAtOnce = false } = {}): Camera {
  const [state, setState] = useState(OFF)
  const [asks, setAsks] = useState(0)
  // Whoever comes back from the settings finds the permission read again.
  const isInSight = useSyncExternalStore(onAppStateChange, appState) === 'active'
  if (!isWanted && asks > 0) setAsks(0)

  useEffect(() => {
    if (!isWanted || !isInSight) return
    const run = new AbortController()
    void runCamera(asksAtOnce || asks > 0, run.signal, (next) => run.signal.aborted || setState(next))
    return () => {
      run.abort()
      setState(OFF)
    }
  }, [isWanted, isInSight, asksAtOnce, asks])

  return { ...state, ask: () => setAsks((count) => count + 1) }
}

export function hasTorch(stream: MediaStream): boolean {
  const capabilities = stream.getVideoTracks()[0]?.getCapabilities?.() ?? {}
  return 'torch' in capabilities && Boolean(capabilities.torch)
}

export function setTorch(stream: MediaStream, isOn: boolean): void {
  if (!hasTorch(stream)) return
  const torch: MediaTrackConstraintSet & { torch: boolean } = { torch: isOn }
  // It is refused when the camera is just being closed, which puts the light out anyway.
  stream
    .getVideoTracks()[0]
    ?.applyConstraints({ advanced: [torch] })
    .catch(() => undefined)
}

type State = Omit<Camera, 'ask'>

const OFF: State = { status: 'unknown', stream: null }

// The thin bars of a small label need more than the 640 pixels that a browser gives by itself.
const BACK_CAMERA: MediaStreamConstraints = {
  video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
}

async function runCamera(mayAsk: boolean, signal: AbortSignal, show: (state: State) => void) {
  const permission = await navigator.permissions?.query({ name: 'camera' }).catch(() => undefined)
  const withoutPicture = (status: CameraStatus) => show({ status, stream: null })
  if (signal.aborted) return
  if (!mayAsk && permission?.state !== 'granted') {
    withoutPicture(permission?.state === 'denied' ? 'denied' : 'askable')
    permission?.addEventListener('change', () => void runCamera(false, signal, show), { signal, once: true })
    return
  }
  withoutPicture(permission?.state === 'granted' ? 'granted' : 'unknown')
  try {
    const stream = await navigator.mediaDevices.getUserMedia(BACK_CAMERA)
    const stop = () => {
      for (const track of stream.getTracks()) track.stop()
    }
    if (signal.aborted) return stop()
    signal.addEventListener('abort', stop)
    stream.getVideoTracks()[0]?.addEventListener('ended', () => withoutPicture('unavailable'))
    show({ status: 'granted', stream })
  } catch (error) {
    if (!(error instanceof DOMException && error.name === 'NotAllowedError')) withoutPicture('unavailable')
    // A question that was only put aside may be asked again.
    else withoutPicture(permission?.state === 'prompt' ? 'askable' : 'denied')
  }
}
