import { LOCALES, type Locale } from '../../i18n/locale'
import { useLocale, useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import { ChipGroup } from '../../ui/controls/chips'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

// A language is found by those who read no other.
const NAMES: Readonly<Record<Locale, string>> = { id: 'Bahasa Indonesia', en: 'English' }

/** Chooses the language of the whole app, at once. */
export function PreferencesScreen() {
  const t = useT()
  const locale = useLocale()
  const { keep, error } = useKeepChoice()
  return (
    <Screen scroll edges={['bottom']}>
      <AppText as="h2" variant="heading">
        {t('preferences.language')}
      </AppText>
      <ChipGroup
        label={t('preferences.language')}
        options={LOCALES.map((value) => ({ value, label: NAMES[value] }))}
        value={locale}
        onChange={(value) => keep({ locale: value })}
      />
      <ErrorText text={error} />
    </Screen>
  )
}
