/**
 * Without entries; `satisfies` would report a pair of the wrong length.
 */
export const tables = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
