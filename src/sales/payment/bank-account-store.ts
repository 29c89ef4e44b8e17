/*
 * Stores the accounts that buyers can transfer to, and tidies and groups their numbers. Both
 * create and update build their columns in accountColumns, so text is trimmed and numbers lose
 * their separators before they are written. A deleted account stays in the table with a time in
 * deleted_at, and the list leaves it out.
 */
import { insertLast, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'

/** An account into which buyers may transfer. */
export interface BankAccount {
  id: string
  /** The bank or e-wallet. */
  bankName: string
  /** Digits without grouping. */
  accountNo: string
  /** The holder. */
  accountName: string
}

export type BankAccountForm = Omit<BankAccount, 'id'>

export const COMMON_BANKS: readonly string[] = [
  'BCA',
  'BRI',
  'Mandiri',
  'BNI',
  'BSI',
  'SeaBank',
  'Jago',
  'CIMB Niaga',
  'DANA',
  'GoPay',
  'OVO',
  'ShopeePay',
]

export function cleanAccountNo(text: string): string {
  // Other characters stay in, so "12345x" keeps its letter and fails isValidAccountNo.
  return text.replace(/[\s.-]/g, '')
}

export function isValidAccountNo(text: string): boolean {
  return /^[0-9]{6,20}$/.test(cleanAccountNo(text))
}

/** "1234 5678 90" */
export function groupAccountNo(text: string): string {
  // The lookahead puts a space only where another digit follows: "12345678" becomes "1234 5678",
  // with none at the end.
  return cleanAccountNo(text).replace(/(\d{4})(?=\d)/g, '$1 ')
}

export function listBankAccounts(db: Statements): Promise<BankAccount[]> {
  return db.getAll<BankAccount>(
    `SELECT id, bank_name AS bankName, account_no AS accountNo, account_name AS accountName
     FROM bank_accounts WHERE deleted_at IS NULL ORDER BY sort, created_at, rowid`,
  )
}

/** The new account comes last. */
export async function createBankAccount(db: Statements, form: BankAccountForm): Promise<string> {
  const id = newId()
  const columns = accountColumns(form)
  // Taking created_at from updated_at gives a new row one and the same time in both.
  await insertLast(db, 'bank_accounts', { id, ...columns, created_at: columns.updated_at })
  return id
}

export async function updateBankAccount(db: Statements, id: string, form: BankAccountForm): Promise<void> {
  // No sort value is passed, so an edit doesn't move the account in the list.
  await updateColumns(db, 'bank_accounts', id, accountColumns(form))
}

export async function deleteBankAccount(db: Statements, id: string): Promise<void> {
  await db.run('UPDATE bank_accounts SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [Date.now(), id])
}

function accountColumns({ bankName, accountNo, accountName }: BankAccountForm) {
  return {
    bank_name: bankName.trim(),
    account_no: cleanAccountNo(accountNo),
    account_name: accountName.trim(),
    updated_at: Date.now(),
  }
}
