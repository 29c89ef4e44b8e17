/**
 * An empty object, held at compile time to key-to-pair entries.
 */
export const staff = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
