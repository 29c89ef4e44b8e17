/**
 * An empty dictionary without any text for either language.
 */
export const devuveruvDemo = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
