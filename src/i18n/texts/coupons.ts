/**
 * An empty dictionary that takes part in the merge without adding texts.
 */
export const coupons = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
