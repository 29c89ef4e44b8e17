/**
 * Holds no wording; an entry lacking either language would not compile.
 */
export const stockcost = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
