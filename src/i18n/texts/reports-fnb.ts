/**
 * Empty map, with the pair shape enforced on any later entry.
 */
export const reportsFnb = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
