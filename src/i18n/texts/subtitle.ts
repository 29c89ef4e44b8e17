/**
 * Empty, so it adds no key wherever it is spread or merged.
 */
export const subtitle = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
