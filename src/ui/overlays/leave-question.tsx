import { useStore } from 'zustand'
import { useT } from '../../i18n/use-t'
import { leaveQuestion } from '../../platform/navigation/unsaved'
import { ConfirmDialog } from './confirm-dialog'

/**
 * Asks before a page or a dialog is left with something typed that was not saved. The frame draws it once, above all
 * others.
 */
export function LeaveQuestion() {
  const t = useT()
  const open = useStore(leaveQuestion, (state) => state.open)
  const close = () => leaveQuestion.setState({ open: null })
  return (
    <ConfirmDialog
      destructive
      visible={open !== null}
      title={t('leave.title')}
      message={t('leave.body')}
      confirmLabel={t('leave.confirm')}
      cancelLabel={t('leave.stay')}
      onConfirm={() => {
        close()
        open?.leave()
      }}
      onCancel={close}
    />
  )
}
