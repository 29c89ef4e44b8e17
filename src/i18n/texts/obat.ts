/**
 * No texts are defined here; the type check applies to additions.
 */
export const obat = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
