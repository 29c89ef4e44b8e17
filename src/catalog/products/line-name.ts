/** A product as a cart or a receipt names it, with its variant. */
export function lineName(line: { name: string; variantName?: string | null }): string {
  return line.variantName ? line.name + PART + line.variantName : line.name
}

/** What stands for several lines of one product: no variant that they don't share, and one name if it was renamed. */
export function sharedName(a: string, b: string): string {
  if (b.startsWith(a) && (a === b || b.startsWith(PART, a.length))) return a
  const [name = '', ...details] = a.split(PART)
  const [other = '', ...others] = b.split(PART)
  const shared = details.findIndex((detail, place) => detail !== others[place])
  const [, kept = ''] = [name, other].sort()
  return [kept, ...details.slice(0, shared < 0 ? undefined : shared)].join(PART)
}

const PART = ' · '
