/**
 * No texts stand here; the type demands two strings for each key.
 */
export const wo = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
