import { parseCount } from '../../core/format/numbers'

export const MAX_SERVICE_MIN = 1440

/** Reads a service's length in minutes; an empty text means that it has none. */
export function parseDurationMin(text: string): { ok: true; value: number | null } | { ok: false } {
  if (!text.trim()) return { ok: true, value: null }
  const minutes = parseCount(text, 1, MAX_SERVICE_MIN)
  return minutes === null ? { ok: false } : { ok: true, value: minutes }
}
