/*
 * Shows a customer who holds containers, with the count, the deposit and one caption per product.
 * Returning and writing off are left to the parent, which gets no arguments and has to know the
 * holder itself. The reminder and the way to the customer's page are handled here.
 */
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { openChat } from '../../customers/open-chat'
import {
  type ContainerHolder,
  containerReminderMessage,
} from '../../editions/trade/containers/container-loans'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { RecordRow } from '../../ui/lists/record-row'
import { heldText } from './held-items'

interface HolderCardProps {
  holder: ContainerHolder
  onReturn: () => void
  onLost: () => void
}

export function HolderCard({ holder, onReturn, onLost }: HolderCardProps) {
  const t = useT()
  const { push } = useNavigate()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const { customerId, name, phone, items, held, deposit } = holder
  // The message is put together on the press, from the items and shop name of the latest render.
  const remind = () => openChat(phone, containerReminderMessage({ customerName: name, shopName, items }))
  // The captions use the same helper as the product chooser, so a product held three times reads
  // as its name followed by ×3 in both places.
  return (
    <Card style={CARD}>
      <RecordRow
        plain
        label={name}
        title={name}
        subtitle={t('agen.holderLine', { count: held, amount: formatRupiah(deposit) })}
        captions={items.map(heldText)}
        style={TOP}
        onPress={() => push('customer/[id]', { id: customerId })}
      />
      <ButtonRow>
        <Button label={t('agen.returnEmpty')} onPress={onReturn} />
        <Button label={t('agen.remind')} variant="secondary" onPress={remind} />
      </ButtonRow>
      <Button label={t('agen.lost')} variant="ghost" onPress={onLost} />
    </Card>
  )
}

/**
 * Lets the card take spare room from its parent, which TOP then gives to the record row above the
 * buttons.
 */
const CARD: Style = { gap: 8, paddingBottom: 8, flexGrow: 1 }
// The buttons of cards side by side stand on one line.
const TOP: Style = { flexGrow: 1, justifyContent: 'flex-start' }
