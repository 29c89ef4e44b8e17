/**
 * Has no entries; a new one needs exactly two strings, Indonesian first.
 */
export const labels = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
