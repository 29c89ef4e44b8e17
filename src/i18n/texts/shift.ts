/**
 * Nothing is worded here; the constraint fixes the order, Indonesian first.
 */
export const shift = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
