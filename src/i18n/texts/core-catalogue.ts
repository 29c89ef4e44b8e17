/**
 * An empty dictionary; a key added here would count as a first text.
 */
export const coreCatalogue = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
