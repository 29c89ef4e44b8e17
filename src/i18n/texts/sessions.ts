/**
 * A table without keys, whose entries would be read-only id–en pairs.
 */
export const sessions = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
