/**
 * Carries no texts; the receipt layout help lives in `helpShop`.
 */
export const receiptLayout = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
