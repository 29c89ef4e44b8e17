/*
 * Plugs random counter work into the simulated shop and keeps a second set of books to compare
 * with the database. Each move calls the real store first and updates `balances` or the purse
 * afterwards, so a refused call throws before the reckoning changes. `checkReckoning` compares the
 * accounts on both sides, and `KONTER_CLAIMS` holds queries that look for rows breaking the
 * ledger's rules.
 */
import { type Claim, sumOf } from '../../../sales/testing/claims'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { adjustAccount, deleteAccount, listAccounts, topUpAccount } from '../accounts/account-store'
import { ACCOUNT_KINDS, isBankType, KONTER_TYPES } from '../konter-types'
import { createKonterTxn, voidKonterTxn } from '../ledger/txn-store'
import { addAccount, txnInput } from './konter-fixtures'

/** Counter work between the shop's sales, with the player's own reckoning of each balance. */
export async function playKonter(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const balances = new Map<string, number>()
  const txns: { id: string; accountId: string; cash: number; saldo: number }[] = []
  const anyAccount = () => random.pick([...balances.keys()])

  /** Null is the drawer. An account goes only when it is empty, and is there again once a void moves its money. */
  function book(place: string | null, amount: number) {
    if (place === null) return purse.take(amount)
    // A zero amount must not touch the map: it would bring a deleted account back with balance 0,
    // where the books list none.
    if (amount !== 0) balances.set(place, (balances.get(place) ?? 0) + amount)
  }

  async function openAccount() {
    const openingBalance = random.int(0, 5_000_000)
    balances.set(await addAccount(db, { kind: random.pick(ACCOUNT_KINDS), openingBalance }), openingBalance)
  }

  async function record() {
    const type = random.pick(KONTER_TYPES)
    const accountId = anyAccount()
    const amount = random.pick([0, 5000, 150_000, 2_000_001])
    const fee = random.pick([0, 5000])
    const cost = random.pick([0, 2500, amount])
    const price = isBankType(type) ? 0 : random.pick([0, amount + fee, 52_000])
    const productName = random.pick([null, 'Elang 10rb', 'Token 20rb'])
    const id = await createKonterTxn(
      db,
      txnInput(accountId, { type, amount, fee, cost, price, productName }),
      userId,
    )
    const forCustomer = type === 'TARIK_TUNAI' ? -amount : amount
    // Worked out separately from the store so that the two can disagree. A withdrawal of 150,000
    // with fee 5,000 and cost 2,500 gives cash -145,000 and saldo 147,500; together that is 2,500,
    // the fee less the cost.
    const [cash, saldo] = isBankType(type) ? [forCustomer + fee, -forCustomer - cost] : [price, -cost]
    txns.push({ id, accountId, cash, saldo })
    book(null, cash)
    book(accountId, saldo)
  }

  async function voidOne() {
    if (txns.length === 0) return
    // Voided entries stay in the list, so one may be picked again. The store has to refuse that,
    // or the lines below would take the effect back twice.
    const { id, accountId, cash, saldo } = random.pick(txns)
    await voidKonterTxn(db, { id, reason: '', userId })
    book(null, -cash)
    book(accountId, -saldo)
  }

  async function topUp() {
    // Both ends may turn out to be the drawer or the same account, and the amount may be 0, so
    // unusual requests reach the store too.
    const [fromAccountId, toAccountId] = [
      random.pick([null, anyAccount()]),
      random.pick([null, anyAccount()]),
    ]
    const amount = random.pick([0, 200_000, 333_333])
    await topUpAccount(db, { fromAccountId, toAccountId, amount, note: null, userId })
    book(fromAccountId, -amount)
    book(toAccountId, amount)
  }

  // The defaults are evaluated at each call, so a bare `adjust()` draws a new account and balance
  // every time.
  async function adjust(accountId = anyAccount(), actualBalance = random.int(0, 900_000)) {
    await adjustAccount(db, {
      accountId,
      actualBalance,
      reason: random.pick(['Selisih', 'Bonus', ' ']),
      userId,
    })
    balances.set(accountId, actualBalance)
  }

  async function replaceAccount() {
    const id = anyAccount()
    // Emptying first makes the deletion possible. When it is skipped, an account still holding
    // money should be refused, which ends the move before the map changes or a replacement opens.
    if (random.chance(0.6)) await adjust(id, 0)
    await deleteAccount(db, id)
    balances.delete(id)
    await openAccount()
  }

  for (let count = 0; count < 3; count++) await openAccount()
  return {
    claims: KONTER_CLAIMS,
    moves: [
      ['record at the counter', 30, record],
      ['void at the counter', 8, voidOne],
      ['top up an account', 6, topUp],
      ['match a balance', 4, () => adjust()],
      ['replace an account', 3, replaceAccount],
    ],
    async checkReckoning() {
      const booked = new Map((await listAccounts(db)).map(({ id, balance }) => [id, balance]))
      // The union of both key sets also catches an account known to one side only, which compares
      // a number with undefined.
      return [...new Set([...booked.keys(), ...balances.keys()])]
        .filter((id) => booked.get(id) !== balances.get(id))
        .map((id) => `Account ${id} holds ${balances.get(id)}, the books say ${booked.get(id)}`)
    },
  }
}

/**
 * Refers to `t.id`, so it works only inside a query that names the transaction table `t`. In
 * SQLite the unary plus keeps the column's value but stops this condition from using an index.
 */
const legsOf = (place: string) =>
  sumOf('amount', `konter_movements WHERE txn_id = t.id AND +account_id ${place}`)

export const KONTER_CLAIMS: readonly Claim[] = [
  {
    claim: 'A counter transaction has booked its effect, and a voided one nothing',
    // The status comparison yields 1 or 0, so a voided transaction is expected to sum to 0. The
    // legs are not filtered by type, which lets the reversal count: 550 - 550 = 0.
    sql: (within) => `SELECT t.number FROM konter_txns t WHERE t.id ${within} AND (
      ${legsOf('IS NULL')} <> t.cash_delta * (t.status = 'DONE')
      OR ${legsOf('= t.account_id')} <> t.saldo_delta * (t.status = 'DONE')
      OR t.profit <> t.cash_delta + t.saldo_delta)`,
  },
  {
    claim: 'A top-up is two legs that cancel',
    // Both conditions are needed: a zero sum alone would accept a group with a number of legs
    // other than two.
    sql: (within) => `SELECT group_id FROM konter_movements WHERE id ${within} AND type = 'TOPUP'
      GROUP BY group_id HAVING SUM(amount) <> 0 OR COUNT(*) <> 2`,
  },
  {
    claim: 'Only the drawer belongs to a shift',
    sql: (within) =>
      `SELECT id FROM konter_movements WHERE id ${within} AND account_id IS NOT NULL AND shift_id IS NOT NULL`,
  },
]
