/*
 * Reads tenancies from the database, with tenant and rates joined to them, and leaves out deleted
 * contracts. getContract is the base: it puts one row and its rates together and converts stored
 * days and flags, and activeContract adds the check that writers need. All functions take
 * Statements, so they also work inside a running transaction. The two smaller queries select just
 * the columns that their callers use.
 */
import type { Statements } from '../../../core/database/database'
import { storedDay } from '../../../core/format/day'
import type { Rate } from '../billing/periods'
import type { BillMethod } from '../bills/bill-types'
import { KosError } from '../kos-error'

/** One tenancy. */
export interface KosContract {
  id: string
  customerId: string
  tenantName: string | null
  tenantPhone: string | null
  roomId: string | null
  /** The name that the room had when the tenant moved into it. */
  subject: string
  startDate: number
  billingDay: number
  dueDays: number
  prorateFirst: boolean
  /**
   * What is still held is this amount less depositUsed and depositRefunded; the amount itself is
   * not lowered at check-out.
   */
  depositAmount: number
  depositMethod: BillMethod | null
  depositUsed: number
  depositRefunded: number
  damageAmount: number
  idNumber: string | null
  emergencyContact: string | null
  note: string | null
  checkoutNote: string | null
  status: 'ACTIVE' | 'ENDED'
  endedAt: number | null
  /** In the order of their dates. */
  rates: Rate[]
}

export type EndedContract = Pick<KosContract, 'id' | 'tenantName' | 'subject' | 'endedAt'>

export async function getContract(db: Statements, id: string): Promise<KosContract | null> {
  // The rates are fetched alongside and not after the row, so they are queried even if the
  // contract turns out to be missing; the result is then null.
  const [row, rates] = await Promise.all([db.getFirst<ContractRow>(CONTRACT_SQL, [id]), listRates(db, id)])
  return row && { ...row, startDate: storedDay(row.startDate), prorateFirst: row.prorateFirst === 1, rates }
}

/** For whatever changes a tenancy: one that has ended is refused. */
export async function activeContract(db: Statements, id: string): Promise<KosContract> {
  const contract = await getContract(db, id)
  // A missing or deleted contract gives the same error as an ended one. Code that writes should
  // call this on its own transaction, as the check-out does, since an earlier answer may be out of
  // date.
  if (contract?.status !== 'ACTIVE') throw new KosError('changed')
  return contract
}

export async function listRates(db: Statements, contractId: string): Promise<Rate[]> {
  // ORDER BY 1 sorts by the first column, the date from which a rate holds.
  const rows = await db.getAll<Rate>(
    'SELECT effective_from AS effectiveFrom, amount FROM contract_rates WHERE contract_id = ? ORDER BY 1',
    [contractId],
  )
  return rows.map(({ effectiveFrom, amount }) => ({ effectiveFrom: storedDay(effectiveFrom), amount }))
}

/**
 * The latest to leave comes first. The left join keeps a contract whose customer row is gone, with
 * a null name.
 */
export function listEndedContracts(db: Statements, limit: number): Promise<EndedContract[]> {
  return db.getAll<EndedContract>(
    `SELECT k.id, c.name AS tenantName, k.subject_name AS subject, k.ended_at AS endedAt
     FROM contracts k LEFT JOIN customers c ON c.id = k.customer_id
     WHERE k.status = 'ENDED' AND k.deleted_at IS NULL ORDER BY k.ended_at DESC LIMIT ?`,
    [limit],
  )
}

/** What somebody who has lived here before need not tell again. */
export function lastTenantDetails(db: Statements, customerId: string) {
  // Takes the newest contract, whether active or ended, and does not look further back if its
  // details are null. The result is null for a first stay, which detailFields accepts.
  return db.getFirst<Pick<KosContract, 'idNumber' | 'emergencyContact'>>(
    `SELECT id_number AS idNumber, emergency_contact AS emergencyContact FROM contracts
     WHERE customer_id = ? AND deleted_at IS NULL ORDER BY created_at DESC LIMIT 1`,
    [customerId],
  )
}

/**
 * The row as SQLite gives it, with the flag as 0 or 1 and without rates. The aliases in
 * CONTRACT_SQL must match these names, because the type is not checked at run time.
 */
type ContractRow = Omit<KosContract, 'prorateFirst' | 'rates'> & { prorateFirst: number }

const CONTRACT_SQL = `
  SELECT k.id, k.customer_id AS customerId, c.name AS tenantName, c.phone AS tenantPhone, k.room_id AS roomId,
    k.subject_name AS subject, k.start_date AS startDate, k.billing_day AS billingDay, k.due_days AS dueDays,
    k.prorate_first AS prorateFirst, k.deposit_amount AS depositAmount, k.deposit_method AS depositMethod,
    k.deposit_used AS depositUsed, k.deposit_refunded AS depositRefunded, k.damage_amount AS damageAmount,
    k.id_number AS idNumber, k.emergency_contact AS emergencyContact, k.note, k.checkout_note AS checkoutNote,
    k.status, k.ended_at AS endedAt
  FROM contracts k LEFT JOIN customers c ON c.id = k.customer_id WHERE k.id = ? AND k.deleted_at IS NULL`
