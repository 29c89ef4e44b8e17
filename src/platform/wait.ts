/**
 * Resolves from a timer, so even zero lets pending microtasks run first.
 */
export function wait(milliseconds = 0): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds))
}
