import { brandFamily } from '../../theme/fonts'

const SPLASH_FADE_MS = 300
/** From its first frame to the end of its fading. */
const SPLASH_MIN_MS = 600

// The page brings the splash along, so that it stands there while the app's program still arrives.
const findSplash = () => document.getElementById('splash')

/** Writes what stands under the mark, now that the app draws and has its fonts. */
export function captionSplash(text: string): void {
  const splash = findSplash()
  // Whatever fails from here on, the app itself tells.
  splash?.querySelector('button')?.remove()
  const caption = splash?.querySelector('span')
  if (!caption) return
  caption.style.fontFamily = brandFamily('500')
  caption.textContent = text
}

/** Uncovers the app once the splash has been seen for a moment. */
export function endSplash(): void {
  const seenAt = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0
  const rest = Math.max(0, seenAt + SPLASH_MIN_MS - SPLASH_FADE_MS - performance.now())
  setTimeout(() => findSplash()?.classList.add('leaving'), rest)
  setTimeout(() => findSplash()?.remove(), rest + SPLASH_FADE_MS + 20)
}
