import { useState } from 'react'

/** Counts how often something was opened: the `key` of whatever has to start clean each time. */
export function useOpening(visible: boolean): number {
  const [seen, setSeen] = useState({ visible, count: 0 })
  if (seen.visible !== visible) setSeen({ visible, count: seen.count + (visible ? 1 : 0) })
  return seen.count
}
