/*
 * Draws a round button that loads the help texts for the current language and then shows them in a
 * sheet. A press runs the load as an action; when it settles, either way, the sheet is marked
 * open, and it appears once the action is no longer busy. The action's error goes to the sheet,
 * which shows it in place of the help.
 */
import { useState } from 'react'
import { loadHelpTexts } from '../../i18n/translate'
import { useLocale, useT } from '../../i18n/use-t'
import { usePage } from '../../platform/navigation/page'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { useAction } from '../controls/use-action'
import { Icon } from '../pictures/icon'
import { isHelpRoute } from './page-help'
import { PageHelpSheet } from './page-help-sheet'

/** On a header band: opens the help of the page that it is drawn in, where that has one. */
export function PageHelpButton() {
  const t = useT()
  const styles = useStyles()
  const locale = useLocale()
  const { name } = usePage()
  // Until the first press no sheet is mounted at all. Afterwards "closed" keeps it mounted but not
  // visible, so that its dialog can still fade out.
  const [sheet, setSheet] = useState<'never opened' | 'open' | 'closed'>('never opened')
  // The sheet also opens after a failure, to tell of it.
  const open = useAction(() => loadHelpTexts(locale).finally(() => setSheet('open')))
  // Stays below the hooks: they must run in the same order on each render, even if the route
  // changes to one without help.
  if (!isHelpRoute(name)) return null
  return (
    <>
      <PressableScale
        aria-label={t('help.button')}
        aria-haspopup="dialog"
        hitSlop={6}
        onPress={() => void open.run()}
        style={styles.button}
        pressedStyle={HELD}
      >
        <Icon name="information-circle-outline" size={24} />
      </PressableScale>
      {sheet !== 'never opened' && (
        <PageHelpSheet
          route={name}
          visible={sheet === 'open' && !open.busy}
          error={open.error}
          onClose={() => setSheet('closed')}
        />
      )}
    </>
  )
}

const HELD: Style = { backgroundColor: 'rgba(255,255,255,0.26)', opacity: 1 }

const useStyles = makeStyles(({ c }) => ({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
}))
