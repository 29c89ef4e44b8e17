/**
 * The player's own cash. It takes and gives what a screen tells the cashier to, and never reads the books: what
 * they leave out or count twice is missing here, or left over.
 */
export class Purse {
  /** What lies in the drawer; null while no shift accounts for it. */
  drawer: number | null = null

  take(amount: number, method: string | null = 'CASH'): void {
    if (method === 'CASH' && this.drawer !== null) this.drawer += amount
  }

  give(amount: number, method?: string | null): void {
    this.take(-amount, method)
  }
}
