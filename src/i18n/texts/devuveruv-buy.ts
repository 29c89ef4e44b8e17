/**
 * An empty dictionary; its pairs would put Indonesian before English.
 */
export const devuveruvBuy = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
