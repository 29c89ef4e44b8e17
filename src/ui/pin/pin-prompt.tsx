import { type ReactNode, useState } from 'react'
import { verifyPin } from '../../core/access/user-store'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { useMediaQuery } from '../../platform/media-query'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../controls/button'
import { Box } from '../layout/box'
import { Dialog } from '../overlays/dialog'
import { AppText } from '../text/app-text'
import { PinPad } from './pin-pad'

interface PinPromptBase {
  visible: boolean
  title: string
  message?: string
  /** Between the message and the pad: what the PIN is asked for. */
  children?: ReactNode
  /** Asked for by the button, Back and Escape; the caller then clears `visible`. */
  onCancel: () => void
}

interface PinPromptProps extends PinPromptBase {
  /** The title of the pad. */
  prompt: string
  /** Stands under the dots as long as there is nothing else to say. */
  hint?: string
  /** Gives the text of a refusal, or nothing when it succeeded; the caller then clears `visible`. */
  onSubmit: (pin: string) => Promise<string | null | undefined>
}

/** Asks for a PIN over the whole window. */
export function PinPrompt({
  visible,
  title,
  message,
  prompt,
  hint,
  children,
  onSubmit,
  onCancel,
}: PinPromptProps) {
  const t = useT()
  const styles = useStyles()
  // Else a long message and a field push "Cancel" over the edge.
  const isLow = useMediaQuery('(max-height: 720px)')
  const [error, setError] = useState<string | null>(null)
  const [isWorking, setWorking] = useState(false)

  async function submit(pin: string) {
    setWorking(true)
    setError(null)
    try {
      setError((await onSubmit(pin)) ?? null)
    } finally {
      setWorking(false)
    }
  }

  function cancel() {
    // What the PIN has set off goes on; it must not look as if it had been called off.
    if (isWorking) return
    setError(null)
    onCancel()
  }

  return (
    <Dialog visible={visible} onClose={cancel} label={title} panelStyle={styles.page}>
      <Box style={[COLUMN, isLow && CLOSE]}>
        <Box style={HEAD}>
          <AppText variant="heading" as="h1">
            {title}
          </AppText>
          {message && (
            <AppText variant={isLow ? 'caption' : 'body'} tone="secondary">
              {message}
            </AppText>
          )}
        </Box>
        {children}
        <PinPad
          title={prompt}
          message={isWorking ? t('common.working') : (error ?? hint)}
          messageTone={error && !isWorking ? 'danger' : 'secondary'}
          disabled={isWorking}
          onComplete={submit}
        />
        <Button label={t('common.cancel')} variant="ghost" disabled={isWorking} onPress={cancel} />
      </Box>
    </Dialog>
  )
}

interface PinConfirmProps extends PinPromptBase {
  /** Runs once the owner's PIN was right. */
  onConfirmed: (pin: string) => void | Promise<void>
}

/** Lets only the owner go on, whoever is signed in. */
export function PinConfirm({ onConfirmed, ...rest }: PinConfirmProps) {
  const t = useT()
  const db = useDatabase()
  const owner = useAppStore((state) => state.owner)
  if (!owner) return null
  return (
    <PinPrompt
      {...rest}
      prompt={t('confirm.title')}
      hint={t('confirm.body')}
      onSubmit={async (pin) => {
        if (!(await verifyPin(db, owner.id, pin))) return t('pin.incorrect')
        await onConfirmed(pin)
        return null
      }}
    />
  )
}

const COLUMN: Style = {
  margin: 'auto',
  padding: 24,
  gap: 'clamp(12px, 2.8dvh, 24px)',
  width: '100%',
  maxWidth: 640,
}
const CLOSE: Style = { padding: '12px 24px', gap: 10 }
const HEAD: Style = { gap: 4, textAlign: 'center' }

const useStyles = makeStyles(({ c }) => ({
  page: {
    flex: 1,
    minHeight: 0,
    overflowY: 'auto',
    backgroundColor: c.background,
    paddingBlock: 'env(safe-area-inset-top) env(safe-area-inset-bottom)',
    animation: 'slide-up 260ms cubic-bezier(0.16, 1, 0.3, 1)',
  },
}))
