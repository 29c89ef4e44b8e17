import { useEffect, useState } from 'react'
import { onAppStateChange } from './app-state'

/**
 * The present time, which moves on so often while the page is in view; null lets it rest. It is read from
 * the clock, so it is right at once after the device has slept. Call it in the small part that shows time.
 */
export function useNow(everyMs: number | null): number {
  const [now, setNow] = useState(() => Date.now())
  useEffect(() => {
    if (everyMs === null) return
    const read = () => setNow(Date.now())
    read()
    const timer = setInterval(read, everyMs)
    const stopListening = onAppStateChange(read)
    return () => {
      clearInterval(timer)
      stopListening()
    }
  }, [everyMs])
  return now
}
