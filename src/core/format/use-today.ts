import { useState, useSyncExternalStore } from 'react'
import { onAppStateChange } from '../../platform/app-state'
import { MINUTE, startOfDay } from './day'

/** Local midnight of the present day. The caller is drawn again when another day begins, also while it is in sight. */
export function useToday(): number {
  return useSyncExternalStore(watchClock, presentDay)
}

/**
 * The day or the month that a page shows, by its beginning: the present one, which moves on with the calendar,
 * until the user leafs to another, which stays.
 */
export function useShownPeriod(present: number): [shown: number, show: (start: number) => void] {
  const [chosen, setChosen] = useState<number | null>(null)
  return [chosen ?? present, (start) => setChosen(start === present ? null : start)]
}

const presentDay = () => startOfDay(Date.now())

/** By the minute, as a timer for midnight would be late by as long as the device has slept. */
function watchClock(check: () => void): () => void {
  const timer = setInterval(check, MINUTE)
  const stopListening = onAppStateChange(check)
  return () => {
    clearInterval(timer)
    stopListening()
  }
}
