/**
 * Holds no keys, so looking up a text here finds nothing.
 */
export const pickup = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
