/*
 * Draws one small bar for each step and the progress in words beside them. The bars are hidden
 * from screen readers, which get the same news from the text.
 */
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../../ui/layout/box'
import { EASE_OUT } from '../../ui/motion/motion'
import { AppText } from '../../ui/text/app-text'

/** How far the user has come. */
export function StepPills({ step, total }: { step: number; total: number }) {
  const t = useT()
  const styles = useStyles()
  // step counts from 1 and index from 0. At step 2 of 4 the bars 0 and 1 are reached, and bar 1
  // alone is 36 pixels wide instead of 18.
  return (
    <Row style={ROW}>
      {Array.from({ length: total }, (_, index) => (
        <Box
          // biome-ignore lint/suspicious/noArrayIndexKey: a pill is its step
          key={index}
          aria-hidden
          style={[styles.pill, index < step && styles.reached, index === step - 1 && CURRENT]}
        />
      ))}
      <AppText variant="caption" tone="muted" style={CAPTION}>
        {t('onboarding.stepOf', { step, total })}
      </AppText>
    </Row>
  )
}

const ROW: Style = { gap: 6, flexShrink: 0 }
const CURRENT: Style = { width: 36 }
/**
 * The automatic margin takes up the free room and pushes the text to the far end of the row.
 */
const CAPTION: Style = { marginInlineStart: 'auto' }

const useStyles = makeStyles(({ c }) => ({
  pill: {
    width: 18,
    height: 6,
    borderRadius: 3,
    backgroundColor: c.border,
    opacity: 0.55,
    transition: `width 140ms ${EASE_OUT}, background-color 140ms ${EASE_OUT}, opacity 140ms ${EASE_OUT}`,
  },
  reached: { backgroundColor: c.accent, opacity: 1 },
}))
