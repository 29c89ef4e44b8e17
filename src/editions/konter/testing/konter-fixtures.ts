/*
 * Supplies tests with ready-made counter data: a stored agent account and an unsaved transaction
 * input, each with defaults that the caller can override field by field.
 */
import type { Statements } from '../../../core/database/database'
import { type AccountFields, saveAccount } from '../accounts/account-store'
import type { KonterTxnInput } from '../ledger/txn-store'

export function addAccount(db: Statements, fields: Partial<AccountFields> = {}): Promise<string> {
  // The null id asks for a new account, whose id the promise yields.
  return saveAccount(db, null, {
    name: 'Rekening agen',
    kind: 'BANK',
    openingBalance: 0,
    lowBalance: 0,
    ...fields,
  })
}

/** A cash withdrawal of 500,000 for a fee of 5,000, unless told otherwise. */
export function txnInput(accountId: string, fields: Partial<KonterTxnInput> = {}): KonterTxnInput {
  // `fields` is spread last, so it wins over every default, `type` and `accountId` included.
  return {
    type: 'TARIK_TUNAI',
    accountId,
    amount: 500_000,
    fee: 5000,
    cost: 0,
    price: 0,
    feeManual: false,
    productName: null,
    destination: null,
    customerName: null,
    customerPhone: null,
    refNo: null,
    note: null,
    ...fields,
  }
}
