import { mergeRows } from '../../../reports/frame/row-sums'

/** The order of texts in the database. */
export const byteOrder = (a: string, b: string) => Number(a > b) - Number(a < b)

/** `mergeRows` for rows whose spelling may differ from slice to slice: the greatest stays, as `MAX` keeps it. */
export function mergeNamed<
  Row extends Record<Name, string> & Record<Field, number>,
  Name extends string,
  Field extends string,
>(rows: readonly Row[], keyOf: (row: Row) => unknown, name: Name, fields: readonly Field[]): Row[] {
  const greatestFirst = rows.toSorted((a, b) => byteOrder(b[name], a[name]))
  return mergeRows<Row, Field>(greatestFirst, keyOf, fields)
}
