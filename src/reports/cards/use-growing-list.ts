import { useState } from 'react'

/** A long list is drawn as the reader gets there: draw `limit` items, and give each the `refAt` of its place. */
export function useGrowingList(atOnce: number) {
  const [limit, setLimit] = useState(atOnce)
  const trigger = limit - Math.ceil(atOnce / 5)
  const refAt = (place: number) => (place === trigger ? whenSeen(() => setLimit(limit + atOnce)) : undefined)
  return { limit, refAt }
}

const whenSeen = (onSeen: () => void) => (item: HTMLElement | null) => {
  if (!item) return
  const observer = new IntersectionObserver(
    (entries) => entries.some(({ isIntersecting }) => isIntersecting) && onSeen(),
    // A jump to the end of the page counts as having passed it.
    { scrollMargin: '1000000px 0px 0px' },
  )
  observer.observe(item)
  return () => observer.disconnect()
}
