/**
 * An empty text group, so spreading or merging it adds nothing.
 */
export const kos = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
