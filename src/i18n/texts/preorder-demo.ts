/**
 * No entries; `satisfies` would reject a pair lacking its English text.
 */
export const preorderDemo = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
