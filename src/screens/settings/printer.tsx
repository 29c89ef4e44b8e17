import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { isDesktop } from '../../core/support/desktop-host'
import { useT } from '../../i18n/use-t'
import { LABEL_LANGUAGES, normalizeLabelLanguage } from '../../print/labels/label-presets'
import { printerSupported } from '../../print/printer/printer-transport'
import { useKeepChoice } from '../../settings/keep-choice'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { SwitchRow } from '../../ui/controls/switch-row'
import { Notice } from '../../ui/feedback/notice'
import { Row } from '../../ui/layout/box'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { DesktopPrinterPicker } from './_printer/desktop-printer-picker'
import { PairedPrinterPicker } from './_printer/paired-printer-picker'

/** The paper, the printer, and what is printed without asking. Each choice is kept at once. */
export function PrinterSettingsScreen() {
  const t = useT()
  const navigate = useNavigate()
  const settings = useAppStore((state) => state.settings)
  const { keep, error } = useKeepChoice()
  const switchOf = (name: 'autoPrint' | 'autoPrintKitchen' | 'receiptLogo') => ({
    value: settings[name] === 1,
    onChange: (isOn: boolean) => keep({ [name]: isOn ? 1 : 0 }),
  })

  return (
    <Screen scroll edges={['bottom']} footer={error && <ErrorText text={error} />}>
      <Card title={t('printer.paper')}>
        <ChipGroup
          label={t('printer.paper')}
          options={PAPERS}
          value={settings.paperWidthMm}
          onChange={(paperWidthMm) => keep({ paperWidthMm })}
        />
      </Card>

      <Card title={t('more.printer')}>
        {isDesktop ? (
          <DesktopPrinterPicker onChoose={keep} />
        ) : printerSupported() ? (
          <PairedPrinterPicker onChoose={keep} />
        ) : (
          <Notice text={t('printer.webNote')} />
        )}
      </Card>

      {hasFeature('labels') && (
        <Card title={t('labels.lang')}>
          <ChipGroup
            label={t('labels.lang')}
            options={LABEL_LANGUAGES.map((value) => ({ value, label: t(`labels.lang.${value}`) }))}
            value={normalizeLabelLanguage(settings.labelLanguage)}
            onChange={(labelLanguage) => keep({ labelLanguage })}
          />
          <AppText variant="caption" tone="secondary">
            {t('labels.langBody')}
          </AppText>
        </Card>
      )}

      <Card divided>
        <SwitchRow
          label={t('printer.autoPrint')}
          body={t('printer.autoPrintBody')}
          {...switchOf('autoPrint')}
        />
        {hasFeature('orderTicket') && settings.autoPrint === 1 && (
          <SwitchRow
            label={t('printer.autoPrintKitchen')}
            body={t('printer.autoPrintKitchenBody')}
            {...switchOf('autoPrintKitchen')}
          />
        )}
      </Card>

      <Card title={t('receiptset.section')}>
        {settings.shopLogo ? (
          <SwitchRow
            label={t('receiptset.printLogo')}
            body={t('receiptset.printLogoBody')}
            {...switchOf('receiptLogo')}
          />
        ) : (
          <Row style={NO_LOGO}>
            <AppText tone="secondary" style={FILLING}>
              {t('receiptset.noLogo')}
            </AppText>
            <Button
              label={t('receiptset.addLogo')}
              variant="secondary"
              onPress={() => navigate.push('settings/shop')}
            />
          </Row>
        )}
        <AppText variant="caption" tone="secondary">
          {t('rl.rowBody')}
        </AppText>
        <Button
          label={t('rl.row')}
          icon="receipt-outline"
          variant="secondary"
          onPress={() => navigate.push('settings/receipt')}
        />
      </Card>
    </Screen>
  )
}

const PAPERS = [58, 80].map((value) => ({ value, label: `${value} mm` }))

const NO_LOGO: Style = { gap: 12 }
const FILLING: Style = { flex: 1 }
