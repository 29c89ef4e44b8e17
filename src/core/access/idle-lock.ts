import { useEffect } from 'react'
import { appState, onAppStateChange } from '../../platform/app-state'
import { MINUTE } from '../format/day'
import { useAppStore } from '../shop/app-store'

/** The choices of `idleLockMinutes`; 0 is off. */
export const IDLE_LOCK_OPTIONS = [0, 1, 5, 15] as const

const POLL_INTERVAL = 10_000

let touchedAt = Date.now()

/** To call at the start of every touch, and when a hand has typed: a scanner does without anyone being there. */
export function noteTouch(at = Date.now()): void {
  touchedAt = at
}

function lastTouch(): number {
  return touchedAt
}

/** A clock set back by as much locks too: else nothing would until it has caught up. */
function isIdle(now: number, touched: number, minutes: number): boolean {
  return minutes > 0 && Math.abs(now - touched) >= minutes * MINUTE
}

/** Locks an unlocked app that nobody has touched for as many minutes as the settings say. */
export function useIdleLock(): void {
  const minutes = useAppStore((state) => state.settings.idleLockMinutes)
  const locked = useAppStore((state) => state.locked)
  const lock = useAppStore((state) => state.lock)

  useEffect(() => {
    if (minutes <= 0 || locked) return undefined
    return watchIdleness(minutes, lock)
  }, [minutes, locked, lock])
}

/**
 * Gives the way to stop watching. As a rule time in the background is not idle time, as the auto lock decides about
 * that; `countsAway` is for what stands open while the app is locked already.
 */
export function watchIdleness(minutes: number, lock: () => void, { countsAway = false } = {}): () => void {
  noteTouch()
  const look = () => {
    if (appState() === 'active' && isIdle(Date.now(), lastTouch(), minutes)) lock()
  }
  const timer = setInterval(look, POLL_INTERVAL)
  const unsubscribe = onAppStateChange((state) => {
    if (countsAway) look()
    else if (state === 'active') noteTouch()
  })
  return () => {
    clearInterval(timer)
    unsubscribe()
  }
}
