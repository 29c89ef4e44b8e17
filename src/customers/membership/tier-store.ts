/*
 * Stores the membership tiers and the tier that is set on a customer. New and changed values pass
 * through tierColumns, which tidies them on the way to the table. Grades depend on all tiers
 * together, so a create, update or delete has to run inside changeTiers for the others to be
 * ranked anew. Deleting only marks the row, and listTiers leaves marked rows out.
 */
import { type Columns, insertColumns, updateColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { wholeRupiah } from '../../core/format/money'
import { clamp } from '../../core/format/numbers'
import type { MembershipTier } from './loyalty-rules'
import { gradesFor } from './membership-rules'

export type TierValues = Omit<MembershipTier, 'id'>

export function listTiers(db: Statements): Promise<MembershipTier[]> {
  return db.getAll<MembershipTier>(
    `SELECT id, name, grade, min_spend AS minSpend, discount_percent AS discountPercent, color
     FROM membership_tiers WHERE deleted_at IS NULL ORDER BY grade, min_spend`,
  )
}

export async function createTier(db: Statements, values: TierValues): Promise<string> {
  const id = newId()
  const now = Date.now()
  await insertColumns(db, 'membership_tiers', {
    id,
    ...tierColumns(values),
    created_at: now,
    updated_at: now,
  })
  return id
}

export async function updateTier(db: Statements, id: string, values: TierValues): Promise<void> {
  await updateColumns(db, 'membership_tiers', id, { ...tierColumns(values), updated_at: Date.now() })
}

export async function deleteTierWithin(tx: Statements, id: string): Promise<void> {
  const now = Date.now()
  // The tier's row stays in the table, so its customers have to be released here by hand;
  // otherwise they would keep pointing to a deleted tier.
  await tx.run('UPDATE customers SET tier_id = NULL, updated_at = ? WHERE tier_id = ?', [now, id])
  await tx.run('UPDATE membership_tiers SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
}

/** Changes the tiers and ranks them anew by what they ask for, as one. */
export function changeTiers<T>(db: ShopDatabase, change: (tx: Statements) => Promise<T>): Promise<T> {
  return inTransaction(db, async (tx) => {
    // The change runs before the tiers are read, on the same transaction, so the ranking counts a
    // new tier and no longer sees a deleted one.
    const result = await change(tx)
    const tiers = await listTiers(tx)
    const grades = gradesFor(tiers)
    for (const tier of tiers) {
      // A tier that the ranking does not mention keeps its grade. Writing only the grades that
      // differ leaves updated_at alone on the other tiers.
      const grade = grades.get(tier.id) ?? tier.grade
      // The spread carries the id along, but tierColumns picks out its own five fields, so the id
      // is not written again.
      if (grade !== tier.grade) await updateTier(tx, tier.id, { ...tier, grade })
    }
    return result
  })
}

/** Null returns the customer to the tier reached by spending. */
export async function setCustomerTier(
  db: Statements,
  customerId: string,
  tierId: string | null,
): Promise<void> {
  await db.run('UPDATE customers SET tier_id = ?, updated_at = ? WHERE id = ?', [
    tierId,
    Date.now(),
    customerId,
  ])
}

/**
 * Bounds the discount to a percentage: 120 is stored as 100 and -5 as 0. The grade is taken as it
 * is given.
 */
function tierColumns({ name, grade, minSpend, discountPercent, color }: TierValues): Columns {
  return {
    name: name.trim(),
    grade,
    min_spend: wholeRupiah(minSpend),
    discount_percent: clamp(discountPercent, 0, 100),
    color,
  }
}
