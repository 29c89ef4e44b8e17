export const menu = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
