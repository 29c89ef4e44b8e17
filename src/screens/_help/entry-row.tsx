/*
 * Draws one help topic as a row that unfolds into its answer. Whether it is open is decided by the
 * parent, and the answer is mounted only while it is. The answer looks up the rule of the topic's
 * route to tell the reader when a permission is lacking, and separately asks the guards whether a
 * button to that page may be shown. The texts are therefore readable by everyone, while the link
 * depends on the user and the state of the shop.
 */
import { can } from '../../core/access/permissions'
import { SUPPORT_WHATSAPP } from '../../core/edition/build-constants'
import { isReachable } from '../../core/routes/route-guards'
import { ROUTE_RULES, type RouteRule } from '../../core/routes/route-table'
import { useAppStore } from '../../core/shop/app-store'
import { guideHref } from '../../help/guides'
import { type HelpRow, withoutNumber } from '../../help/help-rows'
import { useT } from '../../i18n/use-t'
import { useNavigation } from '../../platform/navigation/page'
import type { Style } from '../../theme/style'
import { makeStyles, useTheme } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { AskButton } from './ask-support'

interface EntryRowProps {
  entry: HelpRow
  /**
   * Held by the parent: a tap just calls `onToggle`, and nothing unfolds until this value changes.
   */
  open: boolean
  onToggle: () => void
}

/** A topic's title, which unfolds into its answer. */
export function EntryRow({ entry, open, onToggle }: EntryRowProps) {
  const { accent, warning, textMuted } = useTheme()
  // Issues get a warning sign in the warning colour, other topics a tick in the accent colour.
  const isIssue = entry.tab === 'issue'
  return (
    <Box>
      <PressableScale aria-expanded={open} onPress={onToggle} style={HEAD}>
        <Icon
          name={isIssue ? 'warning' : 'checkmark-circle-outline'}
          size={20}
          color={isIssue ? warning : accent}
        />
        <AppText variant="label" style={FREE}>
          {entry.title}
        </AppText>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={20} color={textMuted} />
      </PressableScale>
      {open && <Answer entry={entry} />}
    </Box>
  )
}

function Answer({ entry: { tab, title, body, steps, note, route } }: { entry: HelpRow }) {
  const t = useT()
  const styles = useStyles()
  const navigation = useNavigation()
  // A topic without a route gets an empty rule, so `may` is undefined and the check below needs no
  // case of its own.
  const { may }: RouteRule = route ? ROUTE_RULES[route] : {}
  // True only when the route names a permission and the current user lacks it. A route without
  // `may` never brings up the owner's line, though its button can still be missing if the guards
  // refuse it.
  const isOwners = useAppStore(({ currentUser }) => may !== undefined && !can(currentUser?.role, may))
  // The topic is for everybody; a button that the guards would turn away is not.
  const href = useAppStore((state) => (route && isReachable(route, state) ? guideHref(route) : null))
  // Steps are numbered here by their place in the list, so a number already in the text is taken
  // off first and does not show twice. The step's text is also its key, so two equal steps in one
  // topic would clash. The row of buttons is left out when there is neither a reachable page nor a
  // support number, as an empty row would still take up a gap.
  return (
    <Box style={ANSWER}>
      {body && <AppText tone="secondary">{body}</AppText>}
      {steps.length > 0 && (
        <AppText as="h3" variant="label">
          {t(tab === 'issue' ? 'guide.tryThis' : 'guide.steps')}
        </AppText>
      )}
      {steps.map((step, index) => (
        <Row key={step} style={STEP}>
          <Box style={styles.number}>
            <AppText variant="caption" tone="accent" style={BOLD}>
              {index + 1}
            </AppText>
          </Box>
          <AppText style={FREE}>{withoutNumber(step)}</AppText>
        </Row>
      ))}
      {note && (
        <AppText as="p" variant="caption" tone="secondary" style={styles.note}>
          <AppText as="strong" variant="caption" style={LEAD}>{`${t('guide.note')}: `}</AppText>
          {note}
        </AppText>
      )}
      {isOwners && (
        <AppText variant="caption" tone="secondary">
          {t('guide.ownerOnly')}
        </AppText>
      )}
      {(href || SUPPORT_WHATSAPP) && (
        <ButtonRow>
          {href && (
            <Button label={t('guide.open')} variant="secondary" onPress={() => navigation.push(href)} />
          )}
          {SUPPORT_WHATSAPP ? <AskButton variant="ghost" topic={title} /> : null}
        </ButtonRow>
      )}
    </Box>
  )
}

// The card clips what lies outside of it, so the focus ring stands inside.
const HEAD: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  minHeight: 52,
  padding: '10px 16px',
  textAlign: 'start',
  outlineOffset: -3,
}
/**
 * Takes the width that is left, which pushes the chevron to the end of the title row and makes
 * long steps wrap beside their number.
 */
const FREE: Style = { flex: 1 }
const ANSWER: Style = { gap: 10, padding: '0 16px 16px' }
/**
 * Aligned to the top, so the number stays by the first line when a step runs over several.
 */
const STEP: Style = { gap: 10, alignItems: 'flex-start' }
const BOLD: Style = { fontWeight: '700' }
/**
 * Inline, so that the label and the note run on as one paragraph.
 */
const LEAD: Style = { ...BOLD, display: 'inline' }

/**
 * The number's badge has least sizes instead of fixed ones, so it can grow with larger text, and
 * it does not shrink when a long step presses on it.
 */
const useStyles = makeStyles(({ c, r }) => ({
  number: {
    minWidth: 22,
    minHeight: 22,
    borderRadius: r.pill,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.accentSoft,
  },
  note: {
    padding: 12,
    borderRadius: r.md,
    borderWidth: 1,
    borderStyle: 'solid',
    borderColor: c.cardBorder,
    backgroundColor: c.surface,
  },
}))
