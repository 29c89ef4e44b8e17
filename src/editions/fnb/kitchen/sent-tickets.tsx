/*
 * Shows the tickets that were stored for an order as a card with one entry each: time and table
 * above, dishes with their quantities below. It loads and sorts nothing itself, so entries stand
 * in the order in which the caller passes them.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { useDates } from '../../../i18n/use-dates'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import type { SentKitchenTicket } from './ticket-store'

/** What the kitchen has had of an order so far. */
export function SentTickets({ tickets }: { tickets: readonly SentKitchenTicket[] }) {
  const t = useT()
  const dates = useDates()
  // Quantities follow the reader's language here, whereas the paper ticket is fixed to Indonesian.
  const locale = useLocale()
  // An order without tickets gets no card, not an empty one.
  if (tickets.length === 0) return null
  return (
    <Card title={t('tb.history')} divided>
      {tickets.map(({ id, sentAt, tableLabel, items }) => (
        <Box key={id} style={ENTRY}>
          <AppText variant="caption" tone="secondary">
            {t('tb.historyEntry', { time: dates.dayMonthTime(sentAt), label: tableLabel ?? '-' })}
          </AppText>
          <AppText variant="caption">
            {items.map(({ qty, name }) => `${formatQty(qty, locale)}x ${name}`).join(', ')}
          </AppText>
        </Box>
      ))}
    </Card>
  )
}

const ENTRY: Style = { gap: 2 }
