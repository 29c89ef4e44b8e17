/**
 * An empty dictionary, with no keys in either language.
 */
export const appt = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
