import nunito400 from '@fontsource/nunito/files/nunito-latin-400-normal.woff2?url'
import nunito500 from '@fontsource/nunito/files/nunito-latin-500-normal.woff2?url'
import nunito600 from '@fontsource/nunito/files/nunito-latin-600-normal.woff2?url'
import nunito700 from '@fontsource/nunito/files/nunito-latin-700-normal.woff2?url'
import nunito800 from '@fontsource/nunito/files/nunito-latin-800-normal.woff2?url'
import playfair400 from '@fontsource/playfair-display/files/playfair-display-latin-400-normal.woff2?url'
import playfair500 from '@fontsource/playfair-display/files/playfair-display-latin-500-normal.woff2?url'
import playfair600 from '@fontsource/playfair-display/files/playfair-display-latin-600-normal.woff2?url'
import playfair700 from '@fontsource/playfair-display/files/playfair-display-latin-700-normal.woff2?url'
import playfair800 from '@fontsource/playfair-display/files/playfair-display-latin-800-normal.woff2?url'
import jakarta400 from '@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-400-normal.woff2?url'
import jakarta500 from '@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-500-normal.woff2?url'
import jakarta600 from '@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-600-normal.woff2?url'
import jakarta700 from '@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-700-normal.woff2?url'
import jakarta800 from '@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-800-normal.woff2?url'
import grotesk400 from '@fontsource/space-grotesk/files/space-grotesk-latin-400-normal.woff2?url'
import grotesk500 from '@fontsource/space-grotesk/files/space-grotesk-latin-500-normal.woff2?url'
import grotesk600 from '@fontsource/space-grotesk/files/space-grotesk-latin-600-normal.woff2?url'
import grotesk700 from '@fontsource/space-grotesk/files/space-grotesk-latin-700-normal.woff2?url'
import { useAppStore } from '../core/shop/app-store'
import { wait } from '../platform/wait'
import { brandFamily, customFamily, isCustomFont, usesBrandFont } from './fonts'
import { posTheme } from './looks'

/**
 * Makes all faces known and waits for those that the look in use begins with. Every other face
 * arrives when a text first asks for it, so that a cheap phone does not wait for nineteen files.
 */
export async function loadFonts(): Promise<'loaded' | 'failed'> {
  registerFaces()
  const { font } = posTheme(useAppStore.getState().settings.posTheme)
  // The splash and every input are set in 500, the keys of the lock screen in 800.
  const names = new Set(
    ['400', '500', '800', font.label, font.heading].map((weight) => faceOf(font.family, weight)),
  )
  const loads = Promise.all([...names].flatMap((name) => (name ? [document.fonts.load(`16px ${name}`)] : [])))
  return Promise.race([loads.then(() => 'loaded' as const, failed), wait(PATIENCE).then(failed)])
}

// A shop must open though its fonts never come.
const PATIENCE = 3000

const FACES = {
  PlusJakartaSans_400Regular: jakarta400,
  PlusJakartaSans_500Medium: jakarta500,
  PlusJakartaSans_600SemiBold: jakarta600,
  PlusJakartaSans_700Bold: jakarta700,
  PlusJakartaSans_800ExtraBold: jakarta800,
  PlayfairDisplay_400Regular: playfair400,
  PlayfairDisplay_500Medium: playfair500,
  PlayfairDisplay_600SemiBold: playfair600,
  PlayfairDisplay_700Bold: playfair700,
  PlayfairDisplay_800ExtraBold: playfair800,
  SpaceGrotesk_400Regular: grotesk400,
  SpaceGrotesk_500Medium: grotesk500,
  SpaceGrotesk_600SemiBold: grotesk600,
  SpaceGrotesk_700Bold: grotesk700,
  Nunito_400Regular: nunito400,
  Nunito_500Medium: nunito500,
  Nunito_600SemiBold: nunito600,
  Nunito_700Bold: nunito700,
  Nunito_800ExtraBold: nunito800,
}

let isRegistered = false

function registerFaces() {
  if (isRegistered) return
  isRegistered = true
  for (const [name, url] of Object.entries(FACES)) {
    // The face serves every weight: its name holds the weight, and the browser must not thicken it again.
    document.fonts.add(new FontFace(name, `url(${url})`, { weight: '1 1000', display: 'swap' }))
  }
}

function faceOf(family: string, weight: string): string | undefined {
  if (usesBrandFont(family)) return brandFamily(weight)
  return isCustomFont(family) ? customFamily(family, weight) : undefined
}

const failed = () => 'failed' as const
