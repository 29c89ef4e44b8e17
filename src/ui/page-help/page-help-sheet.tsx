/*
 * Explains one page in a dialog that borrows its place and shape from the common sheet but has its
 * own head and footer. The route is turned into a title, a body and tips, unless loading the texts
 * failed; then the error takes their place. From the footer the user can close it or, where the
 * help centre is reachable, go on to it with the title of this help as the query.
 */
import { useNavigate } from '../../core/routes/navigate'
import { isReachable } from '../../core/routes/route-guards'
import { useAppStore } from '../../core/shop/app-store'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../controls/button'
import { Box, Row } from '../layout/box'
import { Scroller } from '../layout/scroller'
import { useLayout } from '../layout/use-layout'
import { FadeIn } from '../motion/entrances'
import { Dialog } from '../overlays/dialog'
import { useSheetFrame } from '../overlays/sheet'
import { Icon } from '../pictures/icon'
import { IconBadge } from '../pictures/icon-badge'
import { AppText } from '../text/app-text'
import { ErrorText } from '../text/error-text'
import { type PageHelp, pageHelpOf } from './page-help'

interface PageHelpSheetProps {
  route: string
  visible: boolean
  /** Why the texts have not arrived. */
  error: string | null
  onClose: () => void
}

/** What a page is for and how to use it, with a way on to the help centre. */
export function PageHelpSheet({ route, visible, error, onClose }: PageHelpSheetProps) {
  const t = useTermT()
  const styles = useStyles()
  const navigate = useNavigate()
  const { wide } = useLayout()
  const frame = useSheetFrame()
  // Not while the PIN is recovered, nor before the set-up.
  const hasHelpCenter = useAppStore((state) => isReachable('help', state))
  // An error wins, and the texts are then not looked up. The null also hides the title and the way
  // to the help centre, and puts the error text in the body.
  const help = error ? null : pageHelpOf(route, t)
  // Asks for the closing before it navigates: whether the sheet is open is the caller's state, so
  // a page that stays mounted would otherwise still have it open.
  const showMore = (q: string) => {
    onClose()
    navigate.push('help', { q })
  }
  return (
    <Dialog
      visible={visible}
      onClose={onClose}
      label={t('help.about')}
      style={[frame.style, styles.layer]}
      panelStyle={[frame.panelStyle, !wide && LOW]}
    >
      <Row style={HEAD}>
        <IconBadge icon="information-circle" size={48} />
        <Box style={FREE}>
          <AppText variant="caption" tone="muted">
            {t('help.about')}
          </AppText>
          {help && (
            <AppText as="h2" variant="heading">
              {help.title}
            </AppText>
          )}
        </Box>
      </Row>
      <Scroller style={BODY}>{help ? <Explanation {...help} /> : <ErrorText text={error} />}</Scroller>
      <Box data-footer style={FOOTER}>
        {help && hasHelpCenter && (
          <Button label={t('help.more')} variant="secondary" onPress={() => showMore(help.title)} />
        )}
        <Button label={t('help.close')} onPress={onClose} />
      </Box>
    </Dialog>
  )
}

/**
 * Each tip is its own React key, so the tips of one page must differ from each other. Without tips
 * their heading goes too.
 */
function Explanation({ body, tips }: PageHelp) {
  const t = useTermT()
  const styles = useStyles()
  return (
    <>
      <FadeIn duration={300}>
        <AppText as="p">{body}</AppText>
      </FadeIn>
      {tips.length > 0 && (
        <AppText as="h3" variant="label">
          {t('help.tipsTitle')}
        </AppText>
      )}
      {tips.map((tip) => (
        <Row key={tip} style={TIP}>
          <Icon name="checkmark-circle-outline" size={18} style={styles.tick} />
          <AppText tone="secondary" style={FREE}>
            {tip}
          </AppText>
        </Row>
      ))}
    </>
  )
}

/**
 * Only for the narrow layout; the card of a wide window brings its own limit. The unit `dvh`
 * follows the height that the browser's bars leave free at the moment.
 */
const LOW: Style = { maxHeight: '86dvh' }
const HEAD: Style = { gap: 12, padding: '20px 20px 12px', flexShrink: 0 }
const FREE: Style = { flex: 1 }
/**
 * The head and the footer do not shrink, so a long text gives way here and scrolls between them.
 * `contain` keeps a scroll that reaches the end from moving what lies behind.
 */
const BODY: Style = {
  flexShrink: 1,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  padding: '4px 20px 8px',
  gap: 12,
}
const TIP: Style = { gap: 10, alignItems: 'flex-start' }
const FOOTER: Style = { padding: '12px 20px 16px', gap: 8, flexShrink: 0 }

/**
 * A modal dialog is painted above the page but still inherits from its place in the document, so
 * `--focus` has to be set again on the dialog itself.
 */
const useStyles = makeStyles(({ c }) => ({
  // The sheet stands inside a header band, whose focus ring would be lost on it.
  layer: { backgroundColor: 'rgba(0,0,0,0.45)', '--focus': c.accent },
  tick: { color: c.accent, marginTop: 3 },
}))
