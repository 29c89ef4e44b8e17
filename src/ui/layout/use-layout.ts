import { useSyncExternalStore } from 'react'
import { type LayoutInfo, layoutFor } from './layout'

/** The layout of the window, followed through rotation and resizing. */
export function useLayout(): LayoutInfo {
  return useSyncExternalStore(subscribe, current, narrow)
}

let latest = layoutFor(0)

// The same record as long as the width stays, so that a change of height redraws nothing.
function current(): LayoutInfo {
  const width = window.innerWidth
  if (latest.width !== width) latest = layoutFor(width)
  return latest
}

const narrow = () => latest

function subscribe(onChange: () => void): () => void {
  window.addEventListener('resize', onChange)
  return () => window.removeEventListener('resize', onChange)
}
