import { resolveExpiredSaleMode } from '../../catalog/batches/batch-rules'
import { EXPIRY_ALERT_DAYS, resolveExpiryAlertDays } from '../../catalog/batches/expiry-buckets'
import { resolveCostMethod } from '../../catalog/stock/stock-rules'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import type { TextKey } from '../../i18n/dictionaries'
import { useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import { SettingChips } from '../../settings/setting-chips'
import { SwitchRow } from '../../ui/controls/switch-row'
import { FormSection, Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

type Flag = 'autoSku' | 'allowSoldOutSale' | 'autoBarcode' | 'scannerMode'

/** The rules of the catalogue and the stock; each is kept the moment it changes. */
export function CatalogSettingsScreen() {
  const t = useT()
  const settings = useAppStore((state) => state.settings)
  const { keep, error } = useKeepChoice()
  const flag = (name: Flag, label: TextKey, body: TextKey) => (
    <SwitchRow
      label={t(label)}
      body={t(body)}
      value={settings[name] === 1}
      onChange={(isOn) => keep({ [name]: Number(isOn) })}
    />
  )

  return (
    <Screen scroll edges={['bottom']} footer={error && <ErrorText text={error} />}>
      <FormSection>
        {flag('autoSku', 'codes.sku', 'codes.skuBody')}
        {flag('allowSoldOutSale', 'stockrule.soldOut', 'stockrule.soldOutBody')}
        {hasFeature('barcode') && flag('autoBarcode', 'codes.barcode', 'codes.barcodeBody')}
        <AppText variant="caption" tone="secondary">
          {t('codes.note')}
        </AppText>
      </FormSection>
      {hasFeature('barcode') && (
        <FormSection>{flag('scannerMode', 'codes.scanner', 'codes.scannerBody')}</FormSection>
      )}
      <FormSection>
        <SettingChips
          label={t('stockcost.method')}
          body={t('stockcost.methodBody')}
          choices={['LAST', 'AVERAGE'] as const}
          labelOf={(method) => t(`stockcost.method.${method}`)}
          value={resolveCostMethod(settings.costMethod)}
          onChange={(costMethod) => keep({ costMethod })}
        />
      </FormSection>
      <FormSection>
        <SettingChips
          label={t('stockcost.soonDays')}
          body={t('stockcost.soonDaysBody')}
          choices={SOON_DAYS}
          value={settings.expiringSoonDays}
          onChange={(expiringSoonDays) => keep({ expiringSoonDays })}
        />
      </FormSection>
      {hasFeature('expiry') && (
        <>
          <FormSection>
            <SettingChips
              label={t('obat.alertDays')}
              body={t('obat.alertDaysBody')}
              choices={EXPIRY_ALERT_DAYS}
              labelOf={(days) => t('obat.alertDaysOption', { days })}
              value={resolveExpiryAlertDays(settings.expiryAlertDays)}
              onChange={(expiryAlertDays) => keep({ expiryAlertDays })}
            />
          </FormSection>
          <FormSection>
            <SettingChips
              label={t('obat.saleMode')}
              body={t('obat.saleModeBody')}
              choices={['WARN', 'BLOCK'] as const}
              labelOf={(mode) => t(`obat.saleMode.${mode}`)}
              value={resolveExpiredSaleMode(settings.expiredSaleMode)}
              onChange={(expiredSaleMode) => keep({ expiredSaleMode })}
            />
          </FormSection>
        </>
      )}
    </Screen>
  )
}

const SOON_DAYS = [7, 14, 30, 60]
