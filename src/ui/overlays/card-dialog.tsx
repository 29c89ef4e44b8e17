import type { ComponentProps } from 'react'
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { Dialog } from './dialog'

/** A card in the middle of the window, on a phone too: for a question or a few fields. */
export function CardDialog(props: Omit<ComponentProps<typeof Dialog>, 'style' | 'panelStyle'>) {
  return <Dialog {...props} style={CENTERED} panelStyle={useStyles().card} />
}

const CENTERED: Style = { padding: 24, overflowY: 'auto', scrollPaddingBlock: 12 }

const useStyles = makeStyles(({ c, card, look, r }) => ({
  card: {
    ...card,
    ...shadowOf(look, c, 3),
    borderRadius: r.lg,
    width: '100%',
    maxWidth: 420,
    margin: 'auto',
    padding: 24,
    gap: 12,
  },
}))
