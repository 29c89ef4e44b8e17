import { textSize } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Row } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

interface GrosirPillProps {
  /** The rule, such as "Grosir ≥ 10". */
  text: string
  price?: string
  /** Puts the price on a line of its own. */
  stacked?: boolean
  /** The short form, with `qty` as all it says. */
  icon?: boolean
  qty?: string
  /** Drawn as an outline in this colour, for coloured tiles. */
  color?: string
  style?: StyleInput
}

/** Says that a product is cheaper from some quantity on. */
export function GrosirPill({
  text,
  price,
  stacked = false,
  icon = false,
  qty = '',
  color,
  style,
}: GrosirPillProps) {
  const styles = useStyles()
  const look = [styles.pill, color ? [styles.outlined, colorStyle(color)] : null]
  if (icon) {
    return (
      <Row role="img" aria-label={price ? `${text} ${price}` : text} style={[look, SHORT, style]}>
        <Icon name="layers" size={11} />
        <AppText variant="caption" numberOfLines={1} style={[TEXT, SHORT_TEXT]}>
          {`≥${qty}`}
        </AppText>
      </Row>
    )
  }
  return (
    <Row style={[look, stacked && SHORT, style]}>
      <AppText variant="caption" style={[TEXT, stacked && SHORT_TEXT]}>
        {price ? `${text}${stacked ? '\n' : ' · '}${price}` : text}
      </AppText>
    </Row>
  )
}

const TEXT: Style = { color: 'inherit', fontWeight: '700' }
const SHORT: Style = { gap: 3, paddingInline: 6 }
const SHORT_TEXT: Style = { fontSize: 11, lineHeight: textSize(15) }

const useStyles = makeStyles(({ c, r }) => ({
  pill: {
    alignSelf: 'flex-start',
    flexShrink: 0,
    maxWidth: '100%',
    padding: '1px 8px',
    borderRadius: r.pill,
    color: c.accent,
    backgroundColor: c.accentSoft,
  },
  outlined: {
    backgroundColor: 'transparent',
    borderWidth: 1,
    borderStyle: 'solid',
    borderColor: 'currentcolor',
  },
}))
