import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { exampleNumbers } from '../../customers/membership/membership-rules'
import { listTiers } from '../../customers/membership/tier-store'
import { useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { SwitchRow } from '../../ui/controls/switch-row'
import { Loaded } from '../../ui/feedback/loaded'
import { Notice } from '../../ui/feedback/notice'
import { MoneyField } from '../../ui/fields/money-field'
import { useForm } from '../../ui/fields/use-form'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { FormSection, Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'

/** Switches membership on and off at once; the two rules of the points are saved together. */
export function MembershipSettingsScreen() {
  const t = useT()
  const db = useDatabase()
  const settings = useAppStore((state) => state.settings)
  const updateSettings = useAppStore((state) => state.updateSettings)
  const { keep, error } = useKeepChoice()
  // Kept up here, so that what was typed outlasts switching off and on.
  const { form, save, isSaved } = useForm({
    start: { earnPer: String(settings.pointsEarnPer), value: String(settings.pointValue) },
    onSave: (draft) => updateSettings(db, rulesOf(draft)),
  })
  const isOn = settings.membershipEnabled === 1

  return (
    <Screen scroll edges={['bottom']}>
      <FormSection>
        <SwitchRow
          label={t('ms.enable')}
          body={t('ms.enableBody')}
          value={isOn}
          onChange={(value) => keep({ membershipEnabled: Number(value) })}
        />
        <ErrorText text={error} />
      </FormSection>
      {isOn && (
        <>
          <TiersLink />
          <FormSection>
            <SectionTitle title={t('ms.pointsTitle')} />
            <MoneyField label={t('ms.earnLabel')} hint={t('ms.earnHint')} {...form.money('earnPer')} />
            <MoneyField label={t('ms.valueLabel')} hint={t('ms.valueHint')} {...form.money('value')} />
            <Example {...rulesOf(form.draft)} />
            <Button label={t(isSaved ? 'common.saved' : 'ms.saveRules')} variant="secondary" action={save} />
          </FormSection>
        </>
      )}
    </Screen>
  )
}

function TiersLink() {
  const t = useT()
  const { push } = useNavigate()
  const load = useFocusLoad(listTiers)
  return (
    <Loaded load={load} skeleton={[60]}>
      {(tiers) => (
        <ListSection>
          <ListRow
            icon="ribbon-outline"
            iconTone="violet"
            title={t('ms.manageTypes', { count: tiers.length })}
            subtitle={t('ms.manageTypesBody')}
            onPress={() => push('membership-types')}
          />
        </ListSection>
      )}
    </Loaded>
  )
}

function Example({ pointsEarnPer, pointValue }: ReturnType<typeof rulesOf>) {
  const t = useT()
  const { earn, redeem } = exampleNumbers(pointsEarnPer, pointValue)
  const lines = [
    earn && t('ms.exampleEarn', { spend: formatRupiah(earn.spend), points: earn.points }),
    redeem && t('ms.exampleRedeem', { points: redeem.points, value: formatRupiah(redeem.value) }),
  ]
  return (
    <Notice title={t('ms.exampleTitle')} text={lines.filter(Boolean).join('; ') || t('ms.exampleNone')} />
  )
}

function rulesOf({ earnPer, value }: { earnPer: string; value: string }) {
  return { pointsEarnPer: parseRupiah(earnPer) ?? 0, pointValue: parseRupiah(value) ?? 0 }
}
