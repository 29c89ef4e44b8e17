import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { AppText } from '../ui/text/app-text'

/** Shows that a long backup or restore goes on. */
export function ProgressText({ rows }: { rows: number }) {
  const t = useT()
  return (
    <AppText variant="caption" tone="secondary" style={CENTERED}>
      {rows > 0 ? t('backup.progress', { rows }) : t('common.working')}
    </AppText>
  )
}

/** Rows come in batches of twenty; a figure that moves by thousands is easier to read, and to draw. */
export const roundedProgress = (rows: number) => rows - (rows % 1000)

const CENTERED: Style = { textAlign: 'center' }
