/*
 * Sets a name with an optional line below it beside a figure with an optional line of its own.
 * Both come in a fragment, so the caller has to supply the row.
 */
import type { Style } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'

interface NamedFigureProps {
  label: string
  sub: string | undefined
  value: string
  /**
   * Undefined or empty, it takes up no line; the same goes for `sub`.
   */
  share: string | undefined
}

/** The texts of a row in a legend or a ranking: the name gives way to the figure. */
export function NamedFigure({ label, sub, value, share }: NamedFigureProps) {
  return (
    <>
      <Box style={NAME}>
        <AppText variant="label" numberOfLines={2} title={label}>
          {label}
        </AppText>
        {sub && (
          <AppText variant="caption" tone="muted">
            {sub}
          </AppText>
        )}
      </Box>
      <Box style={FIGURE}>
        <AppText variant="label">{value}</AppText>
        {share && (
          <AppText variant="caption" tone="muted">
            {share}
          </AppText>
        )}
      </Box>
    </>
  )
}

const NAME: Style = { flex: 1 }
/**
 * However long the figure, 45% of the row is left for the name and the gap.
 */
const FIGURE: Style = { maxWidth: '55%', textAlign: 'end' }
