/**
 * An empty dictionary, checked against the same shape as the filled ones.
 */
export const helpA = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
