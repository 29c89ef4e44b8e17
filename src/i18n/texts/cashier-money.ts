/**
 * An empty dictionary: merging it leaves the record of texts unchanged.
 */
export const cashierMoney = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
