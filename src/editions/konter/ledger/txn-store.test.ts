/*
 * Runs transactions, voids and account changes against a test database, to check what the rules
 * alone can't show: numbering, rollback, concurrent voids and the balance summed from movements.
 * The clock is set before each recording, because number, order and day totals all come from the
 * time of writing. Balances are read back through the account functions, so the tests also hold
 * the ledger and the accounts together.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { adjustAccount, deleteAccount, listAccounts, saveAccount } from '../accounts/account-store'
import { loadAccountFlows } from '../reports/konter-report-store'
import { addAccount, txnInput } from '../testing/konter-fixtures'
import { listAccountMovements } from './movement-store'
import { createKonterTxn, getKonterTxn, konterDay, listKonterTxns, voidKonterTxn } from './txn-store'

// The clock set by one test would otherwise stay for the next.
afterEach(() => void vi.useRealTimers())

async function openCounter() {
  const db = await openTestShop()
  const accountId = await addAccount(db)
  // A time without a zone is read as local, which is what the numbers go by. The padded
  // destination and the blank note are there to be trimmed, the note down to null.
  const recordAt = (time: string) => {
    vi.setSystemTime(new Date(time))
    return createKonterTxn(db, txnInput(accountId, { destination: ' 123 ', note: '  ' }), null)
  }
  return { db, accountId, recordAt }
}

test('numbers follow the local day, without a gap after a failure or a repeat after the clock is set back', async () => {
  const { db, recordAt } = await openCounter()
  const ids = [await recordAt('2026-03-10T23:59')]
  // The number is drawn before the insert fails, so only the rollback gives it back. That is why
  // the later recording on 10 March gets 002 and not 003.
  await expect(createKonterTxn(db, txnInput('no such account'), null)).rejects.toThrow('FOREIGN KEY')
  ids.push(await recordAt('2026-03-11T00:00'), await recordAt('2026-03-10T22:00'))
  expect(await Promise.all(ids.map((id) => getKonterTxn(db, id)))).toMatchObject([
    { number: 'K-20260310-001', destination: '123', note: null, feeManual: false },
    { number: 'K-20260311-001' },
    { number: 'K-20260310-002' },
  ])
})

test('of two voids at once one counts; the transaction stays listed but leaves the totals', async () => {
  const { db, accountId, recordAt } = await openCounter()
  await recordAt('2026-03-10T09:00')
  // Both are recorded at the same moment, so only the order of insertion can put this one first in
  // the lists.
  const id = await recordAt('2026-03-10T09:00')
  // Turns a refusal into its code, so that Promise.all waits for all three results instead of
  // failing at the first.
  const undo = (txnId: string) =>
    voidKonterTxn(db, { id: txnId, reason: ' ', userId: null }).catch((error) => error.code)
  expect(await Promise.all([undo(id), undo(id), undo('other')])).toEqual([
    undefined,
    'already-void',
    'not-found',
  ])

  // The end of a range is excluded, so now + 1 is the least that takes in what was written at now.
  const now = Date.now()
  expect(await listKonterTxns(db, now, now + 1)).toMatchObject([
    { id, status: 'VOID', voidReason: null },
    { status: 'DONE' },
  ])
  // Only the first transaction counts: a fee of 5000 and 5000 - 500,000 = -495,000 in cash.
  expect(await konterDay(db, now, now + 1)).toEqual({ count: 1, profit: 5000, cash: -495_000 })
  expect(await listAccountMovements(db, accountId, 2)).toMatchObject([
    { type: 'VOID', amount: -500_000, txnNumber: 'K-20260310-002', note: null },
    { type: 'TXN', amount: 500_000, txnId: id },
  ])
})

test('an account keeps its opening balance, goes only when empty, and is back when a void moves its money', async () => {
  const { db, accountId, recordAt } = await openCounter()
  const id = await recordAt('2026-03-10T09:00')
  // The 77 must have no effect: emptying the account below books -500,000, not -500,077.
  await saveAccount(db, accountId, { name: ' Lama ', kind: 'EWALLET', openingBalance: 77, lowBalance: 0 })
  await expect(deleteAccount(db, accountId)).rejects.toThrow('not-empty')
  const empty = () => adjustAccount(db, { accountId, actualBalance: 0, reason: 'Tutup', userId: null })
  // The second call finds nothing to correct. It returns 0 and writes no movement, so the history
  // holds the transaction and one adjustment.
  expect([await empty(), await empty()]).toEqual([-500_000, 0])
  expect(await listAccountMovements(db, accountId)).toHaveLength(2)

  await deleteAccount(db, accountId)
  await expect(deleteAccount(db, accountId)).rejects.toThrow('not-found')
  // The name is still read from the deleted account, and it is the trimmed one.
  expect(await getKonterTxn(db, id)).toMatchObject({ accountName: 'Lama' })
  await addAccount(db)
  // The deleted account still holds its place in the order, so the new one gets 2 although it is
  // alone in the list.
  expect(await listAccounts(db)).toMatchObject([{ sort: 2 }])
  // The account stood at 0, so taking back 500,000 leaves it at -500,000. It returns behind the
  // highest place in use: 2 + 1 = 3.
  await voidKonterTxn(db, { id, reason: null, userId: null })
  expect(await listAccounts(db)).toMatchObject([{ sort: 2 }, { id: accountId, balance: -500_000, sort: 3 }])
})

test('money that an older version left on a deleted account is in sight, and can be taken off it', async () => {
  const { db, accountId, recordAt } = await openCounter()
  await recordAt('2026-03-10T09:00')
  // Written directly, since deleteAccount refuses an account that still holds money.
  await db.run('UPDATE konter_accounts SET deleted_at = 5')
  await addAccount(db, { name: 'Baru' })
  const balance = 500_000
  expect(await listAccounts(db)).toMatchObject([{ name: 'Baru' }, { id: accountId, balance, deletedAt: 5 }])
  expect(await loadAccountFlows(db, 0, Date.now() + 1)).toMatchObject([
    {},
    { id: accountId, closing: balance },
  ])

  await saveAccount(db, accountId, { name: 'Lama', kind: 'BANK', openingBalance: 0, lowBalance: 0 })
  await adjustAccount(db, { accountId, actualBalance: 0, reason: 'Tutup', userId: null })
  // With a balance of 0 the account is listed only because it is no longer marked as deleted.
  expect(await listAccounts(db)).toMatchObject([{}, { name: 'Lama', balance: 0, deletedAt: null }])
})
