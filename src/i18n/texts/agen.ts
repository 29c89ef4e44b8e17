/**
 * An empty dictionary; satisfies holds any entry to an Indonesian and English pair.
 */
export const agen = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
