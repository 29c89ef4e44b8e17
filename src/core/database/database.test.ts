/*
 * Pins down how the shared handle and the handle of a transaction work side by side: who waits,
 * what is kept and which error comes out. Each test opens its own database through `openNotes`.
 * `listTexts` reads through the shared handle, so it waits at the gate until an open transaction
 * is over.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openEmptyDatabase } from '../testing/test-shop'
import { inTransaction, SelfWaitError, type Statements } from './database'

async function openNotes(options?: Parameters<typeof openEmptyDatabase>[0]) {
  const db = openEmptyDatabase(options)
  await db.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, text TEXT NOT NULL)')
  return db
}

const listTexts = async (db: Awaited<ReturnType<typeof openNotes>>) =>
  (await db.getAll<{ text: string }>('SELECT text FROM notes ORDER BY id')).map((note) => note.text)

test('a statement tells how many rows it changed, also right after one that changed some', async () => {
  const db = await openNotes()
  expect(await db.run("INSERT INTO notes (text) VALUES ('a'), ('b')")).toEqual({ changes: 2 })
  // No row has the id 9, so a 2 here would be left over from the insert.
  expect(await db.run('UPDATE notes SET text = ? WHERE id = ?', ['c', 9])).toEqual({ changes: 0 })
  expect(await db.run('CREATE INDEX notes_text ON notes (text)')).toEqual({ changes: 0 })
})

test('a failed task leaves nothing behind and its error arrives as the same object', async () => {
  const db = await openNotes()
  const refusal = new Error('refused')
  const attempt = inTransaction(db, async (tx) => {
    await tx.run("INSERT INTO notes (text) VALUES ('lost')")
    throw refusal
  })
  // `toBe` asks for the very same object: `endAfter` rolls back and then throws what it caught,
  // unwrapped.
  await expect(attempt).rejects.toBe(refusal)
  expect(await listTexts(db)).toEqual([])
})

test('others wait while a transaction is open: they neither see nor join its unsaved work', async () => {
  const db = await openNotes()
  let seen: string[] | undefined
  const failing = inTransaction(db, async (tx) => {
    await tx.run("INSERT INTO notes (text) VALUES ('unsaved')")
    // Neither this read nor the insert below is awaited: both wait for this transaction to end, so
    // the task would wait for itself.
    void listTexts(db).then((texts) => {
      seen = texts
    })
    void db.run("INSERT INTO notes (text) VALUES ('from outside')")
    await new Promise((resolve) => setTimeout(resolve, 20))
    expect(seen).toBeUndefined()
    throw new Error('refused')
  })
  await expect(failing).rejects.toThrow('refused')
  expect(await listTexts(db)).toEqual(['from outside'])
  // The read was queued before the insert from outside, so it ran after the rollback but saw
  // neither text.
  expect(seen).toEqual([])
})

test('transactions that start together run one after the other and give their results', async () => {
  const db = await openNotes()
  const add = (text: string) =>
    inTransaction(db, async (tx) => {
      const { count } = (await tx.getFirst<{ count: number }>('SELECT COUNT(*) AS count FROM notes')) ?? {
        count: 0,
      }
      await tx.run('INSERT INTO notes (text) VALUES (?)', [`${text}${count}`])
      return count
    })
  // Each count includes the insert of the transaction before; if they overlapped, two could read
  // the same number.
  expect(await Promise.all([add('a'), add('b'), add('c')])).toEqual([0, 1, 2])
  expect(await listTexts(db)).toEqual(['a0', 'b1', 'c2'])
})

test('a task that waits for the shared handle fails instead of waiting for ever', async () => {
  const db = await openNotes({ stallAfter: 20 })
  // The read waits for the transaction and the transaction for the read. After 20 ms without a
  // statement of its own, those who wait are refused.
  await expect(inTransaction(db, () => listTexts(db))).rejects.toBeInstanceOf(SelfWaitError)
  expect(await listTexts(db)).toEqual([])
})

test('the handle of a transaction is of no use after it', async () => {
  const db = await openNotes()
  const tx = await inTransaction(db, async (handle) => handle)
  await expect(tx.run("INSERT INTO notes (text) VALUES ('late')")).rejects.toThrow('has ended')
})

test('in a shop, a write waits for another’s transaction however long that takes', async () => {
  // No `stallAfter` is named here, as such a limit could refuse the write before the minute is
  // over.
  const db = await openNotes({})
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const slow = inTransaction(db, () => new Promise((resolve) => setTimeout(resolve, 60_000)))
  const write = db.run("INSERT INTO notes (text) VALUES ('patient')")
  // The clock has to advance alongside the two promises, since both depend on it.
  await Promise.all([slow, write, vi.advanceTimersByTimeAsync(60_000)])
  expect(await listTexts(db)).toEqual(['patient'])
})

test('what a failed task leaves running is not saved on its own', async () => {
  const db = await openNotes()
  const save = (tx: Statements) => tx.run("INSERT INTO notes (text) VALUES ('orphan')")
  let orphans: Promise<unknown> = Promise.resolve()
  const attempt = inTransaction(db, async (tx) => {
    // The first insert goes out while the handle is open, so the rollback must take it back. The
    // chain runs on after the throw until a save meets the closed handle.
    orphans = save(tx).then(() => Promise.all([save(tx), save(tx).then(() => save(tx))]))
    throw new Error('refused')
  })
  await expect(attempt).rejects.toThrow('refused')
  await expect(orphans).rejects.toThrow('has ended')
  expect(await listTexts(db)).toEqual([])
})

test('a transaction that cannot begin saves nothing, and the next one can', async () => {
  const db = await openNotes()
  await db.exec('BEGIN')
  const add = (tx: Statements) => tx.run("INSERT INTO notes (text) VALUES ('a')")
  await expect(inTransaction(db, add)).rejects.toThrow('within a transaction')
  expect(await listTexts(db)).toEqual([])
  // The failed attempt sent a `ROLLBACK`, which also ended the transaction opened by hand, so this
  // one can begin.
  await inTransaction(db, add)
  expect(await listTexts(db)).toEqual(['a'])
})
