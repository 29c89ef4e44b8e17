/**
 * An empty group that supplies no keys to whatever imports it.
 */
export const reportsBooking = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
