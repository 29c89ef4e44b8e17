import { isDeviceFull } from './device-full'

/** Keeps the app on the device, so that it starts without a network. */
export async function keepOffline(): Promise<void> {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return
  try {
    await navigator.serviceWorker.register('/sw.js', { type: 'module' })
  } catch {
    // Without it the app works as long as its server does; the next start tries again.
  }
}

/**
 * Fetches the version that the host has now, for the next start. False when none has arrived whole; rejects when the
 * device has no room for it.
 */
export async function fetchNewVersion(): Promise<boolean> {
  const registration = await navigator.serviceWorker?.getRegistration()
  // Without a network there may still be one that was fetched before.
  await registration?.update().catch(() => {})
  const worker = registration?.installing ?? registration?.waiting
  if (!worker) return false
  let failure: unknown
  const hear = ({ data }: MessageEvent<unknown>) => {
    failure = data
  }
  navigator.serviceWorker.addEventListener('message', hear)
  if (worker.state === 'installing') {
    await new Promise((resolve) => worker.addEventListener('statechange', resolve, { once: true }))
  }
  navigator.serviceWorker.removeEventListener('message', hear)
  if (isDeviceFull(failure)) throw failure
  return worker.state !== 'redundant'
}

/** Whether a part of the app could not be fetched. */
export const isProgramMissing = (error: unknown) =>
  error instanceof Error && /dynamically imported module|preload CSS/.test(error.message)

/** Loads the app again, unless its host is out of reach: then what is open is all there is. */
export async function startAnew(): Promise<void> {
  const answer = await fetch('/sw.js', { method: 'HEAD', cache: 'no-store' }).catch(() => null)
  if (answer?.ok) location.reload()
}

let lastAnswer: boolean | undefined

/** Asks the browser not to clear the shop away when the device runs full. */
export async function keepStorage(): Promise<boolean> {
  lastAnswer = (await navigator.storage.persisted()) || (await navigator.storage.persist())
  return lastAnswer
}

/** What the browser said when it was last asked, as at every start. */
export const wasStorageKept = () => lastAnswer
