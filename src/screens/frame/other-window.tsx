import { openHere } from '../../core/shop/start-up'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Box } from '../../ui/layout/box'

/** Shown while another window has the shop open. */
export function OtherWindow() {
  const t = useT()
  return (
    <Box style={PAGE}>
      <EmptyState
        art="lock"
        title={t('window.elsewhereTitle')}
        body={t('window.elsewhereBody')}
        action={<Button label={t('window.useHere')} onPress={openHere} />}
      />
    </Box>
  )
}

const PAGE: Style = { height: '100%' }
