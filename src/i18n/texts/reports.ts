/**
 * Has no entries; `satisfies` checks the shape and keeps the exact type.
 */
export const reports = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
