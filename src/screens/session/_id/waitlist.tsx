/*
 * Lists who is waiting for seats, marks the entries that fit into what is free, and lets them be
 * promoted, notified or removed. These actions go through the page's `run`, so the entries and the
 * free seats are read again afterwards. Notifying has two steps: the entry is marked in the
 * database first, and only then is the chat opened.
 */
import { untilLock } from '../../../core/access/until-lock'
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { openChatAfterWork } from '../../../customers/open-chat'
import {
  markWaitlistNotified,
  promoteWaitlist,
  removeFromWaitlist,
  type WaitlistEntry,
} from '../../../editions/booking/sessions/seat-store'
import { PROMOTION_REFUSALS } from '../../../editions/booking/sessions/session-error'
import {
  nextOnWaitlist,
  seatsLeft,
  waitlistSeatMessage,
} from '../../../editions/booking/sessions/session-rules'
import type { ClassSession } from '../../../editions/booking/sessions/session-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { Notice } from '../../../ui/feedback/notice'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { AppText } from '../../../ui/text/app-text'
import { PartyCard } from './party-card'
import type { RunChange } from './use-session-runner'

interface WaitlistProps {
  session: ClassSession
  /** In their order. */
  entries: readonly WaitlistEntry[]
  run: RunChange
}

export function Waitlist({ session, entries, run }: WaitlistProps) {
  const t = useT()
  const db = useDatabase()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const userId = useUserId()
  const left = seatsLeft(session.capacity, session.taken)
  // Used for the notice above the list alone. The buttons on the cards go by each entry's own
  // `fits`.
  const next = nextOnWaitlist(entries, left)
  // Passes its own refusal texts, which hold for this change only, as `run` falls back to the
  // general ones when none are given. `void` drops the boolean, since a failure is already shown
  // by the runner.
  const promote = async (id: string) =>
    void (await run(() => promoteWaitlist(db, id, userId), PROMOTION_REFUSALS))
  const remove = async (id: string) => void (await run(() => removeFromWaitlist(db, id)))
  const notify = async ({ id, customerName, customerPhone, seats }: WaitlistEntry) => {
    // A change that was refused ends here, so no chat opens for an entry that could not be marked,
    // such as one that has been removed meanwhile.
    if (!(await untilLock(run(() => markWaitlistNotified(db, id))))) return
    // `seats` is the number this entry asked for, not the number that is free.
    const message = waitlistSeatMessage({ ...session, customerName, shopName, seats })
    await openChatAfterWork(customerPhone, message)
  }

  return (
    <>
      <AppText as="h2" variant="heading">
        {t('sess.waitlist')}
      </AppText>
      {next && (
        <Notice
          tone="success"
          text={t('sess.waitFree', { name: next.customerName ?? '-', seats: next.seats })}
        />
      )}
      {entries.map((entry, index) => {
        const { id, seats } = entry
        // Each entry is measured against all free seats, not against what those ahead of it would
        // leave. With 2 left, entries for 3, 2 and 1 seats give false, true and true, so a later
        // one can be promoted while the first still waits.
        const fits = seats <= left
        // The position is the place in the list plus one, so it is right only while the entries
        // come in their waiting order. It moves up when someone ahead leaves.
        const facts = [t('sess.waitPosition', { n: index + 1 }), t('sess.waitSeats', { seats })]
        return (
          <PartyCard
            key={id}
            name={entry.customerName}
            chip={<StatusChip tone="warning" label={facts.join(' · ')} />}
            outline={fits && 'success'}
          >
            {entry.notifiedAt !== null && (
              <AppText variant="caption" tone="secondary">
                {t('sess.waitNotified')}
              </AppText>
            )}
            {fits && <Button label={t('sess.waitPromote')} onPress={() => promote(id)} />}
            <Button
              label={t('sess.waitNotify')}
              variant="secondary"
              icon="logo-whatsapp"
              disabled={!fits}
              onPress={() => notify(entry)}
            />
            <Button label={t('sess.waitRemove')} variant="ghost" onPress={() => remove(id)} />
          </PartyCard>
        )
      })}
    </>
  )
}
