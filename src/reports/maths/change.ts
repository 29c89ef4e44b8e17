export interface Change {
  /** A whole percent; null when there was nothing before. */
  pct: number | null
  direction: 'up' | 'down' | 'flat' | 'new'
}

/** How a figure moved against the period before. A smaller loss is a rise. */
export function change(now: number, before: number): Change {
  if (before === 0) return now === 0 ? FLAT : { pct: null, direction: 'new' }
  const pct = Math.round(((now - before) * 100) / Math.abs(before))
  return pct === 0 ? FLAT : { pct, direction: pct > 0 ? 'up' : 'down' }
}

const FLAT: Change = { pct: 0, direction: 'flat' }
