/*
 * Shows one dialog for two kinds of question: the one that the tab loads by itself, and the one
 * that a tapped piece raises through a shared store. The raised one goes first. Entering rates,
 * copying those of an earlier day and putting it off all end in `close`, which settles both kinds
 * together.
 */
import { useState } from 'react'
import { refreshCart } from '../../../cashier/cart/refresh-cart'
import type { DialogProps } from '../../../cashier/tab/cashier-slots'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate } from '../../../core/routes/navigate'
import { useUserId } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { Box } from '../../../ui/layout/box'
import { CardDialog } from '../../../ui/overlays/card-dialog'
import { AppText } from '../../../ui/text/app-text'
import { copyMissingRates } from '../rates/day-rate-store'
import { useDayText } from '../rates/use-day-text'
import { todayKey } from '../sale/gold-rate-store'
import { loadMorningQuestion, useRaisedQuestion } from './rate-question'

/** Asks for today's rates: once a day by itself, and whenever a piece is tapped that has none. */
export function RateGate({ onChanged }: DialogProps) {
  const t = useT()
  const db = useDatabase()
  const dayText = useDayText()
  const navigate = useNavigate()
  const userId = useUserId()
  const morning = useFocusLoad(loadMorningQuestion).data
  const [dismissedDay, setDismissedDay] = useState('')
  const raised = useRaisedQuestion((state) => state.question)
  // Dismissing holds back the morning question for that day and earlier ones: after 10 March is
  // dismissed, 11 March asks again. This needs day keys that sort by date. A raised question shows
  // regardless of what was dismissed.
  const question = raised ?? (morning && morning.day > dismissedDay ? morning : null)

  function close() {
    // The day that was asked about: the dialog may have stood open overnight.
    if (question) setDismissedDay(question.day)
    // A raised question would otherwise keep the dialog open, since it goes before the morning
    // one.
    useRaisedQuestion.setState({ question: null })
  }

  async function copyPrevious() {
    // The rates are stored before the cart is refreshed, so that it can pick them up. If either
    // step fails, the dialog stays open. The day is read at the tap, and may be later than the one
    // asked about.
    await copyMissingRates(db, todayKey(), userId)
    await refreshCart(db)
    close()
    onChanged()
  }

  return (
    <CardDialog visible={!!question} onClose={close} label={t('emas.gateTitle')}>
      <AppText as="h2" variant="heading">
        {t('emas.gateTitle')}
      </AppText>
      <AppText tone="secondary">{t('emas.gateBody')}</AppText>
      <Box style={ANSWERS}>
        <Button
          label={t('emas.gateEnter')}
          onPress={() => {
            // Closed first, so that the dialog does not stand over the page of rates.
            close()
            navigate.push('gold/rates')
          }}
        />
        {question?.previous && (
          <Button
            label={t('emas.gatePrevious', { date: dayText(question.previous) })}
            variant="secondary"
            onPress={copyPrevious}
          />
        )}
        <Button label={t('emas.gateLater')} variant="ghost" onPress={close} />
      </Box>
    </CardDialog>
  )
}

const ANSWERS: Style = { gap: 8, marginTop: 8 }
