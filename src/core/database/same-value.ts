/**
 * Whether two arguments of a load ask for the same. Arrays, plain objects, sets and dates count by
 * their content, and functions by their text, since all of them may be made anew at each draw.
 */
export function isSameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true
  if (typeof a === 'function' && typeof b === 'function') return String(a) === String(b)
  if (a instanceof Date && b instanceof Date) return Object.is(a.getTime(), b.getTime())
  if (a instanceof Set && b instanceof Set) return isSameValue([...a], [...b])
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => isSameValue(item, b[index]))
  }
  if (!isPlain(a) || !isPlain(b)) return false
  return Object.keys({ ...a, ...b }).every((key) => isSameValue(a[key], b[key]))
}

/** What was typed over a record that went from `before` to `now`: every field that was left alone follows. */
export function followUntouched<Fields extends object>(typed: Fields, before: Fields, now: Fields): Fields {
  const next = { ...typed }
  for (const name in next) {
    if (isSameValue(typed[name], before[name])) next[name] = now[name]
  }
  return next
}

function isPlain(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype
}
