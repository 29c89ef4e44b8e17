/*
 * Plans and texts for lent containers, worked out from the values passed in, with no database
 * access. The two planners answer with either the new figures or a reason for refusal, so the
 * caller has to check `ok` before it writes anything. The grouping turns one row per customer and
 * product into one entry per customer, and the reminder takes items of that same shape.
 */
import { roundQty } from '../../../catalog/products/quantities'
import { byName } from '../../../core/format/name-order'
import { greeting } from '../../../customers/whatsapp'
import { isCount, loanOpenDeposit, loanOpenQty, type OpenLoan } from '../sale/loan-returns'

type ForfeitPlan = { ok: true; qty: number; amount: number } | { ok: false; reason: 'nothing-open' }

type DepotSwapPlan =
  { ok: true; stock: number; emptyStock: number } | { ok: false; reason: 'invalid' | 'too-many' }

/** A loss takes all that is open of a loan, and its deposit. */
export function planForfeit(loan: OpenLoan): ForfeitPlan {
  const qty = loanOpenQty(loan)
  return qty > 0 ? { ok: true, qty, amount: loanOpenDeposit(loan) } : { ok: false, reason: 'nothing-open' }
}

/** Empties that the depot exchanges for full ones. */
export function planDepotSwap(
  { stock, emptyStock }: { stock: number; emptyStock: number },
  qty: number,
): DepotSwapPlan {
  if (!isCount(qty)) return { ok: false, reason: 'invalid' }
  if (qty > emptyStock) return { ok: false, reason: 'too-many' }
  // Full and empty ones move by the same count, so their sum stays as it was: 50 full and 4 empty
  // with a `qty` of 3 become 53 and 1, while a `qty` of 5 was refused above.
  return { ok: true, stock: roundQty(stock + qty), emptyStock: roundQty(emptyStock - qty) }
}

/** The note of the stock movement that a depot swap writes. */
export function depotNote(qty: number): string {
  return `Tukar ke depot: ${qty} kosong`
}

export interface HeldContainer {
  productId: string
  name: string
  held: number
  deposit: number
}

export interface ContainerHolderRow extends HeldContainer {
  customerId: string
  customerName: string
  customerPhone: string | null
  /** When the oldest of its open loans began. */
  since: number
}

export interface ContainerHolder {
  customerId: string
  name: string
  phone: string | null
  items: HeldContainer[]
  held: number
  deposit: number
  since: number
}

/** One entry per customer, by name. */
export function groupHolders(rows: readonly ContainerHolderRow[]): ContainerHolder[] {
  const holders = new Map<string, ContainerHolder>()
  for (const { customerId, customerName, customerPhone, since, ...item } of rows) {
    const { held, deposit } = item
    // Skipped before the map is touched, so a customer whose rows are all at zero gets no entry.
    if (held <= 0) continue
    const holder = holders.get(customerId) ?? {
      customerId,
      name: customerName,
      phone: customerPhone,
      items: [],
      held: 0,
      deposit: 0,
      since,
    }
    holder.items.push(item)
    holder.held += held
    holder.deposit += deposit
    // Rows may come in any order, so the oldest start is kept here and not taken from the first
    // row.
    holder.since = Math.min(holder.since, since)
    holders.set(customerId, holder)
  }
  return [...holders.values()].sort(byName)
}

export function containerReminderMessage({
  customerName,
  shopName,
  items,
}: {
  customerName: string | null
  shopName: string
  items: readonly Pick<HeldContainer, 'name' | 'held'>[]
}): string {
  const shop = shopName.trim()
  // Joined without a separator: each piece brings its own spaces and full stop.
  return [
    greeting(customerName),
    shop ? ` ini pengingat dari ${shop}.` : ' ini pengingat kemasan.',
    ' Kemasan kami yang masih di Anda: ',
    items.map(({ name, held }) => `${name} ×${held}`).join(', '),
    '. Kalau sudah kosong, boleh ditukar isi ulang atau dikembalikan ya. Terima kasih 🙏',
  ].join('')
}
