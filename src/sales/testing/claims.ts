import type { SqlValue } from '../../platform/sqlite/statement'

/** What to look at; without a list everything of that kind. */
export interface BooksScope {
  orders?: readonly string[]
  products?: readonly string[]
}

/** Something that is true of sound books. */
export interface Claim {
  claim: string
  /** Without a kind it is always checked as a whole. */
  kind?: keyof BooksScope
  /** Selects what breaks the claim among the ids that the condition allows. The condition stands once. */
  sql(within: string): string
  /** For parameters that stand after the condition. */
  params?: readonly SqlValue[]
}

/** What an edition adds to the check, from its own `testing/` folder. */
export interface EditionBooks {
  claims?: readonly Claim[]
  /** SQL for the cash that it takes with order `o` on top of the price, such as a deposit. */
  cashBesideSale?: string
}

export const sumOf = (column: string, from: string) => `(SELECT COALESCE(SUM(${column}), 0) FROM ${from})`
