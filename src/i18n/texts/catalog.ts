/**
 * An empty dictionary, listed for merging, that contributes nothing to TextKey.
 */
export const catalog = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
