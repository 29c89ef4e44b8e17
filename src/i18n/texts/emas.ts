/**
 * An empty dictionary that still has the common type of pairs.
 */
export const emas = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
