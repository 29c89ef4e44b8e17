/*
 * Lists days with the rates of their kadars in one caption each. The days keep the order in which
 * they come, and within a day the order of `kadars` decides, not that of the day's record.
 */
import { formatRupiah } from '../../../core/format/money'
import type { RateHistoryDay } from '../../../editions/emas/rates/day-rate-store'
import type { GoldKadar } from '../../../editions/emas/rates/kadar-store'
import { useDayText } from '../../../editions/emas/rates/use-day-text'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

export function RateHistory({
  days,
  kadars,
}: {
  days: readonly RateHistoryDay[]
  kadars: readonly GoldKadar[]
}) {
  const t = useT()
  const dayText = useDayText()
  // Rates are looked up by kadar id: a kadar without a rate that day, or with 0, is left out, and
  // so is a rate whose kadar is not in the list. The plain spaces around the dot stay, so the
  // caption can wrap between two kadars.
  return (
    <>
      <SectionTitle title={t('emas.history')} />
      <Card divided>
        {days.map(({ day, rates }) => (
          <Box key={day} style={DAY}>
            <AppText variant="label">{dayText(day)}</AppText>
            <AppText variant="caption" tone="secondary">
              {kadars
                .flatMap(({ id, name }) => (rates[id] ? unbroken(`${name} ${formatRupiah(rates[id])}`) : []))
                .join(' · ')}
            </AppText>
          </Box>
        ))}
      </Card>
    </>
  )
}

/** A rate on the next line would seem to belong to the next kadar. */
const unbroken = (text: string) => text.replaceAll(' ', '\u00a0')

const DAY: Style = { gap: 2 }
