import { useNavigate } from '../../core/routes/navigate'
import { useCan } from '../../core/shop/app-store'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import type { IconName } from '../../ui/pictures/icon'
import { IconBadge } from '../../ui/pictures/icon-badge'
import { AppText } from '../../ui/text/app-text'

/** Stands for a way of paying that the shop has not entered yet; the owner can do so from here. */
export function NotSetUp({ icon, text, action }: { icon: IconName; text: string; action: string }) {
  const navigate = useNavigate()
  const canSetUp = useCan('manageSettings')
  return (
    <Card style={CENTERED}>
      <IconBadge icon={icon} tone="slate" size={52} />
      <AppText tone="secondary">{text}</AppText>
      {canSetUp && (
        <Button label={action} variant="secondary" onPress={() => navigate.push('settings/payments')} />
      )}
    </Card>
  )
}

const CENTERED: Style = { alignItems: 'center', textAlign: 'center' }
