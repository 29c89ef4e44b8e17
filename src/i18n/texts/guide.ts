/**
 * An empty dictionary, so it defines no key of its own.
 */
export const guide = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
