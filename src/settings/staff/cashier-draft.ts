import { parseRatePercent, rateText } from '../../core/access/commission-rate'
import { type PinWeakness, refuseNewPin } from '../../core/access/pin-rules'
import {
  addCashier,
  type CommissionBasis,
  listCashiers,
  type StaffMember,
  updateCashier,
  updatePin,
} from '../../core/access/user-store'
import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { tidyText } from '../../core/format/words'

export interface CashierDraft {
  /** Null for a new cashier. */
  id: string | null
  name: string
  /** Left empty, a cashier keeps the present one. */
  pin: string
  rate: string
  basis: CommissionBasis
}

export type CashierProblem = 'name-required' | 'name-taken' | 'rate' | PinWeakness | 'taken'

export const NEW_CASHIER: CashierDraft = { id: null, name: '', pin: '', rate: '', basis: 'SALES' }

export function cashierDraftOf(
  { id, name, commissionRate, commissionBasis }: StaffMember,
  locale: string,
): CashierDraft {
  return { id, name, pin: '', rate: rateText(commissionRate, locale), basis: commissionBasis }
}

/**
 * Saves, or gives the first problem and writes nothing. Checking and writing are one transaction: the PIN
 * alone tells who unlocks the app, so two saves must never both find it free.
 */
export function saveCashier(db: ShopDatabase, draft: CashierDraft): Promise<CashierProblem | null> {
  const { id, pin } = draft
  const name = tidyText(draft.name)
  const rate = parseRatePercent(draft.rate)
  return inTransaction(db, async (tx) => {
    if (!name) return 'name-required'
    const cashiers = await listCashiers(tx)
    if (cashiers.some((other) => other.id !== id && folded(other.name) === folded(name))) return 'name-taken'
    if (!rate.ok) return 'rate'
    const pinProblem = id === null || pin ? await refuseNewPin(tx, pin, id ?? undefined) : null
    if (pinProblem) return pinProblem

    const cashier = { name, commissionRate: rate.bp, commissionBasis: draft.basis }
    if (id === null) {
      await addCashier(tx, { ...cashier, pin })
    } else {
      await updateCashier(tx, id, cashier)
      if (pin) await updatePin(tx, id, pin)
    }
    return null
  })
}

const folded = (name: string) => name.toLocaleLowerCase('id')
