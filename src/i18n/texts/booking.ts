/**
 * An empty dictionary; its type has no keys either.
 */
export const booking = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
