/**
 * Empty text map; any entry added lists Indonesian before English.
 */
export const queue = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
