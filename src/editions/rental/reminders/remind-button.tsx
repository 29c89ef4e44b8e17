/*
 * Shows a button that words the reminder for one rental and opens a chat with it.
 */
import { useAppStore } from '../../../core/shop/app-store'
import { openChat } from '../../../customers/open-chat'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import type { RentalRecord } from '../rentals/rental-record'
import { rentalReminderMessage } from './rental-reminder'

/** Without a phone number, WhatsApp lets the user choose the chat. */
export function RemindButton({ rental }: { rental: RentalRecord }) {
  const t = useT()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const remind = () => {
    // The clock is read at the press, not at the render: a screen left open past the end of the
    // rental still sends the overdue text.
    const message = rentalReminderMessage({ ...rental, itemName: rental.name, shopName, now: Date.now() })
    openChat(rental.customerPhone, message)
  }
  return <Button label={t('rental.remind')} variant="secondary" icon="logo-whatsapp" onPress={remind} />
}
