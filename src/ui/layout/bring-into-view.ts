/** The `ref` of something that appears at the end of a page, which on a phone is out of sight. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'center' })
}

/** The `ref` of something that must be seen whole as it appears: the page moves no further than it has to. */
export function showWhole(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'nearest' })
}
