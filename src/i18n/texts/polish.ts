/**
 * Empty, although `importColumns` defines keys that start with `polish.`.
 */
export const polish = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
