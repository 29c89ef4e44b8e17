/*
 * Shows how many products are chosen, with one button to cancel and one to print. It keeps no
 * state: the count comes in and both presses go straight back to the caller.
 */
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { shadowOf } from '../../../theme/style-builders'
import { makeStyles } from '../../../theme/tokens'
import { Button } from '../../../ui/controls/button'
import { Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

/**
 * The caller owns the selection, so clearing it and hiding the bar are up to these callbacks and
 * whoever renders the bar.
 */
interface SelectionBarProps {
  count: number
  onCancel: () => void
  onPrint: () => void
}

/** Floats over the list while products are chosen for their labels. */
export function SelectionBar({ count, onCancel, onPrint }: SelectionBarProps) {
  const t = useT()
  return (
    <Row style={useStyles().bar}>
      <AppText role="status" variant="label" style={COUNT}>
        {t('labels.selected', { count })}
      </AppText>
      <Button label={t('common.cancel')} variant="ghost" style={NARROW} onPress={onCancel} />
      <Button label={t('labels.action')} style={NARROW} onPress={onPrint} />
    </Row>
  )
}

/**
 * Taking the free width pushes both buttons to the far end.
 */
const COUNT: Style = { flex: 1 }
const NARROW: Style = { padding: '4px 16px' }

/**
 * The shadow is spread after the card so that it wins where both set the same property. Absolute
 * placement leaves the top free and pins the sides and bottom 16px in, measured from the nearest
 * positioned ancestor.
 */
const useStyles = makeStyles(({ c, card, look, r }) => ({
  bar: {
    ...card,
    ...shadowOf(look, c, 3),
    position: 'absolute',
    inset: 'auto 16px 16px',
    gap: 4,
    padding: '8px 8px 8px 16px',
    borderRadius: r.lg,
    // In the dark no shadow lifts it off the rows.
    outline: `1px solid ${c.textMuted}`,
  },
}))
