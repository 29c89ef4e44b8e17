/*
 * Lets the user choose the label format and see an example of it. Both parts read the settings
 * from the app store: a choice goes out through `keep`, and once the store holds the new value the
 * chips, the switches and the preview follow. Neither component has a draft or a save button of
 * its own.
 */
import { joinPresent } from '../../../core/format/words'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { BarcodeView } from '../../../print/labels/barcode-view'
import { type LabelItem, labelText } from '../../../print/labels/label-jobs'
import { LABEL_PRESETS, normalizeLabelLanguage, presetById } from '../../../print/labels/label-presets'
import { labelOptionsFrom } from '../../../print/labels/label-printing'
import { useKeepChoice } from '../../../settings/keep-choice'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Card } from '../../../ui/cards/card'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'

/** The size of the labels and what they show; each choice is kept at once. */
export function LabelSettings() {
  const t = useT()
  const settings = useAppStore((state) => state.settings)
  // `error` is shown at the foot of the card, so a choice that couldn't be kept is reported next
  // to the controls.
  const { keep, error } = useKeepChoice()
  // The selected chip and the thermal note both use the resolved preset instead of the raw
  // setting, so they agree with each other.
  const preset = presetById(settings.labelPreset)
  // The stored language is normalized before it becomes part of the translation key, and the name
  // that results fills the thermal note.
  const language = t(`labels.lang.${normalizeLabelLanguage(settings.labelLanguage)}`)
  // The two switches are stored as numbers: on is exactly 1 and off is 0, hence the conversion in
  // both directions.
  return (
    <Card title={t('labels.preset')}>
      <ChipGroup
        scroll
        bleed={16}
        label={t('labels.preset')}
        options={LABEL_PRESETS.map(({ id, nameKey }) => ({ value: id, label: t(nameKey) }))}
        value={preset.id}
        onChange={(labelPreset) => keep({ labelPreset })}
      />
      <SwitchRow
        label={t('labels.showPrice')}
        value={settings.labelShowPrice === 1}
        onChange={(isOn) => keep({ labelShowPrice: isOn ? 1 : 0 })}
      />
      <SwitchRow
        label={t('labels.showShop')}
        value={settings.labelShowShop === 1}
        onChange={(isOn) => keep({ labelShowShop: isOn ? 1 : 0 })}
      />
      {preset.kind === 'thermal' && (
        <AppText variant="caption" tone="muted">
          {t('labels.thermalNote', { language })}
        </AppText>
      )}
      <ErrorText text={error} />
    </Card>
  )
}

/**
 * Expects an item whose code can be drawn as a barcode; the screen passes the first printable one
 * and leaves the preview out if there is none. `count` is the total for the whole batch, not for
 * this item.
 */
export function LabelPreview({ item, count }: { item: LabelItem; count: number }) {
  const t = useT()
  const styles = useStyles()
  // The text is built from the item and the current settings, and a shop name or price that comes
  // back empty gets no line. The hook inside the arguments runs on each render, as React requires.
  const text = labelText(item, labelOptionsFrom(useAppStore((state) => state.settings)))
  return (
    <Card title={t('labels.preview')}>
      <Box role="figure" aria-label={t('labels.preview')} style={styles.paper}>
        {text.shop && (
          <AppText variant="caption" style={INK}>
            {text.shop}
          </AppText>
        )}
        <AppText variant="label" numberOfLines={2} style={INK}>
          {joinPresent([text.name, text.variant])}
        </AppText>
        <BarcodeView code={text.code} />
        <AppText variant="caption" style={INK}>
          {text.code}
        </AppText>
        {text.price && (
          <AppText variant="heading" style={INK}>
            {text.price}
          </AppText>
        )}
      </Box>
      <AppText variant="caption" tone="secondary" style={CENTERED}>
        {t('labels.total', { count })}
      </AppText>
    </Card>
  )
}

const CENTERED: Style = { textAlign: 'center' }
/**
 * Fixed black, because the paper below is white in every theme and a themed text colour could fade
 * on it.
 */
const INK: Style = { ...CENTERED, color: '#000000' }

/**
 * The border and corner come from the theme, but the background stays white like paper.
 * `forcedColorAdjust: 'none'` stops a high-contrast mode from replacing these colours, which would
 * change how the label looks.
 */
const useStyles = makeStyles(({ c, r }) => ({
  paper: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 280,
    padding: 12,
    gap: 4,
    borderRadius: r.sm,
    border: `1px solid ${c.border}`,
    backgroundColor: '#ffffff',
    forcedColorAdjust: 'none',
  },
}))
