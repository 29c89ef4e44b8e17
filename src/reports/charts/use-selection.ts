import { type KeyboardEvent, useState } from 'react'
import { isSameValue } from '../../core/database/same-value'

interface Selection {
  picked: number | null
  pick: (index: number) => void
  /** Picks, or clears what is picked already. */
  toggle: (index: number) => void
  /** The arrows, Home and End move the pick; Escape clears it. */
  onKeyDown: (event: KeyboardEvent) => void
}

/** What the reader has picked in a chart. Other data ends the pick; the same data made anew does not. */
export function useSelection(source: readonly unknown[]): Selection {
  const [held, setHeld] = useState<{ source: readonly unknown[]; index: number } | null>(null)
  const picked = held && isSameValue(held.source, source) ? held.index : null
  if (held && picked === null) setHeld(null)
  const set = (index: number | null) => {
    if (index !== picked) setHeld(index === null ? null : { source, index })
  }
  return {
    picked,
    pick: set,
    toggle: (index) => set(index === picked ? null : index),
    onKeyDown: (event) => {
      const next = MOVES[event.key]?.(picked, source.length - 1)
      if (next === undefined || source.length === 0 || event.altKey || event.metaKey) return
      event.preventDefault()
      set(next)
    },
  }
}

const MOVES: Partial<Record<string, (picked: number | null, last: number) => number | null | undefined>> = {
  ArrowRight: (picked, last) => (picked === null ? 0 : Math.min(last, picked + 1)),
  ArrowLeft: (picked, last) => (picked === null ? last : Math.max(0, picked - 1)),
  Home: () => 0,
  End: (_, last) => last,
  Escape: (picked) => (picked === null ? undefined : null),
}
