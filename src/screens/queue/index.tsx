/*
 * Shows the open tickets with the counts of finished and stale ones, and lets the user start,
 * finish or cancel a ticket or close the stale ones. These steps all run through the one move
 * action, which reloads the list afterwards and whose error appears in the footer. Start and
 * finish run straight from the tap, behind a shared tap guard. Cancelling and closing stale
 * tickets first set question, and the matching dialog runs the step once it is confirmed.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useNavigate } from '../../core/routes/navigate'
import { type QueueTicket, queueSummary } from '../../editions/booking/queue/queue-rules'
import {
  cancelTicket,
  closeStaleTickets,
  countDoneToday,
  countStaleTickets,
  listOpenTickets,
  QUEUE_REFUSALS,
  startTicket,
  ticketCart,
} from '../../editions/booking/queue/queue-store'
import { withTodaysPrice } from '../../editions/booking/services/service-store'
import { dropFromCart, useServiceCheckout } from '../../editions/booking/services/use-service-checkout'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { useTapGuard } from '../../ui/controls/use-tap-guard'
import { Notice } from '../../ui/feedback/notice'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { ListPage } from '../../ui/page/list-page'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { TicketCard } from './_index/ticket-card'

/** Who is being served and who waits, today. */
export function QueueScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const checkout = useServiceCheckout()
  const queue = useFocusLoad(loadQueue)
  // One state serves both dialogs, so they can't be open together: a ticket asks about cancelling
  // it, 'stale' about closing the old ones.
  const [question, setQuestion] = useState<QueueTicket | 'stale' | null>(null)
  const leaving = question === 'stale' ? null : question
  // The list reloads after a failed step too, since a refusal may mean that the screen was out of
  // date. finally passes the rejection on, so useAction still sees it.
  const move = useAction((step: () => Promise<unknown>) => step().finally(queue.reload), {
    refusals: [QUEUE_REFUSALS],
  })
  // The dialog closes before the step runs, so an error in the footer isn't hidden behind it.
  const confirm = (step: () => Promise<unknown>) => {
    setQuestion(null)
    void move.run(step)
  }

  // A started ticket moves up.
  const { once, isSecondTap } = useTapGuard()
  // The second of two quick taps could land on another ticket that has slid under the finger.
  // Finish asks the same guard for that reason.
  const start = ({ id }: QueueTicket) => void once(() => move.run(() => startTicket(db, id)))
  // The ticket is first turned into a cart and then handed to checkout; if ticketCart fails,
  // checkout isn't reached.
  const finish = (ticket: QueueTicket) => {
    if (!isSecondTap()) void move.run(async () => checkout(await ticketCart(db, ticket)))
  }

  return (
    <>
      <ListPage
        load={queue}
        rowsOf={({ tickets }) => tickets}
        skeleton={[24, 160, 160]}
        above={({ tickets, done, stale }) => (
          <>
            <AppText role="status" variant="label" tone="secondary">
              {t('queue.summary', { ...queueSummary(tickets), done })}
            </AppText>
            {stale > 0 && (
              <Notice tone="warning" text={t('queue.stale', { count: stale })}>
                <Button
                  label={t('queue.staleClose')}
                  variant="secondary"
                  onPress={() => setQuestion('stale')}
                />
              </Notice>
            )}
          </>
        )}
        renderRow={(ticket) => (
          <TicketCard
            ticket={ticket}
            onStart={() => start(ticket)}
            onFinish={() => finish(ticket)}
            onCancel={() => setQuestion(ticket)}
          />
        )}
        empty={{ art: 'queue', title: t('queue.empty'), body: t('queue.emptyBody') }}
        footer={
          <>
            <ErrorText text={move.error} />
            <Button label={t('queue.new')} icon="add" onPress={() => navigate.push('queue/new')} />
          </>
        }
      />
      <ConfirmDialog
        destructive
        visible={question === 'stale'}
        title={t('queue.staleClose')}
        message={t('queue.staleBody')}
        confirmLabel={t('queue.staleClose')}
        onConfirm={() =>
          confirm(async () => {
            // The database comes first and the cart after it, so a failed close leaves the cart as
            // it was.
            for (const id of await closeStaleTickets(db)) dropFromCart('QUEUE', id)
          })
        }
        onCancel={() => setQuestion(null)}
      />
      <ConfirmDialog
        destructive
        visible={leaving !== null}
        title={t('queue.cancelTitle', { no: leaving?.queueNo ?? '' })}
        message={t('queue.cancelBody')}
        confirmLabel={t('queue.cancelConfirm')}
        onConfirm={() => {
          // Belongs to this render, so the step still has its ticket after confirm has cleared the
          // question.
          if (leaving)
            confirm(() => cancelTicket(db, leaving.id).then(() => dropFromCart('QUEUE', leaving.id)))
        }}
        onCancel={() => setQuestion(null)}
      />
    </>
  )
}

/**
 * All three queries share one now. With separate clock readings around midnight, the list could
 * belong to one day and the counts to the next.
 */
async function loadQueue(db: Statements) {
  const now = Date.now()
  const [tickets, done, stale] = await Promise.all([
    listOpenTickets(db, now),
    countDoneToday(db, now),
    countStaleTickets(db, now),
  ])
  return { tickets: await withTodaysPrice(db, tickets), done, stale }
}
