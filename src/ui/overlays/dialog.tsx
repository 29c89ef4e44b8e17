import { memo, type ReactNode, useEffect, useId, useLayoutEffect, useRef, useState } from 'react'
import { coverTappedSpot } from '../../platform/double-tap'
import { leaveLayer } from '../../platform/navigation/unsaved'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { classNameOf } from '../layout/class-name'
import { InDialog } from './in-dialog'
import { useOpening } from './use-opening'

interface DialogProps {
  visible: boolean
  /** Asked for by Back, Escape and a tap beside the panel; the caller then clears `visible`. */
  onClose: () => void
  /** Keeps it open. It sees by itself when one of its buttons is at work. */
  busy?: boolean | undefined
  /** What the dialog is about, for a screen reader. */
  label: string
  /** Places the panel in the window. */
  style?: StyleInput
  panelStyle?: StyleInput
  children: ReactNode
}

/**
 * The base of everything that stands over a page. The browser keeps the page behind it still,
 * holds the focus inside and gives it back at the end.
 */
export function Dialog({ visible, onClose, busy, label, style, panelStyle, children }: DialogProps) {
  const styles = useStyles()
  const key = useId()
  const ref = useRef<HTMLDialogElement>(null)
  const [isDrawn, setDrawn] = useState(visible)
  // Counts the times that the system closed it by itself, so that a caller who keeps it sees it again.
  const [closings, setClosings] = useState(0)
  // False while we close it ourselves, which a page also does when another one covers it.
  const isWanted = useRef(false)
  const isPressedBeside = useRef(false)
  if (visible && !isDrawn) setDrawn(true)
  const opening = useOpening(visible)

  // What runs goes on; closing would hide whether it has failed.
  const askToClose = () => {
    if (!busy && !ref.current?.querySelector('button[aria-busy="true"]')) leaveLayer(key, onClose)
  }

  // In time before the element goes away: only then does the focus return to where it came from.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a closing by the system may have to be undone
  useLayoutEffect(() => {
    const dialog = ref.current
    if (!visible || !dialog) return
    isWanted.current = true
    dialog.showModal()
    const wanted = dialog.querySelector<HTMLElement>('[data-autofocus]')
    ;(wanted ?? dialog.querySelector<HTMLElement>('[data-panel]'))?.focus({ preventScroll: true })
    coverTappedSpot()
    return () => {
      isWanted.current = false
      dialog.close()
      giveBackCaret()
      coverTappedSpot()
    }
  }, [visible, closings])

  useEffect(() => {
    const dialog = ref.current
    if (visible || !isDrawn || !dialog) return
    let isCurrent = true
    const fades = dialog.getAnimations({ subtree: true }).map((animation) => animation.finished)
    void Promise.allSettled(fades).then(() => isCurrent && setDrawn(false))
    return () => {
      isCurrent = false
    }
  }, [visible, isDrawn])

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape does what a tap beside the panel does
    <dialog
      ref={ref}
      aria-label={label}
      inert={!visible}
      className={classNameOf(styles.layer, style)}
      onCancel={(event) => {
        // A file picker inside the dialog sends the same event when it is left.
        if (event.target !== event.currentTarget || !event.cancelable) return
        event.preventDefault()
        askToClose()
      }}
      onClose={(event) => {
        if (event.target !== event.currentTarget || !isWanted.current || event.currentTarget.open) return
        // The system closed it unasked.
        setClosings((count) => count + 1)
        askToClose()
      }}
      onPointerDown={(event) => {
        isPressedBeside.current = event.target === event.currentTarget
      }}
      onClick={(event) => {
        // A drag that starts on the panel and ends beside it is not a tap beside it.
        if (event.target === event.currentTarget && isPressedBeside.current) askToClose()
      }}
    >
      {isDrawn && (
        <div data-panel tabIndex={-1} className={classNameOf(PANEL, panelStyle)}>
          <InDialog value={key}>
            <Still key={opening} isStill={!visible}>
              {children}
            </Still>
          </InDialog>
        </div>
      )}
    </dialog>
  )
}

/** The browser gives a field only the focus back: what is typed next would go nowhere. */
function giveBackCaret() {
  const field = document.activeElement
  if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return
  const { selectionStart, selectionEnd } = field
  // Some fields have none, such as one for a date.
  if (selectionStart !== null) field.setSelectionRange(selectionStart, selectionEnd)
}

/** Keeps what it showed while the dialog fades out, though the caller has already cleared it. */
const Still = memo(
  ({ children }: { isStill: boolean; children: ReactNode }) => children,
  (_, next) => next.isStill,
)

const PANEL: Style = { display: 'flex', flexDirection: 'column', minWidth: 0, outline: 'none' }

const useStyles = makeStyles(({ c }) => ({
  layer: { backgroundColor: c.scrim, color: c.text },
}))
