/**
 * An empty dictionary, so there is no text to look up in it.
 */
export const bengkel = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
