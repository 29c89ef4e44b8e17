/** Warns that the cart already settles another booking. No booking can reach the cart yet, so it never shows. */
export function ServiceBlockDialog() {
  return null
}
