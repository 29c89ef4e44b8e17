import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'

/** A thin line across a column; dashed where the look is. */
export function Divider() {
  return <Box style={useStyles().line} />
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
