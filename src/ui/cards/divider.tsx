import type { StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'

/** A thin line across a column; dashed where the look is. */
export function Divider({ style }: { style?: StyleInput }) {
  return <Box style={[useStyles().line, style]} />
}

const useStyles = makeStyles(({ c, bw }) => ({
  line: {
    flexShrink: 0,
    alignSelf: 'stretch',
    borderTopWidth: 1,
    borderTopStyle: bw.dashed ? 'dashed' : 'solid',
    borderTopColor: bw.dashed ? c.border : c.cardBorder,
  },
}))
