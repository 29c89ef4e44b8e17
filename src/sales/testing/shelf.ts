import type { ContainerMode } from '../../editions/trade/sale/container-types'

/** With how many empties every returnable product of a played shop begins. */
export const FIRST_EMPTIES = 4

interface SoldContainer {
  productId: string | null
  mode: ContainerMode | null | undefined
  count: number
}

/** Returnable containers as the player counts them: the empty ones in the shop, and those with customers. */
export class Shelf {
  private readonly empties = new Map<string, number>()
  private readonly lent = new Map<string, number>()

  emptiesOf = (productId: string): number => this.empties.get(productId) ?? FIRST_EMPTIES
  lentTo = (customerId: string, productId: string): number => this.lent.get(`${customerId} ${productId}`) ?? 0

  lentOut = (): number => [...this.lent.values()].reduce((sum, count) => sum + count, 0)

  /** A shop that has sold its empties on has none to give back. */
  addEmpties(productId: string, count: number): void {
    this.empties.set(productId, Math.max(this.emptiesOf(productId) + count, 0))
  }

  lend(customerId: string, productId: string, count: number): void {
    this.lent.set(`${customerId} ${productId}`, this.lentTo(customerId, productId) + count)
  }

  /** A refill brings an empty in, a new container goes out. Below 0 for full ones that come back. */
  sell(customerId: string | null, sold: readonly SoldContainer[]): void {
    for (const { productId, mode, count } of sold) {
      if (productId && mode === 'SWAP') this.addEmpties(productId, count)
      if (productId && customerId && mode === 'NEW') this.lend(customerId, productId, count)
    }
  }
}
