/**
 * Empty map whose inferred type has no keys of its own.
 */
export const membership = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
