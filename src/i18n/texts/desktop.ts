export const desktop = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>

/** Laid over the other texts when the app runs on a computer. */
export const desktopOverrides = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
