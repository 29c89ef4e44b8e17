/*
 * Shows the camera in a dialog, passes the codes it reads to the owner and displays the owner's
 * answer. A code goes from the watcher through the read gate to `answer`, which calls `onScan` and
 * turns the result into a note and a vibration. The watcher lives as long as one stream and is
 * aborted when that stream changes or the component goes. Without a granted camera, a panel
 * explains why and offers a way on.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { watchForCodes } from '../../platform/camera/code-reader'
import { type CameraStatus, hasTorch, setTorch, useCamera } from '../../platform/camera/use-camera'
import { scanRefused, scanTaken } from '../../platform/haptics'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { Dialog } from '../../ui/overlays/dialog'
import { Icon } from '../../ui/pictures/icon'
import { Illustration } from '../../ui/pictures/illustration'
import { AppText } from '../../ui/text/app-text'
import { createReadGate } from './read-gate'
import type { ScanNote } from './scan-note'

interface BarcodeScannerProps {
  /** The camera runs only while it is shown. */
  visible: boolean
  /** Stays open after a success. */
  continuous?: boolean
  /** A line under the answer. */
  counter?: string | undefined
  /** Handles one code; no answer shows the hint again. */
  onScan: (code: string) => ScanNote | null | Promise<ScanNote | null>
  /**
   * Asks the owner to hide the scanner; it stays open until `visible` turns false.
   */
  onClose: () => void
}

/** The camera over the whole window: it hands each code that it reads to its owner and shows the answer. */
export function BarcodeScanner({
  visible,
  continuous = false,
  counter,
  onScan,
  onClose,
}: BarcodeScannerProps) {
  const t = useT()
  const styles = useStyles()
  const { status, stream, ask } = useCamera(visible)
  const video = useRef<HTMLVideoElement>(null)
  // The function itself is handed over, so React calls it once and the same gate serves later
  // renders and streams.
  const [gate] = useState(createReadGate)
  const [note, setNote] = useState<ScanNote | null>(null)
  const [isLit, setLit] = useState(false)

  // An effect event sees the current translator without being a dependency, so a change of
  // language does not restart the watcher.
  const fail = useEffectEvent((error: unknown) => {
    reportError(error)
    setNote({ text: t('common.error'), tone: 'danger' })
    scanRefused()
  })
  // Owners may pass a new `onScan` on each render. As an effect event this calls the latest one,
  // while the watcher keeps running. A null answer clears the note, which brings the hint back.
  const answer = useEffectEvent(async (code: string) => {
    const next = await onScan(code)
    setNote(next)
    if (next?.tone === 'danger') scanRefused()
    if (next?.tone !== 'success') return
    scanTaken()
    if (!continuous) onClose()
  })

  // The video element exists only while the status is granted, so both it and the stream are
  // needed before watching can start.
  useEffect(() => {
    const picture = video.current
    if (!stream || !picture) return
    picture.srcObject = stream
    const watch = new AbortController()
    // `performance.now()` never runs backwards, unlike the wall clock, so times handed to the gate
    // can be compared. The catch leads a failed scan to `fail`, where it is reported and shown.
    const onCode = (code: string) => gate.pass(code, performance.now(), () => answer(code)).catch(fail)
    // Once the cleanup has aborted the watch, a rejection is just its ending and is dropped. Any
    // other one is a real failure that the user has to see.
    watchForCodes(picture, watch.signal, onCode).catch((error) => watch.signal.aborted || fail(error))
    return () => watch.abort()
  }, [stream, gate])

  // Runs for a new stream as well as for a press of the button, so that a restarted camera gets
  // the light that the button shows.
  useEffect(() => {
    if (stream) setTorch(stream, isLit)
  }, [stream, isLit])

  // Shared by the dialog, the close icon and the buttons. State lasts as long as the component
  // stays mounted, so the answer, the light and the gate's memory are cleared before the owner is
  // told.
  const close = () => {
    setNote(null)
    setLit(false)
    gate.forget()
    onClose()
  }

  // While the status is still unknown, neither the picture nor the refusal is drawn: just the bar
  // with its close icon shows, so no message flashes up before the camera has answered.
  return (
    <Dialog visible={visible} onClose={close} label={t('scan.title')} panelStyle={PANEL}>
      <Row style={TOP_BAR}>
        <AppText as="h2" variant="heading" style={WHITE}>
          {t('scan.title')}
        </AppText>
        <PressableScale aria-label={t('scan.done')} onPress={close} style={CLOSE}>
          <Icon name="close" size={28} />
        </PressableScale>
      </Row>
      {status === 'granted' && (
        <Box style={STAGE}>
          <video ref={video} autoPlay muted playsInline className={classNameOf(PICTURE)} />
          <Box style={AIM}>
            <Box style={styles.guide} />
          </Box>
          <Box style={FOOT}>
            <Row role="status" style={ANSWER}>
              {note && <Box style={[DOT, styles[note.tone]]} />}
              <AppText style={CENTERED}>{note?.text ?? t('scan.hint')}</AppText>
            </Row>
            {counter && (
              <AppText variant="caption" style={CENTERED}>
                {counter}
              </AppText>
            )}
            <ButtonRow>
              <Button
                label={t('scan.torch')}
                variant="secondary"
                icon={isLit ? 'checkmark' : 'flash-outline'}
                disabled={!stream || !hasTorch(stream)}
                onPress={() => setLit(!isLit)}
              />
              <Button label={t('scan.done')} onPress={close} />
            </ButtonRow>
          </Box>
        </Box>
      )}
      {status !== 'granted' && status !== 'unknown' && (
        <NoPicture status={status} onAsk={ask} onClose={close} />
      )}
    </Dialog>
  )
}

