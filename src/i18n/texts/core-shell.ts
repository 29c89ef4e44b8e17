/**
 * An empty dictionary; whatever it holds arrives before the first page.
 */
export const coreShell = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
