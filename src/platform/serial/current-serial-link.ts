import type { SerialLink } from './serial-link'
import { createWebSerialLink } from './web-serial-link'

let current: SerialLink | null = createWebSerialLink()

/** Null where nothing can reach a serial device. */
export const serialLink = (): SerialLink | null => current

/** Puts another link in the place of the browser's own. */
export function setSerialLink(link: SerialLink | null): void {
  current = link
}
