export const MAX_SERVICE_MIN = 1440

/** Reads a service's length in minutes; an empty text means that it has none. */
export function parseDurationMin(text: string): { ok: true; value: number | null } | { ok: false } {
  const typed = text.trim()
  if (!typed) return { ok: true, value: null }
  const minutes = Number(typed)
  if (!/^\d+$/.test(typed) || minutes < 1 || minutes > MAX_SERVICE_MIN) return { ok: false }
  return { ok: true, value: minutes }
}
