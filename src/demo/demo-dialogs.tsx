/*
 * Turns the runner's state into at most one question, and an overlay while it works. Both
 * questions lead to the same `confirm`; only the proof asked for differs.
 */
import { useTermT } from '../i18n/use-t'
import { ConfirmDialog } from '../ui/overlays/confirm-dialog'
import { ProgressOverlay } from '../ui/overlays/progress-overlay'
import { PinConfirm } from '../ui/pin/pin-prompt'
import type { DemoRunner } from './use-demo-runner'

/** A plain question for an empty shop, the owner's PIN for any other, and the progress of the run. */
export function DemoDialogs({ runner: { question, confirm, cancel, progress } }: { runner: DemoRunner }) {
  const t = useTermT()
  // The comparisons with true and false are strict because `question` may be absent, and then
  // neither dialog may show. Progress is hidden by null alone: 0 is a run that has just begun.
  return (
    <>
      <ConfirmDialog
        visible={question?.replace === false}
        title={t('demo.confirmTitle')}
        message={question ? t(question.set.confirmKey) : ''}
        confirmLabel={t('demo.confirm')}
        onConfirm={confirm}
        onCancel={cancel}
      />
      <PinConfirm
        visible={question?.replace === true}
        title={t('demo.replaceTitle')}
        message={t('demo.replaceBody')}
        onConfirmed={confirm}
        onCancel={cancel}
      />
      <ProgressOverlay visible={progress !== null} title={t('demo.working')} progress={progress ?? 0} />
    </>
  )
}
