/*
 * Gives refusals about table bills one error class with a closed set of reasons, and ties each
 * reason to its text.
 */
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'

export type TableBillReason =
  'split-discount' | 'split-invalid' | 'in-use' | 'table-taken' | 'not-found' | 'too-many-tables'

export class TableBillError extends Refusal<TableBillReason> {
  override name = 'TableBillError'
  constructor(
    reason: TableBillReason,
    /** The table that is in use. */
    readonly tableName = '',
  ) {
    super(reason)
  }
}

/**
 * Only 'in-use' needs a function, because its text names the table; whoever throws it has to pass
 * tableName.
 */
export const TABLE_BILL_REFUSALS = refusalTexts(TableBillError, {
  'split-discount': 'tb.err.splitDiscount',
  'split-invalid': 'tb.err.splitInvalid',
  'in-use': ({ tableName }, t) => t('tb.err.inUse', { name: tableName }),
  'table-taken': 'tb.err.taken',
  'not-found': 'tb.err.notFound',
  'too-many-tables': 'tb.err.tooMany',
})
