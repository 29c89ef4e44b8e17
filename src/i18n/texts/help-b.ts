/**
 * An empty dictionary that holds neither keys nor wordings.
 */
export const helpB = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
