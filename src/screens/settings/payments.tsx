import { useAppStore } from '../../core/shop/app-store'
import { resolveCreditMode } from '../../customers/kasbon/credit-rules'
import { useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import { SettingChips } from '../../settings/setting-chips'
import { ShopPictureField } from '../../settings/shop-picture-field'
import { SectionTitle } from '../../ui/cards/section-title'
import { FormSection, Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { BankAccounts } from './_payments/bank-accounts'

/** How the shop gets paid: the terms of kasbon, its QRIS and its accounts. */
export function PaymentSetupScreen() {
  const t = useT()
  const settings = useAppStore((state) => state.settings)
  const { keep, error } = useKeepChoice()
  return (
    <Screen scroll edges={['bottom']}>
      <FormSection>
        <SectionTitle title={t('kasbon.receivables')} />
        <SettingChips
          label={t('kasbon.dueDays')}
          body={t('kasbon.dueDaysBody')}
          choices={DUE_DAYS}
          value={settings.kasbonDueDays}
          onChange={(kasbonDueDays) => keep({ kasbonDueDays })}
        />
        <SettingChips
          label={t('kasbon.creditMode')}
          body={t('kasbon.creditModeBody')}
          choices={['OFF', 'WARN', 'BLOCK'] as const}
          labelOf={(mode) => t(`kasbon.creditMode.${mode}`)}
          value={resolveCreditMode(settings.creditLimitMode)}
          onChange={(creditLimitMode) => keep({ creditLimitMode })}
        />
        <ErrorText text={error} />
      </FormSection>
      <FormSection>
        <SectionTitle title={t('paysetup.qrisSection')} body={t('paysetup.qrisHelp')} />
        <ShopPictureField setting="qrisImage" />
      </FormSection>
      <FormSection>
        <SectionTitle title={t('paysetup.bankSection')} body={t('paysetup.bankHelp')} />
        <BankAccounts />
      </FormSection>
    </Screen>
  )
}

const DUE_DAYS = [7, 14, 30, 60]
