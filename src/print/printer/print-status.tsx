/*
 * Shows the end of a print job as a line with an icon and text, which a screen reader announces
 * politely.
 */
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { FadeIn } from '../../ui/motion/entrances'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import type { PrintJobState } from './use-print-job'

interface PrintStatusProps {
  state: PrintJobState
  /** In place of the receipt's own. */
  doneText?: string | undefined
}

/** How the last print ended. */
export function PrintStatus({ state, doneText }: PrintStatusProps) {
  const t = useT()
  const styles = useStyles()
  // Nothing shows before a print or during one. The check also narrows the type, so that message
  // can be read once hasFailed holds.
  if (state.kind !== 'done' && state.kind !== 'error') return null
  const hasFailed = state.kind === 'error'
  // One word picks both the text's tone and the colour in useStyles, so the keys there have to
  // match these two.
  const tone = hasFailed ? 'danger' : 'success'
  return (
    <FadeIn style={[LINE, styles[tone]]}>
      <Icon name={hasFailed ? 'alert-circle' : 'checkmark-circle'} size={16} style={ICON} />
      <AppText role="status" aria-live="polite" variant="caption" tone={tone} style={TEXT}>
        {hasFailed ? state.message : (doneText ?? t('receipt.printed'))}
      </AppText>
    </FadeIn>
  )
}

/**
 * In a grid the line spans all columns; flexShrink keeps it from being squeezed in a flex column.
 */
const LINE: Style = {
  flexDirection: 'row',
  alignItems: 'flex-start',
  gap: 8,
  flexShrink: 0,
  gridColumn: '1 / -1',
}
const ICON: Style = { marginTop: 1 }
const TEXT: Style = { flex: 1 }

const useStyles = makeStyles(({ c }) => ({ success: { color: c.success }, danger: { color: c.danger } }))
