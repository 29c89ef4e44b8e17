/*
 * Lets the owner choose the colour mode, the palette and the look of the app, with a preview of
 * each palette and look. The three sections read the current choice straight from the store and
 * hand a patch with a single key to the screen, which stores it through keep. A choice therefore
 * shows up only once the store has changed, and it redraws the previews that depend on it. Stored
 * values are plain strings that may be unknown to the lists here, so each section copes with
 * having nothing selected.
 */
import { useMemo, useState } from 'react'
import { useAppStore } from '../../core/shop/app-store'
import type { SettingsPatch } from '../../core/shop/settings-store'
import { hasText, type Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import { composeColors, schemeFor } from '../../theme/colors/compose-colors'
import { COLOR_PALETTES, isColorPaletteId } from '../../theme/colors/palettes'
import { THEME_GROUPS } from '../../theme/look'
import { POS_THEME_IDS, POS_THEMES, type PosThemeId, themeGroup } from '../../theme/looks'
import { ThemePreview } from '../../theme/preview/theme-preview'
import { Spacing } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { useSystemScheme } from '../../theme/system-scheme'
import { useResolvedScheme } from '../../theme/tokens'
import { ChipGroup } from '../../ui/controls/chips'
import { chooseByArrows } from '../../ui/controls/choose-by-arrows'
import { Box, Row } from '../../ui/layout/box'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { Choice, Dot } from './_appearance/appearance-choices'

const COLOR_MODES = ['system', 'light', 'dark'] as const
const FILTERS = ['all', ...THEME_GROUPS] as const

/** Where the owner chooses how the whole app looks. Every tap is kept at once. */
export function AppearanceScreen() {
  // One keep serves all three sections, so a failure in any of them appears in the same place, the
  // footer.
  const { keep, error } = useKeepChoice()
  return (
    <Screen scroll edges={['bottom']} footer={error && <ErrorText text={error} />}>
      <ColorMode onChoose={keep} />
      <Palettes onChoose={keep} />
      <Looks onChoose={keep} />
    </Screen>
  )
}

interface SectionProps {
  /**
   * A patch names only the key that was tapped, so the other two choices stay as they are.
   */
  onChoose: (patch: SettingsPatch) => void
}

/**
 * The find turns the stored string into one of the known modes, or into undefined for something
 * like 'sepia', in which case no chip is chosen.
 */
function ColorMode({ onChoose }: SectionProps) {
  const t = useT()
  const colorMode = useAppStore(({ settings }) => settings.colorMode)
  const title = t('appearance.mode')
  return (
    <Box style={SECTION}>
      <SectionHead title={title} />
      <ChipGroup
        label={title}
        options={COLOR_MODES.map((mode) => ({ value: mode, label: t(`preferences.theme.${mode}`) }))}
        value={COLOR_MODES.find((mode) => mode === colorMode)}
        onChange={(mode) => onChoose({ colorMode: mode })}
      />
    </Box>
  )
}

function Palettes({ onChoose }: SectionProps) {
  const t = useT()
  // This is the scheme in force, which a dark look can set against the chosen mode: with noir and
  // the mode on light, the dots show dark colours.
  const scheme = useResolvedScheme()
  const { colorPalette, posTheme } = useAppStore(({ settings }) => settings)
  // Each dot is mixed with the look in use, so it shows what a tap would really give. The chosen
  // palette is missing from the dependencies because it changes the mark, not the colours.
  const swatches = useMemo(
    () => COLOR_PALETTES.map((id) => ({ id, colors: composeColors(id, posTheme, scheme) })),
    [posTheme, scheme],
  )
  const title = t('appearance.palette')
  // Exactly one dot is a tab stop, as the arrow keys do the rest within the group. That is the
  // chosen dot, or the first one when the stored palette is unknown; otherwise the keyboard could
  // not reach the row at all.
  return (
    <Box style={SECTION}>
      <SectionHead title={title} chosen={nameOf(t, `palette.${colorPalette}`)} />
      <Row role="radiogroup" aria-label={title} onKeyDown={chooseByArrows} style={SWATCHES}>
        {swatches.map(({ id, colors }, index) => (
          <Dot
            key={id}
            testId={`palette-${id}`}
            label={t(`palette.${id}`)}
            selected={id === colorPalette}
            isTabStop={isColorPaletteId(colorPalette) ? id === colorPalette : index === 0}
            c={colors}
            onPress={() => onChoose({ colorPalette: id })}
          />
        ))}
      </Row>
    </Box>
  )
}

function Looks({ onChoose }: SectionProps) {
  const t = useT()
  const posTheme = useAppStore(({ settings }) => settings.posTheme)
  // The group is worked out once, when the page opens, and belongs to the reader afterwards:
  // choosing a look does not move the filter. A look without a known group opens 'popular'.
  const [filter, setFilter] = useState<(typeof FILTERS)[number]>(() => themeGroup(posTheme) ?? 'popular')
  // The filter only narrows the list and keeps the order of POS_THEME_IDS. Under 'all' every look
  // is listed, whatever its group.
  const shown = POS_THEME_IDS.filter((id) => filter === 'all' || themeGroup(id) === filter)
  const title = t('appearance.theme')
  // The chosen look may be filtered out, so its name stays in the heading, and the tab stop falls
  // to the first card shown. The check runs over the shown looks and not over all of them, or a
  // group without the chosen look would have no tab stop.
  return (
    <Box style={SECTION}>
      <SectionHead title={title} chosen={nameOf(t, `posTheme.${posTheme}`)} />
      <ChipGroup
        label={title}
        options={FILTERS.map((group) => ({ value: group, label: t(`appearance.group.${group}`) }))}
        value={filter}
        onChange={setFilter}
      />
      <AppText variant="caption" tone="muted">
        {t('appearance.showing', { count: shown.length })}
      </AppText>
      <Box role="radiogroup" aria-label={title} onKeyDown={chooseByArrows} style={CARDS}>
        {shown.map((id, index) => (
          <Choice
            key={id}
            testId={`pos-theme-${id}`}
            label={t(`posTheme.${id}`)}
            caption={t(`posTheme.${id}.tagline`)}
            selected={id === posTheme}
            isTabStop={shown.some((other) => other === posTheme) ? id === posTheme : index === 0}
            // A dark look leaves the colour mode as it is, for the look that comes after it.
            onPress={() => onChoose({ posTheme: id })}
          >
            <LookPreview id={id} />
          </Choice>
        ))}
      </Box>
    </Box>
  )
}

/** The look as the app would wear it: in the palette in use, and in the scheme that it would take. */
function LookPreview({ id }: { id: PosThemeId }) {
  // Two narrow selectors instead of the whole settings, so that a card is not redrawn when some
  // other setting changes.
  const palette = useAppStore(({ settings }) => settings.colorPalette)
  const colorMode = useAppStore(({ settings }) => settings.colorMode)
  // The scheme is worked out for this card's own look and not taken from the app. While a dark
  // look is worn with the mode on light, the card of an ordinary look still shows its light
  // colours, as it would be after a tap.
  const scheme = schemeFor(id, colorMode, useSystemScheme())
  // The composed colours keep their identity until palette, look or scheme changes, so redrawing
  // the list does not mix them again.
  const colors = useMemo(() => composeColors(palette, id, scheme), [palette, id, scheme])
  return <ThemePreview look={POS_THEMES[id]} c={colors} />
}

/**
 * Without a chosen text only the title is drawn, as in the colour mode section, where the chips
 * already name the choice.
 */
function SectionHead({ title, chosen }: { title: string; chosen?: string }) {
  return (
    <Row style={HEAD}>
      <AppText variant="heading" as="h2">
        {title}
      </AppText>
      {chosen && (
        <AppText variant="label" tone="secondary">
          {chosen}
        </AppText>
      )}
    </Row>
  )
}

// A stored choice may be one that this version does not have; then its key stands for it.
const nameOf = (t: Translator, key: string) => (hasText(key) ? t(key) : key)

const SECTION: Style = { gap: Spacing.sm }
/**
 * The baseline keeps the large title and the small name of the choice on one line of writing.
 */
const HEAD: Style = { alignItems: 'baseline', justifyContent: 'space-between', gap: Spacing.sm }
const SWATCHES: Style = { flexWrap: 'wrap', gap: Spacing.sm }
/**
 * The lower bound of 0 lets both columns shrink evenly; with a plain 1fr a wide preview or a long
 * word could push its column beyond half.
 */
const CARDS: Style = { display: 'grid', gridTemplateColumns: 'repeat(2, minmax(0, 1fr))', gap: Spacing.sm }
