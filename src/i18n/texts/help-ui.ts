/**
 * An empty dictionary; a value that is not a pair would not compile.
 */
export const helpUi = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
