/*
 * Offers the actions for a running session, each bound to the session's id and followed by a
 * reload. Snack changes, the reading of the checkout cart and cancelling share one queue,
 * `inTurn`, so they happen in the order of the taps. Pausing, resuming, moving, extending and
 * stopping go straight to the store.
 */
import { useState } from 'react'
import { whenCartIsFree } from '../../../cashier/cart/cart-lock'
import { useDatabase } from '../../../core/database/database-context'
import { useNavigate } from '../../../core/routes/navigate'
import type { ArenaPackage, ArenaStation } from '../../../editions/arena/arena-types'
import {
  cancelSession,
  extendSession,
  moveSession,
  pauseSession,
  resumeSession,
  stopSession,
} from '../../../editions/arena/sessions/play-store'
import { sessionCheckoutCart } from '../../../editions/arena/sessions/session-checkout'
import { changeSnacks, type SnackChange } from '../../../editions/arena/snacks/snack-changes'
import { dropFromCart, useServiceCheckout } from '../../../editions/booking/services/use-service-checkout'
import { oneAtATime } from '../../../platform/one-at-a-time'
import { useSessionStep } from './session-view'

/** What the cashier does with a session that has started. */
export function usePlayControls(id: string, reload: () => Promise<void>) {
  const db = useDatabase()
  const { back } = useNavigate()
  const checkout = useServiceCheckout()
  const step = useSessionStep(reload)
  // Kept apart from `step`, so a refused snack shows as `snackError` beside the snacks, and snack
  // taps don't turn `busy` on for the other controls.
  const snackStep = useSessionStep(reload)
  // Every tap on a snack counts, and the checkout waits for the last of them.
  const [inTurn] = useState(oneAtATime)

  /** Always from what is stored, so that the cart has the final time and every snack. */
  async function openCheckout() {
    // After two taps on "more" and one on pay, this read is third in the queue and finds both
    // snacks stored. Only the read is queued; the wait for the cart comes after it.
    const fresh = await inTurn(() => sessionCheckoutCart(db, id))
    await whenCartIsFree()
    await checkout(fresh)
  }

  // Callers don't wait for the result; they follow it through `busy` and `error`.
  const run = (task: () => Promise<unknown>) => void step.run(task)
  return {
    busy: step.busy,
    error: step.error,
    snackError: snackStep.error,
    changeBill: (change: SnackChange) => void inTurn(() => snackStep.run(() => changeSnacks(db, id, change))),
    pause: () => run(() => pauseSession(db, id)),
    resume: () => run(() => resumeSession(db, id)),
    move: (station: ArenaStation) => run(() => moveSession(db, id, station.id)),
    extend: (pkg: ArenaPackage) => run(() => extendSession(db, id, pkg)),
    pay: () => run(openCheckout),
    // The stop must be stored before the cart is built from the stored session. If stopping fails,
    // the checkout doesn't open.
    stopAndPay: () => run(() => stopSession(db, id).then(openCheckout)),
    cancel: () =>
      run(async () => {
        // Waits for snack changes still in the queue. If the cancel is refused, the cart keeps its
        // line and the page stays open.
        await inTurn(() => cancelSession(db, id))
        dropFromCart('PLAY', id)
        back()
      }),
  }
}
