/*
 * Loads the reminders due for tomorrow and leads the user through sending them. The footer button
 * sends the first one still pending, while a card sends its own. Either way the chat opens, and
 * coming back from it writes a mark to the database and then to local state. Those marks are laid
 * over the loaded items, from which the counts, the next item and the notice are worked out again,
 * so each return moves the footer on without a reload.
 */
import { useEffect, useRef, useState } from 'react'
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useAppStore } from '../core/shop/app-store'
import { openChat } from '../customers/open-chat'
import { ReminderCard } from '../customers/reminders/reminder-card'
import {
  pendingReminders,
  type ReminderItem,
  reminderCounts,
  tomorrowBounds,
} from '../customers/reminders/reminder-rules'
import type { ReminderSource } from '../customers/reminders/reminder-slots'
import { loadTomorrowReminders, markReminded } from '../customers/reminders/reminder-store'
import { useDates } from '../i18n/use-dates'
import { useTermT } from '../i18n/use-t'
import { onReturn } from '../platform/app-state'
import type { Style } from '../theme/style'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { EmptyState } from '../ui/feedback/empty-state'
import { MessageLine, Notice } from '../ui/feedback/notice'
import { Grid } from '../ui/layout/grid'
import { LoadedPage } from '../ui/page/loaded-page'
import { Screen } from '../ui/page/screen'
import { AppText } from '../ui/text/app-text'
import { useSlots } from './frame/slots'

/** Whom to remind of tomorrow, one WhatsApp chat after the other. */
export function RemindersScreen() {
  const { sources = [] } = useSlots('reminders')
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const reminders = useFocusLoad(loadDay, sources, shopName)
  return (
    <LoadedPage load={reminders} skeleton={[44, 76, 76]}>
      {(loaded) => <ReminderList {...loaded} />}
    </LoadedPage>
  )
}

/**
 * One clock reading serves both the day in the heading and the list, so the two cannot name
 * different days when midnight falls between them.
 */
async function loadDay(db: Statements, sources: readonly ReminderSource[], shopName: string) {
  const now = Date.now()
  return {
    tomorrow: tomorrowBounds(now).from,
    loaded: await loadTomorrowReminders(db, sources, shopName, now),
  }
}

function ReminderList({ tomorrow, loaded }: { tomorrow: number; loaded: readonly ReminderItem[] }) {
  const t = useTermT()
  const day = useDates().weekdayDayMonth(tomorrow)
  const { send, marks, error } = useSending()
  // A mark from this visit wins over the loaded value, and an item without one keeps what the
  // database said. With `??` only a missing mark falls through, so a mark of 0 would still count.
  const items = loaded.map((item) => ({ ...item, remindedFor: marks[item.key] ?? item.remindedFor }))
  const { total, pending } = reminderCounts(items)
  // Undefined once nothing is pending: the send button goes and the notice turns to success. The
  // footer itself stays as long as there is an error to show.
  const [next] = pendingReminders(items)

  // An empty day ends here, so the success notice below speaks only of a day that had reminders.
  if (total === 0) {
    return (
      <Screen edges={['bottom']}>
        <EmptyState art="calendar" title={t('remind.empty')} body={t('remind.emptyBody', { day })} />
      </Screen>
    )
  }
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        (next || error) && (
          <>
            <MessageLine message={error !== null && { tone: 'danger', text: error }} />
            {next && <Button label={t('remind.sendAll', { count: pending })} onPress={() => send(next)} />}
            <AppText variant="caption" tone="muted" style={CENTERED}>
              {t('remind.sendAllHint')}
            </AppText>
          </>
        )
      }
    >
      <Notice
        tone={next ? 'warning' : 'success'}
        text={t(next ? 'remind.summary' : 'remind.allDone', { day, total, pending })}
      />
      <Grid gap={16}>
        {items.map((item) => (
          <ReminderCard key={item.key} item={item} onSend={() => send(item)} />
        ))}
      </Grid>
      <Notice tone="neutral" icon="logo-whatsapp" text={t('remind.footnote')} />
    </Screen>
  )
}

/** The app cannot see into WhatsApp: a reminder counts as sent once the user is back from its chat. */
function useSending() {
  const db = useDatabase()
  // Laid over the list, which keeps its cards and its place while the user works through it.
  const [marks, setMarks] = useState<Readonly<Record<string, number>>>({})
  // The database comes first: if its write fails, no mark is set and the item stays pending, with
  // the error in the footer.
  const mark = useAction(async (item: ReminderItem) => {
    await markReminded(db, item)
    setMarks((known) => ({ ...known, [item.key]: item.at }))
  })
  // Cancels the listener of the chat opened last; null until the first send.
  const forget = useRef<() => void>(null)
  // Leaving the screen drops the listener, or a later return to the app would still mark the item.
  useEffect(() => () => forget.current?.(), [])

  function send(item: ReminderItem) {
    // An earlier chat's listener goes before the new one is set. With both in place, one return
    // would mark two customers as reminded.
    forget.current?.()
    // Listening starts before the chat opens, so that a quick return is not missed.
    forget.current = onReturn(() => void mark.run(item))
    openChat(item.phone, item.message)
  }
  return { send, marks, error: mark.error }
}

const CENTERED: Style = { textAlign: 'center' }
