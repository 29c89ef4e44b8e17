/*
 * Tells that the shop is open in another window and lets the user take it over here. Taking over
 * opens the shop first, then lets the cart and the booking record be checked against the time this
 * page appeared.
 */
import { useState } from 'react'
import { openHere, shopState } from '../../core/shop/start-up'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Box } from '../../ui/layout/box'

/** Shown while another window has the shop open. */
export function OtherWindow() {
  const t = useT()
  // Date.now is passed, not called, so React runs it once and later drawings keep the first time.
  const [since] = useState(Date.now)
  return (
    <Box style={PAGE}>
      <EmptyState
        art="lock"
        title={t('window.elsewhereTitle')}
        body={t('window.elsewhereBody')}
        action={<Button label={t('window.useHere')} onPress={() => takeBack(since)} />}
      />
    </Box>
  )
}

async function takeBack(since: number): Promise<void> {
  await openHere()
  const shop = shopState.getState()
  // Only an open shop has the database needed below.
  if (shop.kind !== 'open') return
  // Fetched only on taking over, so showing this page does not load them.
  const [{ dropOvertakenCart }, { dropOvertakenRecord }] = await Promise.all([
    import('../../sales/held/overtaken-cart'),
    import('../../editions/booking/services/overtaken-record'),
  ])
  await dropOvertakenCart(shop.db, since)
  await dropOvertakenRecord(shop.db, since)
}

const PAGE: Style = { height: '100%' }
