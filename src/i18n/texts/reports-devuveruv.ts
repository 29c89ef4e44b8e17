/**
 * Contains no entries; each value added must be a two-string pair.
 */
export const reportsDevuveruv = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
