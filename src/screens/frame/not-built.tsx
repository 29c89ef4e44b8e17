import { useT } from '../../i18n/use-t'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Screen } from '../../ui/page/screen'

/** Stands for every page that is still to come. */
export function NotBuilt() {
  const t = useT()
  return (
    <Screen>
      <EmptyState art="clock" title={t('notBuilt.title')} body={t('notBuilt.body')} />
    </Screen>
  )
}
