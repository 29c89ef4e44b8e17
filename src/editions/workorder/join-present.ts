/** Leaves out what is missing or empty. */
export function joinPresent(
  parts: readonly (string | number | false | null | undefined)[],
  between = ' · ',
): string {
  return parts.filter(Boolean).join(between)
}
