/**
 * An empty dictionary among the first texts, to which it adds none.
 */
export const coreSelling = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
