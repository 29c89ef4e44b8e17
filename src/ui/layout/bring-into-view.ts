/** The `ref` of something that appears at the end of a page, which on a phone is out of sight. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'center' })
}

/** The `ref` of something that must be seen whole as it appears: the page moves no further than it has to. */
export function showWhole(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'nearest' })
}

/** The `ref` of something that opens and may go on growing, as what it shows arrives: it stays in sight whole. */
export function keepWhole(element: HTMLElement | null): (() => void) | undefined {
  if (!element) return undefined
  const growth = new ResizeObserver(() => showWhole(element))
  growth.observe(element)
  return () => growth.disconnect()
}
