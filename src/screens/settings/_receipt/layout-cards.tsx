/*
 * Draws the receipt editor's cards for the header, the footer and the overall style. The cards
 * keep no state of their own. Switches and chips show the stored layout and write through the
 * editor, texts come from the shared receipt texts and are stored later, when a field is left, and
 * the place of the info text is a shop setting that goes through keep. What is drawn in a card can
 * depend on the settings and on text still being typed.
 */
import { useAppStore } from '../../../core/shop/app-store'
import type { SettingsPatch } from '../../../core/shop/settings-store'
import { useT } from '../../../i18n/use-t'
import { SEPARATOR_STYLES } from '../../../print/receipt/receipt-templates'
import { Card } from '../../../ui/cards/card'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { TextField } from '../../../ui/fields/text-field'
import { AppText } from '../../../ui/text/app-text'
import { ALIGNMENTS, Choice } from './choices'
import { fieldOf, type LayoutEditor } from './layout-editor'
import type { ReceiptTexts } from './receipt-texts'

interface CardProps {
  editor: LayoutEditor
  texts: ReceiptTexts
}

/**
 * Each control is bound by spreading the value and onChange of fieldOf, so a new layout field in
 * the header needs only its own row here. Alignment and size of the logo are drawn only while the
 * logo is on; hiding them resets nothing, so switching the logo back on brings the earlier choices
 * back.
 */
export function HeaderCard({ editor, texts }: CardProps) {
  const t = useT()
  // Both conditions must hold: with receiptLogo at 0 the card shows the caption in place of the
  // switch, whatever shopLogo holds and whatever the layout says about the logo.
  const hasLogo = useAppStore(({ settings }) => settings.receiptLogo === 1 && settings.shopLogo !== '')
  return (
    <Card title={t('rl.header')}>
      {hasLogo ? (
        <SwitchRow label={t('rl.logo')} {...fieldOf(editor, 'header', 'logo')} />
      ) : (
        <AppText variant="caption" tone="secondary">
          {t('rl.logoOff')}
        </AppText>
      )}
      {hasLogo && editor.layout.header.logo && (
        <>
          <Choice label="rl.logoAlign" options={ALIGNMENTS} {...fieldOf(editor, 'header', 'logoAlign')} />
          <Choice label="rl.logoSize" options={LOGO_SIZES} {...fieldOf(editor, 'header', 'logoSize')} />
        </>
      )}
      <Choice label="rl.nameSize" options={NAME_SIZES} {...fieldOf(editor, 'header', 'nameSize')} />
      <Choice label="rl.align" options={ALIGNMENTS} {...fieldOf(editor, 'header', 'align')} />
      <SwitchRow label={t('rl.address')} {...fieldOf(editor, 'header', 'address')} />
      <SwitchRow label={t('rl.phone')} {...fieldOf(editor, 'header', 'phone')} />
      <TextField label={t('rl.taxId')} placeholder={t('rl.taxIdPh')} {...texts.field('taxId')} />
      <TextField label={t('rl.topText')} multiline {...texts.field('topText')} />
    </Card>
  )
}

/**
 * The footer mixes two stores: thanks, poweredBy, align, returnPolicy, social and qrText belong to
 * the layout, while the footer title, the message, the info text and its position are settings.
 */
export function FooterCard({ editor, texts, keep }: CardProps & { keep: (patch: SettingsPatch) => void }) {
  const t = useT()
  // Any stored value other than 'top' counts as 'bottom', so one of the two chips is chosen even
  // when the setting holds something else.
  const infoPosition = useAppStore(({ settings }) =>
    settings.receiptInfoPosition === 'top' ? 'top' : 'bottom',
  )
  // The position chips follow the typed info text, not the stored one, so they appear with its
  // first visible character and go again when only spaces are left.
  return (
    <Card title={t('rl.footer')}>
      <SwitchRow label={t('rl.f.thanks')} {...fieldOf(editor, 'footer', 'thanks')} />
      <TextField
        label={t('printer.footerTitle')}
        hint={t('common.optional')}
        {...texts.field('receiptFooterTitle')}
      />
      <TextField label={t('printer.footerMessage')} multiline {...texts.field('receiptFooterMessage')} />
      <TextField
        label={t('receiptset.info')}
        hint={t('common.optional')}
        placeholder={t('receiptset.infoPlaceholder')}
        multiline
        {...texts.field('receiptInfo')}
      />
      <AppText variant="caption" tone="secondary">
        {t('receiptset.infoBody')}
      </AppText>
      {texts.typed.receiptInfo.trim() !== '' && (
        <Choice
          label="receiptset.position"
          options={INFO_POSITIONS}
          value={infoPosition}
          onChange={(receiptInfoPosition) => keep({ receiptInfoPosition })}
        />
      )}
      <TextField label={t('rl.f.policy')} multiline {...texts.field('returnPolicy')} />
      <TextField
        label={t('rl.f.social')}
        placeholder={t('rl.f.socialPh')}
        autoCapitalize="none"
        {...texts.field('social')}
      />
      <TextField
        label={t('rl.f.qr')}
        placeholder="https://wa.me/6281234567890"
        autoCapitalize="none"
        inputMode="url"
        {...texts.field('qrText')}
      />
      <AppText variant="caption" tone="secondary">
        {t('rl.f.qrBody')}
      </AppText>
      <SwitchRow label={t('rl.f.powered')} {...fieldOf(editor, 'footer', 'poweredBy')} />
      <Choice label="rl.align" options={ALIGNMENTS} {...fieldOf(editor, 'footer', 'align')} />
    </Card>
  )
}

/**
 * Separator and font sit at the top level of the layout, outside the blocks that fieldOf can
 * address, so this card calls edit itself.
 */
export function StyleCard({ editor: { layout, edit } }: Pick<CardProps, 'editor'>) {
  const t = useT()
  return (
    <Card title={t('rl.style')}>
      <Choice
        label="rl.sep"
        options={SEPARATORS}
        value={layout.separator}
        onChange={(separator) =>
          edit((draft) => {
            // The change is made on the draft that edit hands over. The layout taken from the
            // props is what is on screen and must not be written to.
            draft.separator = separator
          })
        }
      />
      <Choice
        label="rl.font"
        options={FONTS}
        value={layout.font}
        onChange={(font) =>
          edit((draft) => {
            draft.font = font
          })
        }
      />
      <AppText variant="caption" tone="secondary">
        {t('rl.fontBody')}
      </AppText>
    </Card>
  )
}

/**
 * The const assertions keep each pair a literal tuple, such as ['small', 'rl.size.small'], so that
 * Choice can check value and key. A new size therefore needs a text under the matching key as
 * well.
 */
const LOGO_SIZES = (['normal', 'small'] as const).map((size) => [size, `rl.size.${size}`] as const)
const NAME_SIZES = (['normal', 'bold', 'double'] as const).map((size) => [size, `rl.name.${size}`] as const)
const INFO_POSITIONS = (['top', 'bottom'] as const).map((place) => [place, `receiptset.${place}`] as const)
/**
 * Built from the list the receipt templates export, so a style added there gets a chip here, with
 * its label looked up as rl.sep. followed by the style.
 */
const SEPARATORS = SEPARATOR_STYLES.map((style) => [style, `rl.sep.${style}`] as const)
const FONTS = (['normal', 'small'] as const).map((font) => [font, `rl.font.${font}`] as const)
