/*
 * Stores the packages of play time that the arena sells, each with a length, a price and a group.
 * One function both adds and edits, depending on whether an id is given. Deleting just stamps the
 * row, and the listing skips stamped rows.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { wholeRupiah } from '../../../core/format/money'
import { tidyText } from '../../../core/format/words'
import { ArenaError } from '../arena-error'
import type { ArenaPackage, PackageInput } from '../arena-types'

export function listPackages(db: Statements): Promise<ArenaPackage[]> {
  return db.getAll<ArenaPackage>(
    `SELECT id, name, minutes, price, group_name AS "group", sort
     FROM arena_packages WHERE deleted_at IS NULL ORDER BY group_name, minutes, sort`,
  )
}

/** Sessions keep their own copy of a package, so this changes none of them. */
export async function savePackage(
  db: Statements,
  { name, minutes, price, group }: PackageInput,
  id: string | null,
  now = Date.now(),
): Promise<string> {
  // Shared by the edit and the insert, so both tidy the texts and round the price in the same way.
  const columns = {
    name: tidyText(name),
    minutes,
    price: wholeRupiah(price),
    group_name: tidyText(group),
    updated_at: now,
  }
  if (id) {
    const { changes } = await updateColumns(db, 'arena_packages', id, columns)
    // Editing a deleted package ends here too, so a late save can't bring it back.
    if (changes === 0) throw new ArenaError('not-found')
    return id
  }
  const madeId = newId()
  await insertColumns(db, 'arena_packages', { id: madeId, ...columns, created_at: now })
  return madeId
}

export async function deletePackage(db: Statements, id: string, now = Date.now()): Promise<void> {
  await db.run('UPDATE arena_packages SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [now, id])
}
