import { useT } from '../../i18n/use-t'
import { Button } from '../controls/button'
import { Notice } from './notice'

/** Above a form that still holds what was entered before its page was closed. */
export function FoundAgain({ onBeginAnew }: { onBeginAnew: () => void }) {
  const t = useT()
  return (
    <Notice text={t('common.foundAgain')}>
      <Button label={t('common.beginAnew')} variant="secondary" onPress={onBeginAnew} />
    </Notice>
  )
}