interface NoPictureProps {
  status: Exclude<CameraStatus, 'granted' | 'unknown'>
  onAsk: () => void
  onClose: () => void
}

/**
 * A denied camera takes two presses: the first shows how to unblock it, and the button then
 * becomes a retry that calls `onAsk`. With the other statuses the button asks at once.
 */
function NoPicture({ status, onAsk, onClose }: NoPictureProps) {
  const t = useT()
  const styles = useStyles()
  const [isExplained, setExplained] = useState(false)
  const message = t(MESSAGES[status])
  return (
    <Box style={REFUSED}>
      <Box style={styles.art}>
        <Illustration art="camera" tone="orange" size={160} label={message} />
      </Box>
      <AppText style={CENTERED}>{message}</AppText>
      {status === 'denied' && isExplained && <AppText style={CENTERED}>{t('scan.unblock')}</AppText>}
      {/* A page cannot open the settings, only tell the way there. */}
      {status === 'denied' && !isExplained ? (
        <Button label={t('scan.openSettings')} onPress={() => setExplained(true)} />
      ) : (
        <Button label={t(status === 'askable' ? 'scan.allow' : 'common.retry')} onPress={onAsk} />
      )}
      <Button label={t('scan.done')} variant="ghost" style={WHITE} onPress={onClose} />
    </Box>
  )
}

/**
 * `as const` keeps the texts' keys as literals instead of widening them to plain strings. The
 * components above can use this constant because they read it when they render, after the module
 * has run.
 */
const MESSAGES = { askable: 'scan.permission', denied: 'scan.denied', unavailable: 'scan.noCamera' } as const

// The picture is dark in every look, so nothing over it follows the palette's text colours.
const WHITE: Style = { color: '#ffffff' }
const CENTERED: Style = { ...WHITE, textAlign: 'center' }
/**
 * The bottom padding is 0 because the foot adds the safe area itself, which lets its dark band
 * reach the window's edge. `minHeight: 0` allows the panel to shrink below its content and scroll.
 */
const PANEL: Style = {
  ...WHITE,
  flex: 1,
  minHeight: 0,
  overflowY: 'auto',
  padding: 'env(safe-area-inset-top) env(safe-area-inset-right) 0 env(safe-area-inset-left)',
  backgroundColor: '#000000',
  animation: 'slide-up 260ms cubic-bezier(0.16, 1, 0.3, 1)',
  '--focus': '#ffffff',
}
const TOP_BAR: Style = { justifyContent: 'space-between', padding: '8px 8px 8px 16px', flexShrink: 0 }
const CLOSE: Style = { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' }
/**
 * Being positioned, it is the frame that the absolute picture fills.
 */
const STAGE: Style = { flex: 1, minHeight: 0, position: 'relative' }
/**
 * `cover` fills the stage and crops what is too much, so the edges of the camera's image may be
 * out of view.
 */
const PICTURE: Style = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' }
/**
 * The size container gives the guide's `cqw` and `cqh` units their measure. It takes no height
 * from its content, so `flex: 1` has to supply it. The position keeps the guide painted above the
 * video.
 */
const AIM: Style = { flex: 1, position: 'relative', containerType: 'size', pointerEvents: 'none' }
/**
 * The side padding limits the content to 520px: at a width of 800 it is 400 - 260 = 140 on each
 * side. Below 552 the 16px take over.
 */
const FOOT: Style = {
  position: 'relative',
  gap: 12,
  padding: '16px max(16px, 50% - 260px) calc(16px + env(safe-area-inset-bottom))',
  backgroundColor: 'rgba(0,0,0,0.55)',
}
const ANSWER: Style = { justifyContent: 'center', gap: 8, minHeight: 44 }
const DOT: Style = { width: 12, height: 12, borderRadius: 6, flexShrink: 0 }
const REFUSED: Style = { margin: 'auto', width: '100%', maxWidth: 420, padding: 24, gap: 16 }

/**
 * The guide's height is its width divided by 1.6, so 128cqh caps it at 80% of the box. In a box of
 * 400 by 200 the width is min(288, 256) = 256 and the height 160. `success` and `danger` are
 * looked up by the note's tone, so those names must match.
 */
const useStyles = makeStyles(({ c, r }) => ({
  guide: {
    margin: 'auto',
    // In a low window the height is the limit.
    width: 'min(72cqw, 128cqh)',
    aspectRatio: 1.6,
    borderRadius: r.lg,
    border: '3px solid rgba(255,255,255,0.85)',
  },
  success: { backgroundColor: c.success },
  danger: { backgroundColor: c.danger },
  art: { alignSelf: 'center', padding: 16, borderRadius: r.lg, backgroundColor: c.background },
}))
