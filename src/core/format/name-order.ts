// One language for all, so that two devices put the same names in the same order.
const collator = new Intl.Collator('id')

/** For `sort`: as people look names up, whatever their case. */
export const byName = (a: { name: string }, b: { name: string }) => collator.compare(a.name, b.name)

const numberedCollator = new Intl.Collator('id', { numeric: true })

/** The same, with "Meja 2" before "Meja 10". */
export const byNumberedName = (a: { name: string }, b: { name: string }) =>
  numberedCollator.compare(a.name, b.name)
