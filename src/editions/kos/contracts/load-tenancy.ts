/*
 * Loads a contract and its bills side by side and stamps them with the time of reading; no id, or
 * an id without a contract, gives null.
 */
import type { Statements } from '../../../core/database/database'
import { contractBills } from '../bills/bill-store'
import type { KosBill } from '../bills/bill-types'
import { getContract, type KosContract } from './contract-store'

export interface Tenancy {
  contract: KosContract
  bills: KosBill[]
  /** When it was read: rates and lateness are told for this moment. */
  now: number
}

export async function loadTenancy(db: Statements, id: string | null): Promise<Tenancy | null> {
  if (id === null) return null
  const [contract, bills] = await Promise.all([getContract(db, id), contractBills(db, id)])
  return contract && { contract, bills, now: Date.now() }
}
