import { wholeRupiah } from '../../../core/format/money'
import type { MoneyMethod, PaymentMethod } from '../../../core/shop/payment-methods'
import type { LineContainer } from './container-types'

interface ContainerLine {
  productId: string | null
  name: string
  qty: number
  container?: LineContainer
}

interface ContainerCart {
  customerId: string | null
  isCustomerDeleted?: boolean
  lines: readonly ContainerLine[]
}

export interface ContainerLoan {
  productId: string
  name: string
  qty: number
  /** For all of its units. */
  deposit: number
  method: MoneyMethod | null
}

interface ContainerSaleEffects {
  /** The empties that came in. */
  empties: { productId: string; qty: number }[]
  /** The containers that went out. */
  loans: ContainerLoan[]
}

/** Every count of containers is taken through this. */
export function wholeUnits(qty: number): number {
  return Math.max(Math.round(qty), 0)
}

/** A sale on credit takes no deposit. */
function depositMethodFor(method: PaymentMethod): MoneyMethod | null {
  return method === 'KASBON' ? null : method
}

function containerCounts(lines: readonly Pick<ContainerLine, 'qty' | 'container'>[]): {
  swap: number
  fresh: number
} {
  const count = (mode: LineContainer['mode']) =>
    lines.filter((line) => line.container?.mode === mode).reduce((sum, line) => sum + wholeUnits(line.qty), 0)
  return { swap: count('SWAP'), fresh: count('NEW') }
}

/** What the customer pays now on top of the sale, as a deposit. */
export function containerDepositDue(cart: Pick<ContainerCart, 'lines'>, method: PaymentMethod): number {
  return cart.lines
    .filter((line) => line.container?.mode === 'NEW')
    .reduce((sum, line) => sum + depositOf(line, method), 0)
}

/** A container is lent to somebody who can be asked for it. */
export function containerProblem(cart: ContainerCart): 'needs-customer' | 'customer-gone' | null {
  if (containerCounts(cart.lines).fresh === 0) return null
  if (!cart.customerId) return 'needs-customer'
  return cart.isCustomerDeleted ? 'customer-gone' : null
}

/** What a sale does to the empties in the shop and to the containers lent, per product. */
export function containerSaleEffects(
  cart: Pick<ContainerCart, 'lines'>,
  method: PaymentMethod,
): ContainerSaleEffects {
  const empties = new Map<string, { productId: string; qty: number }>()
  const loans = new Map<string, ContainerLoan>()
  for (const line of cart.lines) {
    const { productId, name, container } = line
    const qty = wholeUnits(line.qty)
    if (!container || !productId || qty === 0) continue
    if (container.mode === 'SWAP') {
      empties.set(productId, { productId, qty: (empties.get(productId)?.qty ?? 0) + qty })
      continue
    }
    const held = loans.get(productId)
    loans.set(productId, {
      productId,
      name: held?.name ?? name,
      qty: (held?.qty ?? 0) + qty,
      deposit: (held?.deposit ?? 0) + depositOf(line, method),
      method: depositMethodFor(method),
    })
  }
  return { empties: [...empties.values()], loans: [...loans.values()] }
}

function depositOf(
  { qty, container }: Pick<ContainerLine, 'qty' | 'container'>,
  method: PaymentMethod,
): number {
  return method === 'KASBON' ? 0 : wholeUnits(qty) * wholeRupiah(container?.deposit ?? 0)
}
