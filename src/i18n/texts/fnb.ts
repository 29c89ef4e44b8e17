/**
 * An empty dictionary; each key in it would need two wordings.
 */
export const fnb = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
