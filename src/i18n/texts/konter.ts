/**
 * Contributes no keys; `satisfies` holds any added entry to an Indonesian-English pair.
 */
export const konter = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
