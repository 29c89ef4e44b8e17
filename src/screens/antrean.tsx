/*
 * Shows today's pickup orders as a board and moves them from one status to another. loadBoard
 * gathers the orders and the count of those already picked up; a tap on a card runs the move,
 * after which the board is loaded again. The cards share one action, so while a move is busy none
 * of them takes a tap, and its error shows above the list.
 */
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { PickupCard } from '../editions/fnb/pickup/pickup-card'
import { type PickupOrder, type PickupStatus, pickupSummary } from '../editions/fnb/pickup/pickup-orders'
import {
  countPickedUpToday,
  listPickupOrders,
  movePickup,
  PICKUP_REFUSALS,
} from '../editions/fnb/pickup/pickup-store'
import { useT } from '../i18n/use-t'
import { DOUBLE_TAP_MS } from '../platform/double-tap'
import { wait } from '../platform/wait'
import type { Style } from '../theme/style'
import { useAction } from '../ui/controls/use-action'
import { Notice } from '../ui/feedback/notice'
import { Box } from '../ui/layout/box'
import { ListPage } from '../ui/page/list-page'
import { ErrorText } from '../ui/text/error-text'

/** Today's queue numbers, from the kitchen to the customer's hand. */
export function PickupScreen() {
  const t = useT()
  const db = useDatabase()
  const board = useFocusLoad(loadBoard)
  const move = useAction(
    async ({ id, status }: PickupOrder, to: PickupStatus) => {
      // A move puts another button under the finger, and none can be undone: a double tap must not reach it.
      const rest = wait(DOUBLE_TAP_MS)
      // Using finally reloads the board after a refusal as well as a success, so a card that was
      // out of date is corrected, and the error still passes on to useAction.
      await movePickup(db, id, status, to).finally(board.reload)
      // The wait began before the move, so the two overlap: a move slower than DOUBLE_TAP_MS adds
      // no delay, and a faster one is held just for the remainder.
      await rest
    },
    { refusals: [PICKUP_REFUSALS] },
  )

  return (
    <ListPage
      load={board}
      rowsOf={({ orders }) => orders}
      skeleton={[48, 160, 160]}
      filters={
        board.data && (
          <>
            <Notice
              tone="teal"
              icon="list-outline"
              text={t('pickup.summary', { ...pickupSummary(board.data.orders), done: board.data.done })}
            />
            <ErrorText text={move.error} />
          </>
        )
      }
      renderRow={(order) => (
        <Box style={[CELL, move.busy && UNTOUCHABLE]}>
          <PickupCard order={order} onMove={(to) => void move.run(order, to)} />
        </Box>
      )}
      empty={{ art: 'queue', title: t('pickup.emptyTitle'), body: t('pickup.emptyBody') }}
    />
  )
}

async function loadBoard(db: Statements) {
  const [orders, done] = await Promise.all([listPickupOrders(db), countPickedUpToday(db)])
  return { orders, done }
}

const CELL: Style = { flexGrow: 1 }
const UNTOUCHABLE: Style = { pointerEvents: 'none' }
