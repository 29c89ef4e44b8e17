/*
 * Draws a row of header buttons that each open a route. They show before the tab has loaded,
 * except the one for held orders, which waits until there is at least one.
 */
import { BandButton } from '../../../cashier/tab/cashier-header'
import type { CashierButton } from '../../../cashier/tab/cashier-slots'
import { hasFeature } from '../../../core/edition/features'
import { useNavigate } from '../../../core/routes/navigate'
import { useTermT } from '../../../i18n/use-t'
import type { CashierTab } from './load-cashier-tab'

interface PendingButtonsProps {
  /** Until it is there, the buttons have no counts. */
  tab: CashierTab | undefined
  /**
   * Must be the same buttons in the same order as those given to loadCashierTab, because each
   * count is found by its index.
   */
  editionButtons: readonly CashierButton[] | undefined
}

/** The header's buttons that lead to what is waiting: the edition's work, the shift, the held orders. */
export function PendingButtons({ tab, editionButtons = [] }: PendingButtonsProps) {
  const t = useTermT()
  const { push } = useNavigate()
  // Until the tab has loaded, the shift looks closed; the button works all the same.
  const shift = SHIFT_LOOKS[tab?.shift ?? 'closed']
  return (
    <>
      {editionButtons.map(({ icon, title, route }, index) => (
        <BandButton
          key={route}
          icon={icon}
          title={t(title)}
          count={tab?.buttonCounts[index]}
          onPress={() => push(route)}
        />
      ))}
      {hasFeature('expiry') && (
        <BandButton
          icon="hourglass-outline"
          title={t('obat.expiryTitle')}
          count={tab?.expiryCount}
          onPress={() => push('expiry')}
        />
      )}
      <BandButton icon={shift.icon} title={t(shift.title)} onPress={() => push('shift')} />
      {tab && tab.heldCount > 0 && (
        <BandButton
          icon="time-outline"
          title={t('cashier.held')}
          count={tab.heldCount}
          onPress={() => push('held')}
        />
      )}
    </>
  )
}

/**
 * The keys are the states that loadCashierTab gives for the shift, so a new state there needs a
 * look here.
 */
const SHIFT_LOOKS = {
  stale: { icon: 'warning-outline', title: 'shift.chipStale' },
  open: { icon: 'lock-open-outline', title: 'shift.chipOpen' },
  closed: { icon: 'lock-closed-outline', title: 'shift.chipClosed' },
} as const
