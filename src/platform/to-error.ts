/** Anything can be thrown; what shows or passes on a failure wants an error. */
export function toError(thrown: unknown): Error {
  return thrown instanceof Error ? thrown : new Error(String(thrown))
}
