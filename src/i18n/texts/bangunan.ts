/**
 * An empty dictionary; an entry would need both its wordings to compile.
 */
export const bangunan = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
