/** Whether a write has failed because the device, or the browser's share of it, has no room left. */
export function isDeviceFull(error: unknown): boolean {
  if (!(error instanceof Error)) return false
  // Between workers only the message goes.
  return error.name === 'QuotaExceededError' || SIGNS.test(error.message) || isDeviceFull(error.cause)
}

// The engine calls it a disk error when the private files refuse to grow.
const SIGNS = /storage quota|No space|write\(\) failure|disk I\/O error|disk is full/
