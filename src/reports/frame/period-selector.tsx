/*
 * Offers the periods of a report as chips, with two date fields below them once `custom` is
 * chosen. Neither component holds state: the choice comes in through props, and a chosen chip or
 * typed text goes back through the setters, after which the new choice and any problem with it are
 * shown.
 */
import { useT } from '../../i18n/use-t'
import { Spacing } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { ChipGroup } from '../../ui/controls/chips'
import { DateField } from '../../ui/fields/date-field'
import { Box } from '../../ui/layout/box'
import { CONTENT_MAX_WIDTH } from '../../ui/layout/layout'
import { AppText } from '../../ui/text/app-text'
import { PERIOD_KEYS } from './report-period'
import type { ReportPeriod } from './use-report-period'

/** The `bleed` of a scrolling chip row at the top of a report. */
export const CONTROLS_BLEED = Spacing.lg

/**
 * Each of `PERIOD_KEYS` needs a text under `rs.period.`, as the labels are looked up by key.
 */
export function PeriodSelector({ period }: { period: ReportPeriod }) {
  const t = useT()
  return (
    <Box style={COLUMN}>
      <ChipGroup
        scroll
        bleed={CONTROLS_BLEED}
        options={PERIOD_KEYS.map((value) => ({ value, label: t(`rs.period.${value}`) }))}
        value={period.choice.key}
        onChange={period.setKey}
      />
      {period.choice.key === 'custom' && <CustomDates texts="rs" {...period} />}
    </Box>
  )
}

/**
 * Asks for just the parts it uses, so an owner with other period keys can show these fields too.
 */
interface CustomDatesProps extends Pick<ReportPeriod, 'problem' | 'setCustomFrom' | 'setCustomTo'> {
  /**
   * The text as typed, which need not be a date yet.
   */
  choice: { customFrom: string; customTo: string }
  /** The tab and the reports word them apart. */
  texts: 'rs' | 'report'
}

/** The first and the last day of a period, as typed. */
export function CustomDates({ texts, choice, problem, setCustomFrom, setCustomTo }: CustomDatesProps) {
  const t = useT()
  // Just `order` has its own wording; whatever else is reported reads as an invalid date.
  return (
    <>
      <Box style={FIELDS}>
        <DateField
          label={t(`${texts}.from`)}
          hint={t(`${texts}.dateHint`)}
          value={choice.customFrom}
          onChangeText={setCustomFrom}
        />
        <DateField label={t(`${texts}.to`)} value={choice.customTo} onChangeText={setCustomTo} />
      </Box>
      {problem && (
        <AppText role="status" variant="caption" tone="danger">
          {t(problem === 'order' ? `${texts}.dateOrder` : `${texts}.dateInvalid`)}
        </AppText>
      )}
    </>
  )
}

const COLUMN: Style = { gap: 12 }
/**
 * Two columns where both get at least 10rem beside the gap of 8 pixels, otherwise one below the
 * other.
 */
const FIELDS: Style = {
  display: 'grid',
  gridTemplateColumns: 'repeat(auto-fit, minmax(10rem, 1fr))',
  alignItems: 'end',
  gap: 8,
  maxWidth: CONTENT_MAX_WIDTH,
}
