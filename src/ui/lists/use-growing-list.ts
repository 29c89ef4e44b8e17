import { useState } from 'react'
import { whenSeen } from './when-seen'

/** A long list is drawn as the reader gets there: draw `limit` items, and give each the `refAt` of its place. */
export function useGrowingList(atOnce: number) {
  const [limit, setLimit] = useState(atOnce)
  // One a little ahead of the end, and the last for who jumps there.
  const triggers = [limit - Math.ceil(atOnce / 5), limit - 1]
  const refAt = (place: number) =>
    triggers.includes(place) ? whenSeen(() => setLimit(limit + atOnce)) : undefined
  return { limit, refAt }
}
