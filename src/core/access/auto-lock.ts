import { useEffect, useRef } from 'react'
import { type AppState, onAppStateChange } from '../../platform/app-state'
import { MINUTE } from '../format/day'
import { useAppStore } from '../shop/app-store'

/** Locks when the app comes back after as many minutes in the background as the settings say. */
export function useAutoLock(): void {
  const minutes = useAppStore((state) => state.settings.autoLockMinutes)
  const lock = useAppStore((state) => state.lock)
  // Outlives a change of the setting while the app is away.
  const leftAt = useRef<number | null>(null)

  useEffect(
    () =>
      onAppStateChange((state) => {
        const now = Date.now()
        if (locksOnReturn(state, leftAt.current, now, minutes)) lock()
        leftAt.current = state === 'background' ? now : null
      }),
    [minutes, lock],
  )
}

/** `leftAt` is when the app went to the background, null while it has not. A clock set back locks too. */
export function locksOnReturn(state: AppState, leftAt: number | null, now: number, minutes: number): boolean {
  return state === 'active' && leftAt !== null && minutes > 0 && Math.abs(now - leftAt) >= minutes * MINUTE
}
