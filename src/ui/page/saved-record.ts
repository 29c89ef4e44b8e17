import { useEffect, useState } from 'react'

export interface SavedRecord {
  id: string
  /** The day or the number by which it is found, and its name, which may be cut. */
  what: string
}

let handed: { record: SavedRecord; at: number } | null = null

/** Called by a form as it closes, for the page that comes into sight. */
export function handSaved(record: SavedRecord | null): void {
  handed = record && { record, at: Date.now() }
}

/** What was just saved, for as long as the page does not show it: its period, filter or length may hide it. */
export function useHiddenSave(): string | null {
  const [what, setWhat] = useState<string | null>(null)
  useEffect(() => {
    const last = handed
    handed = null
    // A page without this line may have come into sight first.
    if (!last || Date.now() - last.at > AT_ONCE) return
    const { record, at } = last
    const timer = setInterval(() => {
      const age = Date.now() - at
      const isOver = age > TOLD_FOR || isInSight(record.id)
      if (isOver) clearInterval(timer)
      if (isOver) setWhat(null)
      else if (age > READ_WITHIN) setWhat(record.what)
    }, 150)
    return () => {
      clearInterval(timer)
      setWhat(null)
    }
  }, [])
  return what
}

const AT_ONCE = 1000
/** The list needs a moment to read its rows again. */
const READ_WITHIN = 600
const TOLD_FOR = 10_000

function isInSight(id: string): boolean {
  return [...document.querySelectorAll(`[data-records~="${CSS.escape(id)}"]`)].some((row) => {
    const { left, top, width, height } = row.getBoundingClientRect()
    return row.contains(document.elementFromPoint(left + width / 2, top + height / 2))
  })
}
