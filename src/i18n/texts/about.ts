export const about = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
