export type TableBillReason =
  'split-discount' | 'split-invalid' | 'in-use' | 'table-taken' | 'not-found' | 'too-many-tables'

export class TableBillError extends Error {
  override name = 'TableBillError'
  constructor(readonly reason: TableBillReason) {
    super(reason)
  }
}
