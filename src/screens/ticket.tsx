/*
 * Shows the part of an order the kitchen has yet to hear about and closes once that is printed or
 * marked as sent. The same page can switch to a reprint, which changes both the loaded ticket and
 * the print job in use. While everything is already at the printer, it listens for the end of that
 * run and reloads. Earlier tickets of the order are listed below.
 */
import { useEffect, useState } from 'react'
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useNavigate, useRouteParams } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { SentTickets } from '../editions/fnb/kitchen/sent-tickets'
import {
  forgetSettledFailures,
  loadTicketText,
  usePrintTicket,
} from '../editions/fnb/kitchen/ticket-printing'
import { listSentTickets, markTicketSent } from '../editions/fnb/kitchen/ticket-store'
import { ticketRuns } from '../editions/fnb/sale/ticket-portions'
import { useT } from '../i18n/use-t'
import { PaperPreview } from '../print/paper/paper-page'
import { PrintButton } from '../print/printer/print-button'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { EmptyState } from '../ui/feedback/empty-state'
import { Loaded } from '../ui/feedback/loaded'
import { Screen } from '../ui/page/screen'

/** What the kitchen has not been told of an order yet: to print, to hand over by word, or to print again. */
export function TicketScreen() {
  const t = useT()
  const db = useDatabase()
  const { back } = useNavigate()
  const { id = '' } = useRouteParams('ticket')
  const paperWidthMm = useAppStore(({ settings }) => settings.paperWidthMm)
  const [isReprint, setReprint] = useState(false)
  // The reprint flag is one of the loader's arguments, so switching it loads the ticket in its
  // other form.
  const load = useFocusLoad(loadTicket, id, paperWidthMm, isReprint)
  // While a new load has no data yet, the earlier ticket stands in, so the footer and the print
  // hooks do not lose it in between.
  const ticket = (load.data ?? load.earlier)?.ticket
  // All of it is at the printer, sent there from a page that was left: this one tells how that ends.
  const isAtPrinter = ticket?.isPrinting === true && ticket.count === 0
  // Taken out of load so that the effect depends on this function alone and not on the whole load
  // object.
  const { reload } = load
  // Subscribes only while the ticket is at the printer. The function that subscribe returns is
  // handed to React as the cleanup, which ends the listening when the state changes or the page
  // closes.
  useEffect(
    () => (isAtPrinter ? ticketRuns.subscribe(() => void reload()) : undefined),
    [isAtPrinter, reload],
  )

  // Both hooks run on every render, because React needs the same hooks in the same order each
  // time. Only the choice between their results depends on the mode.
  const firstPrint = usePrintTicket(id, ticket?.order)
  const reprint = usePrintTicket(id, ticket?.order, true)
  const job = isReprint ? reprint : firstPrint
  const [isMarked, setMarked] = useState(false)
  const markSent = useAction(async () => {
    // The page counts as marked only after both writes. If one of them fails, setMarked is not
    // reached and the page stays open.
    await markTicketSent(db, id)
    await forgetSettledFailures(db)
    setMarked(true)
  })
  const isDone = isMarked || job.state.kind === 'done'
  // Leaving is a side effect and so may not happen during render. Marking by hand and a finished
  // print both end here.
  useEffect(() => {
    if (isDone) back()
  }, [isDone, back])

  // Keeps the two ways of finishing apart: no marking while a print is running, and no printing
  // while the mark is being stored.
  const isBusy = markSent.busy || job.state.kind === 'printing'
  const reprintButton = (variant: 'secondary' | 'ghost') => (
    <Button
      label={t('ticket.reprint')}
      variant={variant}
      disabled={isBusy}
      onPress={() => {
        // The new state takes effect with the next render, so job may still be the first print in
        // this handler. That is why print is called on reprint directly.
        setReprint(true)
        void reprint.print()
      }}
    />
  )
  // Nothing on this page sets the reprint flag back. From then on the footer holds just the one
  // print button, which also serves for another try.
  const footer = isReprint ? (
    <PrintButton job={job} label={t('ticket.reprint')} />
  ) : (
    <>
      <PrintButton job={job} label={t('ticket.print')} disabled={markSent.busy} />
      <Button label={t('ticket.markSent')} variant="ghost" disabled={isBusy} action={markSent} />
      {ticket?.followUp && reprintButton('ghost')}
    </>
  )

  return (
    <Screen scroll edges={['bottom']} footer={isReprint || ticket?.count ? footer : undefined}>
      <Loaded load={load} skeleton={[220]} keepEarlier>
        {({ history }) => (
          <>
            {ticket?.count ? (
              <PaperPreview paper={ticket} title={t('ticket.title')} />
            ) : (
              <EmptyState
                art={isAtPrinter ? 'clock' : 'done'}
                title={t(isAtPrinter ? 'ticket.atPrinter' : 'ticket.nothing')}
                action={ticket && !isAtPrinter && reprintButton('secondary')}
              />
            )}
            <SentTickets tickets={history} />
          </>
        )}
      </Loaded>
    </Screen>
  )
}

/**
 * The ticket and the history come from one load, so a reload brings both up to date together.
 */
async function loadTicket(db: Statements, orderId: string, paperWidthMm: number, reprint: boolean) {
  return {
    ticket: await loadTicketText(db, orderId, { paperWidthMm }, reprint),
    history: await listSentTickets(db, orderId),
  }
}
