/** Keeps the app on the device, so that it starts without a network. */
export async function keepOffline(): Promise<void> {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return
  try {
    await navigator.serviceWorker.register('/sw.js', { type: 'module' })
  } catch {
    // Without it the app works as long as its server does; the next start tries again.
  }
}

/** Asks the browser not to clear the shop away when the device runs full. */
export async function keepStorage(): Promise<boolean> {
  return (await navigator.storage.persisted()) || navigator.storage.persist()
}
