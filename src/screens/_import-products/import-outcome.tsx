/*
 * Shows how an import ended: how many products were created and updated, then a warning for each
 * kind of line that was not taken over as written. The button in the footer leads back to the page
 * before.
 */
import type { ImportResult } from '../../catalog/csv/import-products'
import { useNavigate } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { Notice } from '../../ui/feedback/notice'
import { ResultView } from '../../ui/feedback/result-view'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

export function ImportOutcome({ result }: { result: ImportResult }) {
  const t = useT()
  const { back } = useNavigate()
  const { created, updated, skipped, ambiguous, notReturnable, notRentable } = result
  // Each entry is either a text or false, and the false ones are passed over when drawn. Ambiguous
  // and not rentable lines are listed one by one, so they can be found in the file; the other two
  // kinds give just a count. The text serves as key, which works as long as no two warnings read
  // the same.
  const warnings = [
    skipped.length > 0 && t('import.skipped', { count: skipped.length }),
    ambiguous.length > 0 && t('import.ambiguous', { lines: ambiguous.join(', ') }),
    notReturnable.length > 0 && t('polish.import.containerVariants', { count: notReturnable.length }),
    notRentable.length > 0 && t('import.notRentable', { lines: notRentable.join(', ') }),
  ]
  return (
    <Screen scroll edges={['bottom']} footer={<Button label={t('import.done')} onPress={back} />}>
      <ResultView art="imported" tone="green" title={t('import.resultTitle')}>
        <AppText tone="success" style={CENTERED}>
          {t('import.result', { created, updated })}
        </AppText>
        {warnings.map((text) => text && <Notice key={text} tone="warning" text={text} />)}
      </ResultView>
    </Screen>
  )
}

const CENTERED: Style = { textAlign: 'center' }
