/*
 * Draws the round button that leads to the settings route, or nothing where it has no place. The
 * user's rights and the width of the window decide whether it shows, and the time of the last
 * backup decides on the dot. `onHero` changes only colours and the border: the button, its held
 * state and the ring of the dot each have a second style for a header band.
 */
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { useLayout } from '../layout/use-layout'
import { Icon } from '../pictures/icon'
import { PressableScale } from './pressable-scale'

interface SettingsButtonProps {
  /** Drawn on a header band. */
  onHero?: boolean
  /** Stands in the side rail, which takes it over from the headers of a wide window. */
  inRail?: boolean
}

/** Opens the settings. The dot says that the shop has never been backed up. */
export function SettingsButton({ onHero = false, inRail = false }: SettingsButtonProps) {
  const t = useT()
  const styles = useStyles()
  const navigate = useNavigate()
  const { wide } = useLayout()
  const mayManage = useCan('manageSettings')
  const isBackedUp = useAppStore((state) => state.settings.lastBackupAt !== 0)
  // Stands below the hooks, because React needs them called in the same order on each render, even
  // when nothing is drawn. In a wide window only the button with `inRail` passes; in a narrow one
  // `inRail` makes no difference.
  if (!mayManage || (wide && !inRail)) return null
  return (
    <PressableScale
      aria-label={t('settings.title')}
      hitSlop={6}
      onPress={() => navigate.push('settings/index')}
      style={[styles.button, onHero && styles.onHero]}
      pressedStyle={onHero ? styles.heldOnHero : styles.held}
    >
      <Icon name="settings-outline" size={22} />
      {!isBackedUp && <Box style={[styles.dot, onHero && styles.dotOnHero]} />}
    </PressableScale>
  )
}

/**
 * The ring of the dot has the colour of the ground it lies on, so that the dot looks cut out of
 * the button.
 */
const useStyles = makeStyles(({ c }) => ({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.text,
    backgroundColor: c.backgroundElement,
    borderWidth: 1,
    borderStyle: 'solid',
    borderColor: c.cardBorder,
  },
  held: { backgroundColor: c.select },
  onHero: { color: c.onHero, backgroundColor: 'rgba(255,255,255,0.14)', borderWidth: 0 },
  heldOnHero: { backgroundColor: 'rgba(255,255,255,0.26)' },
  dot: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderStyle: 'solid',
    borderColor: c.backgroundElement,
    backgroundColor: c.danger,
  },
  dotOnHero: { borderColor: c.heroFrom },
}))
