/*
 * Asks a question on a card and runs the step once it is confirmed. The step comes either as a
 * plain `onConfirm`, which is wrapped in an action here, or as a ready `action` whose state the
 * caller shares, as `DeleteButton` does. Whichever it is drives the confirm button, and its `busy`
 * locks the cancel button. The dialog holds no open state of its own: `visible` comes from the
 * caller.
 */
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../controls/button'
import { type Action, useAction } from '../controls/use-action'
import { Box } from '../layout/box'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { CardDialog } from './card-dialog'

interface ConfirmDialogProps {
  visible: boolean
  title: string
  message?: string
  confirmLabel: string
  /** "Cancel" unless given. */
  cancelLabel?: string
  /** For what cannot be taken back. */
  destructive?: boolean
  /**
   * Called by the cancel button and also handed to the dialog as its `onClose`.
   */
  onCancel: () => void
}

/** Both answers leave it to the caller to clear `visible`; a promise keeps the dialog busy until it settles. */
type Confirm =
  { onConfirm: () => void | Promise<void>; action?: undefined } | { action: Action; onConfirm?: undefined }

/** The question before a step that needs a second yes. */
export function ConfirmDialog({
  visible,
  title,
  message,
  confirmLabel,
  cancelLabel,
  destructive = false,
  onConfirm,
  action,
  onCancel,
}: ConfirmDialogProps & Confirm) {
  const t = useT()
  const styles = useStyles()
  // A hook has to run on every render, so this one is called even when an `action` is given;
  // `nothing` then fills the place of the missing `onConfirm`, and the result is not used.
  const own = useAction(onConfirm ?? nothing)
  const confirm = action ?? own

  return (
    <CardDialog visible={visible} onClose={onCancel} label={title}>
      {destructive && (
        <Box style={styles.badge}>
          <Icon name="alert-circle" size={26} />
        </Box>
      )}
      <AppText as="h2" variant="heading">
        {title}
      </AppText>
      {message && <AppText tone="secondary">{message}</AppText>}
      <Box style={ACTIONS}>
        <Button label={confirmLabel} variant={destructive ? 'danger' : 'primary'} action={confirm} />
        <Button
          label={cancelLabel ?? t('common.cancel')}
          variant="ghost"
          disabled={confirm.busy}
          onPress={onCancel}
        />
      </Box>
    </CardDialog>
  )
}

const nothing = () => {}

const ACTIONS: Style = { gap: 8, marginTop: 8 }

const useStyles = makeStyles(({ c }) => ({
  badge: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.dangerSoft,
    color: c.dangerText,
  },
}))
