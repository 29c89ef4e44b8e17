/** The `ref` of something that appears at the end of a page, which on a phone is out of sight. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'center' })
}
