/*
 * Draws the cover with the mark and the tagline while the app starts, and leaves in two steps once
 * `ready` is true: first the leaving class, then the call of `onDone`. Both steps are timed from
 * the mount, so a quick start still shows the splash for its shortest time. The parent has to
 * remove it; nothing here does.
 */
import { useEffect, useRef, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { prefersReducedMotion } from '../../platform/reduced-motion'
import { Colors } from '../../theme/colors/base-colors'
import type { ThemeColors } from '../../theme/colors/theme-colors'
import { brandFamily, textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { systemScheme } from '../../theme/system-scheme'
import { classNameOf } from '../../ui/layout/class-name'
import { MARK } from '../../ui/pictures/brand-mark'
import './splash.css'

const SPLASH_FADE_MS = 300
const SPLASH_MIN_MS = 600

interface AppSplashProps {
  /** Start-up has ended, well or badly. */
  ready: boolean
  /** Called once, when the splash may be taken away. */
  onDone(): void
}

/** Covers the app from its first drawing until there is something to see. */
export function AppSplash({ ready, onDone }: AppSplashProps) {
  const t = useT()
  const [isLeaving, setLeaving] = useState(false)
  const [mountedAt] = useState(() => performance.now())
  // Keeps the function of the first drawing. A parent may pass a new one each time without
  // restarting the timers, but the later ones are not called.
  const done = useRef(onDone)
  const { ground, gradient } = GROUNDS[systemScheme()]

  useEffect(() => {
    // The colour that stood here since the page arrived has done its work.
    const frame = requestAnimationFrame(() => document.getElementById('first-paint')?.remove())
    return () => cancelAnimationFrame(frame)
  }, [])

  useEffect(() => {
    if (!ready) return undefined
    // The shortest time includes the fade, so leaving starts 300 ms after the mount at the
    // earliest. Ready at 100 ms waits 200 more; ready at 450 ms waits 0.
    const wait = Math.max(0, SPLASH_MIN_MS - SPLASH_FADE_MS - (performance.now() - mountedAt))
    const leave = setTimeout(() => setLeaving(true), wait)
    const end = setTimeout(() => done.current(), wait + SPLASH_FADE_MS + 20)
    // Stops the steps still pending if the splash is unmounted or `ready` changes first.
    return () => {
      clearTimeout(leave)
      clearTimeout(end)
    }
  }, [ready, mountedAt])

  return (
    <div
      role="img"
      aria-label="Tokova Pocko"
      className={`splash ${isLeaving ? 'splash-leaving' : ''} ${classNameOf(ground)}`}
    >
      <div className={`splash-gradient ${classNameOf(gradient)}`} />
      {!prefersReducedMotion() && <div className="splash-glow" />}
      <svg viewBox="0 0 48 48" width="200" height="200" fill="#ffffff" aria-hidden="true">
        <path d={MARK.awning} />
        <path d={MARK.walls} />
      </svg>
      <span className={`splash-tagline ${classNameOf(TAGLINE)}`}>{t('about.tagline')}</span>
    </div>
  )
}

const groundOf = ({ heroFrom, heroTo }: ThemeColors): { ground: Style; gradient: Style } => ({
  ground: { backgroundColor: heroFrom },
  gradient: { backgroundImage: `linear-gradient(to bottom right, ${heroFrom}, ${heroTo})` },
})
const GROUNDS = { light: groundOf(Colors.light), dark: groundOf(Colors.dark) }
const TAGLINE: Style = { fontFamily: brandFamily('500'), fontSize: textSize(15), letterSpacing: 0.3 }
