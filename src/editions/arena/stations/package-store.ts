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
  const packageId = id ?? newId()
  const values = [packageId, now, tidyText(name), minutes, wholeRupiah(price), tidyText(group)]
  const { changes } = await db.run(id ? UPDATE_SQL : INSERT_SQL, values)
  if (changes === 0) throw new ArenaError('not-found')
  return packageId
}

export async function deletePackage(db: Statements, id: string, now = Date.now()): Promise<void> {
  await db.run('UPDATE arena_packages SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [now, id])
}

const INSERT_SQL = `
  INSERT INTO arena_packages (id, created_at, updated_at, name, minutes, price, group_name)
  VALUES (?1, ?2, ?2, ?3, ?4, ?5, ?6)`

const UPDATE_SQL = `
  UPDATE arena_packages SET updated_at = ?2, name = ?3, minutes = ?4, price = ?5, group_name = ?6
  WHERE id = ?1 AND deleted_at IS NULL`
