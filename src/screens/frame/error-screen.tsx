/*
 * Shows an error as a whole page, records it and offers a retry and a message to support. Title
 * and body come from the caller as finished texts, and the page's own colours from the fixed light
 * palette, so neither waits for translations or a chosen theme.
 */
import { useEffect } from 'react'
import { SUPPORT_WHATSAPP } from '../../core/edition/build-constants'
import { useAppStore } from '../../core/shop/app-store'
import { recordError } from '../../core/support/last-error'
import { supportUrl } from '../../core/support/support-message'
import { openLink } from '../../platform/open-link'
import { Colors } from '../../theme/colors/base-colors'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { Box } from '../../ui/layout/box'
import { Illustration } from '../../ui/pictures/illustration'
import { AppText } from '../../ui/text/app-text'

interface ErrorScreenProps {
  title: string
  body: string
  error: Error
  /**
   * Without it there is no retry button, and the WhatsApp button becomes the primary one.
   */
  onRetry?: () => void
}

/** The last resort: it speaks plain Indonesian and needs no settings, since those may be what failed. */
export function ErrorScreen({ title, body, error, onRetry }: ErrorScreenProps) {
  const shop = useAppStore(({ settings }) => settings.shopName)
  // Tied to the error, so drawing the same one again does not record it twice.
  useEffect(() => {
    recordError(error)
  }, [error])

  const report = () => {
    // Where supportUrl gives nothing, no link is opened.
    const url = supportUrl({ shop })
    if (url) openLink(url)
  }
  return (
    <Box style={PAGE} role="alert">
      <Box style={COLUMN}>
        <Illustration art="error" tone="orange" size={152} label={title} />
        <AppText variant="heading" as="h1" style={TITLE}>
          {title}
        </AppText>
        <AppText style={BODY}>{body}</AppText>
        <AppText variant="caption" style={MESSAGE} selectable>
          {error.message}
        </AppText>
        {onRetry && <Button label="Coba lagi" onPress={onRetry} />}
        {SUPPORT_WHATSAPP && (
          <Button
            label="Laporkan lewat WhatsApp"
            variant={onRetry ? 'secondary' : 'primary'}
            onPress={report}
          />
        )}
      </Box>
    </Box>
  )
}

const { light } = Colors
const PAGE: Style = { flex: 1, height: '100%', overflow: 'auto', backgroundColor: light.background }
/**
 * Auto margins centre the column while there is room and shrink to zero when it is too tall, so
 * its top can still be reached by scrolling.
 */
const COLUMN: Style = {
  margin: 'auto',
  padding: 24,
  gap: 12,
  width: '100%',
  maxWidth: 480,
  alignItems: 'center',
  textAlign: 'center',
}
const TITLE: Style = { color: light.text }
const BODY: Style = { color: light.textSecondary }
const MESSAGE: Style = { color: light.danger, marginBlockEnd: 12 }
