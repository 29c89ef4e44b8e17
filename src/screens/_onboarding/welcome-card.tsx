/*
 * Lays the logo, a title and a few words over a brand backdrop, with a picture beside or below
 * them if the window was high enough when the card first appeared.
 */
import { useState } from 'react'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../../ui/layout/box'
import { TokovaLogo } from '../../ui/pictures/brand-logos'
import { Illustration } from '../../ui/pictures/illustration'
import { AppText } from '../../ui/text/app-text'
import { BrandBackdrop } from '../frame/brand-screen'

/** Greets whoever opens the app for the first time. */
export function WelcomeCard() {
  const t = useT()
  const styles = useStyles()
  // Asked once: the keyboard makes the window low too, and the form must not jump under the finger.
  const [hasPicture] = useState(() => window.innerHeight > 640)
  const title = t('onboarding.welcomeTitle')
  return (
    <Box style={styles.card}>
      <BrandBackdrop />
      <Row style={CONTENT}>
        <Box style={TEXTS}>
          <TokovaLogo height={30} onDark />
          <AppText variant="title" as="h1" style={styles.title}>
            {title}
          </AppText>
          <AppText style={styles.body}>{t('onboarding.welcomeBody')}</AppText>
        </Box>
        {hasPicture && <Illustration art="welcome" size={168} label={title} />}
      </Row>
    </Box>
  )
}

/**
 * Being positioned, the content paints over the backdrop, which comes before it in the card.
 */
const CONTENT: Style = {
  position: 'relative',
  flexWrap: 'wrap',
  justifyContent: 'center',
  gap: 16,
  padding: 24,
}
/**
 * The texts start from 240 pixels. With the gap of 16 and the picture of 168 the row needs 424
 * pixels; with less, the picture wraps below them.
 */
const TEXTS: Style = { flex: '1 1 240px', gap: 8, alignItems: 'flex-start' }

/**
 * The hidden overflow cuts the backdrop off at the rounded corners, and flexShrink 0 keeps a
 * column that is too full from squeezing the card.
 */
const useStyles = makeStyles(({ c, r }) => ({
  card: { position: 'relative', overflow: 'hidden', flexShrink: 0, borderRadius: r.lg },
  title: { color: c.onHero },
  body: { color: c.onHeroMuted },
}))
