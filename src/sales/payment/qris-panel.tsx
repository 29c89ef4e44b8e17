/*
 * Draws the shop's payment code for the buyer to scan, with a button to share the picture and a
 * dialog that shows it enlarged. One data URL from the parent feeds the small code, the large code
 * and the share button, and while it is empty a prompt to set it up is drawn instead. The only
 * state kept here is whether the large view is open: the small code and the zoom button set it, a
 * tap in the large view or the dialog's own closing clears it.
 */
import { useState } from 'react'
import { formatRupiah } from '../../core/format/money'
import { shareDataUriImage } from '../../core/support/file-sharing'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { useShare } from '../../ui/controls/use-share'
import { Row } from '../../ui/layout/box'
import { showWhole } from '../../ui/layout/bring-into-view'
import { classNameOf } from '../../ui/layout/class-name'
import { Dialog } from '../../ui/overlays/dialog'
import { Icon } from '../../ui/pictures/icon'
import { ShopLogo } from '../../ui/pictures/shop-logo'
import { AppText } from '../../ui/text/app-text'
import { NotSetUp } from './not-set-up'

interface QrisPanelProps {
  /** A data URL; empty while the shop has none. */
  image: string
  /**
   * Shown as text in the enlarged view only. It is not written into the picture, so the same image
   * serves whatever the sum is.
   */
  total: number
  /**
   * When it is empty, its line in the enlarged view is left out.
   */
  shopName: string
  /** Scrolls the whole code into sight as it appears. */
  comesIntoView: boolean
}

/** The shop's code for the buyer to scan. Nothing here knows whether the money has arrived. */
export function QrisPanel({ image, total, shopName, comesIntoView }: QrisPanelProps) {
  const t = useT()
  const [isLarge, setLarge] = useState(false)
  const share = useShare(() => shareDataUriImage('qris.jpg', image, t('pay.qrisShare')), {
    failureText: 'pay.shareFailed',
  })
  // Must stay below the hooks: React needs the same hooks in the same order in each render, and
  // the image may be empty in one render and there in the next.
  if (!image)
    return <NotSetUp icon="qr-code-outline" text={t('pay.qrisMissing')} action={t('pay.setupQris')} />

  // The whole enlarged view is one pressable, so a tap on the code or the total closes it as well.
  // The row with the cross is a hint drawn inside it and has no handler of its own.
  return (
    <Card>
      <PressableScale
        ref={comesIntoView ? showWhole : null}
        aria-label={t('pay.qrisZoom')}
        onPress={() => setLarge(true)}
        style={FRAME}
      >
        <img src={image} alt="" className={classNameOf(SMALL_CODE)} />
      </PressableScale>
      <AppText tone="secondary">{t('pay.qrisScanHint')}</AppText>
      <ButtonRow>
        <Button label={t('pay.qrisZoom')} variant="secondary" style={NARROW} onPress={() => setLarge(true)} />
        <Button label={t('pay.qrisShare')} variant="secondary" style={NARROW} action={share} />
      </ButtonRow>
      <Dialog
        visible={isLarge}
        onClose={() => setLarge(false)}
        label={t('pay.qrisFullTitle')}
        panelStyle={PAPER}
      >
        <PressableScale onPress={() => setLarge(false)} style={FULL_VIEW}>
          <ShopLogo size={56} hideWithoutLogo />
          <AppText variant="heading" style={INK}>
            {t('pay.qrisFullTitle')}
          </AppText>
          {shopName && <AppText style={INK}>{shopName}</AppText>}
          <AppText variant="display" style={INK}>
            {formatRupiah(total)}
          </AppText>
          <img src={image} alt="" className={classNameOf(LARGE_CODE)} />
          <Row style={CLOSE}>
            <Icon name="close" size={20} />
            <AppText variant="label" style={INK}>
              {t('pay.close')}
            </AppText>
          </Row>
        </PressableScale>
      </Dialog>
    </Card>
  )
}

// Dark on white in every colour scheme, or the code scans badly.
const PAPER: Style = { flex: 1, minHeight: 0, backgroundColor: '#ffffff', color: '#111111' }
/**
 * Inherits its colour so that the dark one of PAPER can reach the text; a colour from the theme
 * could be too pale on white.
 */
const INK: Style = { color: 'inherit', textAlign: 'center' }
const FRAME: Style = { backgroundColor: '#ffffff', borderRadius: 12, overflow: 'hidden' }
const SMALL_CODE: Style = { width: '100%', height: 260, objectFit: 'contain' }
/**
 * Starts at 640px, never grows and shrinks when the screen is low, so the total and the closing
 * row keep their room. Without `minHeight: 0` a flex item would not shrink below the size of its
 * content.
 */
const LARGE_CODE: Style = {
  flex: '0 1 640px',
  minHeight: 0,
  width: '100%',
  maxWidth: 560,
  objectFit: 'contain',
}
/**
 * The safe-area insets are added to the 24px, which keeps the content clear of a notch or a home
 * bar.
 */
const FULL_VIEW: Style = {
  flex: 1,
  minHeight: 0,
  alignItems: 'center',
  justifyContent: 'center',
  gap: 8,
  padding: 'calc(env(safe-area-inset-top) + 24px) 16px calc(env(safe-area-inset-bottom) + 24px)',
  opacity: 1,
}
const CLOSE: Style = { gap: 6 }
const NARROW: Style = { padding: 8 }
