/*
 * Lists the available reports by group, in one column or two depending on the measured width. The
 * groups are filtered by feature first and dealt into columns afterwards, so a hidden report takes
 * up no room in either. Tapping a row opens the report page with that report's id.
 */
import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useT, useTermT } from '../../i18n/use-t'
import { dealGroups, type GroupOfReports, reportsByGroup, reportsOf } from '../../reports/report-registry'
import type { Style } from '../../theme/style'
import { Box, Row } from '../../ui/layout/box'
import { CONTENT_MAX_WIDTH, columnsFor } from '../../ui/layout/layout'
import { useMeasuredWidth } from '../../ui/layout/use-measured-width'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { useSlots } from '../frame/slots'

/** Every report of this shop, by topic. */
export function ReportHub() {
  const t = useT()
  const groups = reportsByGroup(hasFeature, reportsOf(useSlots('reports')))
  const [width, measure] = useMeasuredWidth()
  // One column leaves right undefined, and the second Groups is then not rendered. The row being
  // measured is present in both layouts, so its width can be taken before the choice between them
  // is settled.
  const [left, right] = columnsFor(width, 360, 2, GAP) === 2 ? dealGroups(groups) : [groups]
  return (
    <Screen scroll edges={['bottom']}>
      <AppText as="p" tone="secondary" style={INTRO}>
        {t('rh.intro')}
      </AppText>
      <Row ref={measure} style={COLUMNS}>
        <Groups groups={left} />
        {right && <Groups groups={right} />}
      </Row>
    </Screen>
  )
}

/**
 * Draws one column. The section title's key is built from the group's name, so a new group needs a
 * matching text.
 */
function Groups({ groups }: { groups: readonly GroupOfReports[] }) {
  const t = useTermT()
  const navigate = useNavigate()
  return (
    <Box style={COLUMN}>
      {groups.map(({ group, reports }) => (
        <ListSection key={group} title={t(`rg.${group}Title`)}>
          {reports.map(({ id, icon, tone, titleKey, descKey }) => (
            <ListRow
              key={id}
              icon={icon}
              iconTone={tone}
              title={t(titleKey)}
              subtitle={t(descKey)}
              onPress={() => navigate.push('report/[id]', { id })}
            />
          ))}
        </ListSection>
      ))}
    </Box>
  )
}

/**
 * Shared by the column count and the styles; if they differed, the count would be worked out for
 * another spacing than the one drawn.
 */
const GAP = 16
const INTRO: Style = { maxWidth: CONTENT_MAX_WIDTH }
const COLUMNS: Style = { gap: GAP, alignItems: 'flex-start' }
const COLUMN: Style = { flex: 1, gap: GAP }
