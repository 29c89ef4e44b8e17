/**
 * No report texts are defined; additions follow the Indonesian-English order.
 */
export const reportsAgen = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
