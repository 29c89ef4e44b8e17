/**
 * An empty table, checked against the shape of paired Indonesian and English wordings.
 */
export const reportsRetail = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
