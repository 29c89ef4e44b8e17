/*
 * Offers a way to write to support over WhatsApp, as a card with an explanation or as a bare
 * button for use elsewhere. Both depend on whether the build has a support number: without one the
 * card stays but changes its text, and the button inside it draws nothing.
 */
import { SUPPORT_WHATSAPP } from '../../core/edition/build-constants'
import { useAppStore } from '../../core/shop/app-store'
import { supportUrl } from '../../core/support/support-message'
import { useT } from '../../i18n/use-t'
import { openLink } from '../../platform/open-link'
import { makeStyles } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { Button, type ButtonVariant } from '../../ui/controls/button'
import { Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

/** The last resort, below all answers. */
export function AskCard({ topic }: { topic: string }) {
  const t = useT()
  const styles = useStyles()
  return (
    <Card style={styles.card}>
      <Row style={styles.head}>
        <Icon name="logo-whatsapp" size={24} />
        <AppText as="h2" variant="heading">
          {t('guide.ask.title')}
        </AppText>
      </Row>
      <AppText tone="secondary">{t(SUPPORT_WHATSAPP ? 'guide.ask.body' : 'guide.ask.noNumber')}</AppText>
      <AskButton variant="primary" topic={topic} />
    </Card>
  )
}

/** Opens a message to our support; a build without a number draws nothing. */
export function AskButton({ variant, topic }: { variant: ButtonVariant; topic: string }) {
  const t = useT()
  const shop = useAppStore(({ settings }) => settings.shopName)
  // Stands after the hooks, since React needs the same hooks to run at each render.
  if (!SUPPORT_WHATSAPP) return null
  // The address is put together on the tap, from the shop name and topic of the latest render.
  // When `supportUrl` gives nothing, the tap has no effect.
  const ask = () => {
    const url = supportUrl({ shop, topic })
    if (url) openLink(url)
  }
  return <Button label={t('guide.ask.button')} variant={variant} onPress={ask} />
}

const useStyles = makeStyles(({ c }) => ({
  card: { backgroundColor: c.accentSoft },
  head: { gap: 8, color: c.accent },
}))
