import { makeStyles } from '../../theme/tokens'

export type FigureTone = 'default' | 'success' | 'danger'

/** The colour of a figure by its tone. */
export const useFigureTones = makeStyles(({ c }) => ({
  default: { color: c.textStrong },
  success: { color: c.success },
  danger: { color: c.danger },
}))
