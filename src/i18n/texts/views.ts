/**
 * An empty table whose inferred type has no keys of its own.
 */
export const views = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
