/*
 * Keeps the people who use the app as rows of `users` and recognises them by PIN. A PIN is stored
 * as a salted hash, so no query can look one up: `findUserByPin` hashes the given PIN with the
 * salt of one row after another through `matches`, and `pinInUse` builds on that. Both ways to add
 * a user end in `insertUser`, which makes the id, the salt and the hash. The functions that store
 * a PIN do not ask `pinInUse` themselves, so their callers have to do it first.
 */
import { type Columns, insertColumns, updateColumns } from '../database/columns'
import type { Statements } from '../database/database'
import { newId } from '../database/ids'
import type { Role } from './permissions'
import { hashSecret, newSalt } from './secrets'

export interface AppUser {
  id: string
  name: string
  role: Role
}

export type CommissionBasis = 'SALES' | 'SERVICE'

interface Commission {
  /** Basis points: 1 is 0.01 %. */
  commissionRate: number
  commissionBasis: CommissionBasis
}

export interface StaffMember extends AppUser, Commission {
  role: 'CASHIER'
}

interface NewUser {
  name: string
  role: Role
  pin: string
}

/**
 * `insertUser` fills both commission columns for every role, so a user without a commission needs
 * values too.
 */
const NO_COMMISSION: Commission = { commissionRate: 0, commissionBasis: 'SALES' }

export async function createUser(db: Statements, user: NewUser): Promise<AppUser> {
  return { id: await insertUser(db, user, NO_COMMISSION), name: user.name, role: user.role }
}

/**
 * With several active owners the oldest one is given, and with none `null`.
 */
export function getOwner(db: Statements): Promise<AppUser | null> {
  return db.getFirst<AppUser>(
    `SELECT id, name, role FROM users
     WHERE role = 'OWNER' AND is_active = 1 AND deleted_at IS NULL ORDER BY created_at LIMIT 1`,
  )
}

/**
 * An unknown or deleted id gives `false`, just as a wrong PIN does.
 */
export async function verifyPin(db: Statements, userId: string, pin: string): Promise<boolean> {
  const user = await db.getFirst<StoredPin>(
    'SELECT pin_hash, pin_salt FROM users WHERE id = ? AND deleted_at IS NULL',
    [userId],
  )
  return user !== null && (await matches(user, pin))
}

/** Nobody picks a name to unlock the app: the PIN alone tells who it is. */
export async function findUserByPin(db: Statements, pin: string): Promise<AppUser | null> {
  // `role = 'OWNER'` is 1 or 0 in SQLite, so `DESC` puts owners first; the others follow by age.
  const users = await db.getAll<AppUser & StoredPin>(
    `SELECT id, name, role, pin_hash, pin_salt FROM users
     WHERE is_active = 1 AND deleted_at IS NULL ORDER BY role = 'OWNER' DESC, created_at`,
  )
  for (const user of users) {
    // The first match ends the search, so the order above decides if two users share a PIN. The
    // fields are picked one by one to keep hash and salt out of the result.
    if (await matches(user, pin)) return { id: user.id, name: user.name, role: user.role }
  }
  return null
}

/** To ask before every new PIN; with the own id when a user changes their own. */
export async function pinInUse(db: Statements, pin: string, exceptUserId?: string): Promise<boolean> {
  const user = await findUserByPin(db, pin)
  return user !== null && user.id !== exceptUserId
}

export async function updatePin(db: Statements, userId: string, pin: string): Promise<void> {
  // Hash and salt have to change together: a new hash beside the old salt would match no PIN.
  const salt = newSalt()
  const changes = { pin_hash: await hashSecret(pin, salt), pin_salt: salt, updated_at: Date.now() }
  await updateColumns(db, 'users', userId, changes)
}

export async function updateUserName(db: Statements, userId: string, name: string): Promise<void> {
  await db.run('UPDATE users SET name = ?, updated_at = ? WHERE id = ?', [name, Date.now(), userId])
}

export function listCashiers(db: Statements): Promise<StaffMember[]> {
  return db.getAll<StaffMember>(
    `SELECT id, name, role, commission_rate AS commissionRate, commission_basis AS commissionBasis FROM users
     WHERE role = 'CASHIER' AND is_active = 1 AND deleted_at IS NULL ORDER BY created_at, name`,
  )
}

export async function countCashiers(db: Statements): Promise<number> {
  const row = await db.getFirst<{ count: number }>(
    `SELECT COUNT(*) AS count FROM users WHERE role = 'CASHIER' AND is_active = 1 AND deleted_at IS NULL`,
  )
  return row?.count ?? 0
}

export async function addCashier(
  db: Statements,
  { name, pin, commissionRate, commissionBasis }: { name: string; pin: string } & Commission,
): Promise<StaffMember> {
  const commission = { commissionRate, commissionBasis }
  const id = await insertUser(db, { name, role: 'CASHIER', pin }, commission)
  return { id, name, role: 'CASHIER', ...commission }
}

export async function updateCashier(
  db: Statements,
  userId: string,
  { name, ...commission }: { name: string } & Commission,
): Promise<void> {
  const changes = { name, ...commissionColumns(commission), updated_at: Date.now() }
  // With the role in the key, the id of an owner finds no row, and nothing changes or fails.
  await updateColumns(db, 'users', { id: userId, role: 'CASHIER' }, changes)
}

/** Sales and shifts go on naming a removed cashier, so the row stays. */
export async function removeCashier(db: Statements, userId: string): Promise<void> {
  // `?1` stands twice, so both columns get the same moment.
  await db.run(
    `UPDATE users SET is_active = 0, deleted_at = ?1, updated_at = ?1 WHERE id = ?2 AND role = 'CASHIER'`,
    [Date.now(), userId],
  )
}

interface StoredPin {
  pin_hash: string
  pin_salt: string
}

/**
 * Works only while `insertUser` and `updatePin` hash the same way, with the salt they store in the
 * row.
 */
async function matches(user: StoredPin, pin: string): Promise<boolean> {
  return (await hashSecret(pin, user.pin_salt)) === user.pin_hash
}

async function insertUser(db: Statements, user: NewUser, commission: Commission): Promise<string> {
  const id = newId()
  const salt = newSalt()
  // Read once, so that a new row has equal times of creation and change.
  const now = Date.now()
  await insertColumns(db, 'users', {
    id,
    name: user.name,
    role: user.role,
    pin_hash: await hashSecret(user.pin, salt),
    pin_salt: salt,
    ...commissionColumns(commission),
    created_at: now,
    updated_at: now,
  })
  return id
}

function commissionColumns({ commissionRate, commissionBasis }: Commission): Columns {
  return { commission_rate: commissionRate, commission_basis: commissionBasis }
}
