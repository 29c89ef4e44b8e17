/**
 * Empty here; the rental field names for import are in `importColumns`.
 */
export const rental = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
