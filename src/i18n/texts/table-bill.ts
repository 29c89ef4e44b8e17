/**
 * A table with no entries, typed as pairs of Indonesian and English.
 */
export const tableBill = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
