import { inTransaction, type Reader, type ShopDatabase, type Statements } from './database'

/** A transaction in which rows may come and go in any order. */
export async function withoutReferenceChecks(
  db: ShopDatabase,
  task: (tx: Statements) => Promise<void>,
): Promise<void> {
  // Inside a transaction this pragma does nothing.
  await db.exec('PRAGMA foreign_keys = OFF')
  try {
    await inTransaction(db, task)
  } finally {
    await db.exec('PRAGMA foreign_keys = ON')
  }
}

/** How many rows refer to one that is not there. */
export async function countBrokenReferences(db: Reader): Promise<number> {
  const row = await db.getFirst<{ count: number }>('SELECT COUNT(*) AS count FROM pragma_foreign_key_check')
  return row?.count ?? 0
}
