/**
 * An empty dictionary in the shape of key to language pair.
 */
export const arena = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
