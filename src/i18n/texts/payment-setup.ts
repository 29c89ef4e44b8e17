/**
 * Defines no texts; entries added here must be two-string tuples.
 */
export const paymentSetup = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
