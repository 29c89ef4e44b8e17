/**
 * An empty dictionary, exported as a record without entries.
 */
export const followups = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
