/**
 * An empty dictionary: no wording is set for any edition here.
 */
export const editionWording = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
