/**
 * An empty dictionary, merged with the rest and adding no text.
 */
export const fees = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
