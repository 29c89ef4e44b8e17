/**
 * Defines no keys; a lone string as a value fails type checking.
 */
export const reportsLaundry = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
