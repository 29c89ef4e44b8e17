/*
 * Shows the installed version and edition, and asks the update feed for a newer one when the
 * button is pressed. The kind of the answer picks what appears below: up to date, a release card,
 * a network failure or a bad answer. The release card then gets the new version in one of two
 * ways, depending on whether its address is the app's own.
 */
import { useState } from 'react'
import { editionName } from '../../core/edition/editions'
import { useT } from '../../i18n/use-t'
import { fetchNewVersion } from '../../platform/offline'
import { openLink } from '../../platform/open-link'
import {
  checkOwnFeed,
  installed,
  isAtOwnAddress,
  type UpdateCheckResult,
  type UpdateInfo,
} from '../../settings/updates/update-feed'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { MessageLine, Notice } from '../../ui/feedback/notice'
import { ResultView } from '../../ui/feedback/result-view'
import { Box } from '../../ui/layout/box'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

/** Which version runs here, and whether there is a newer one. */
export function UpdatesScreen() {
  const t = useT()
  const [result, setResult] = useState<UpdateCheckResult | null>(null)
  // Serves as the key of the release card, so that a new check starts the card afresh. After a
  // finished download on check 1, pressing again makes the key 2, and the card has its download
  // button back.
  const [checks, setChecks] = useState(0)
  // The result of the last check stays on screen until the new one is in, as nothing clears it
  // first.
  const check = async () => {
    setChecks(checks + 1)
    setResult(await checkOwnFeed())
  }
  // The code can be null, and the version then stands alone.
  const { version, versionCode: code } = installed

  return (
    <Screen scroll edges={['bottom']}>
      <Card divided>
        <KeyValueRow
          label={t('polish.updates.version')}
          value={code === null ? version : t('polish.updates.versionValue', { version, code: String(code) })}
        />
        <KeyValueRow label={t('polish.updates.edition')} value={editionName()} />
      </Card>
      <Button
        label={t('polish.updates.check')}
        accessibilityHint={t('polish.updates.checkA11y')}
        variant={result?.kind === 'newer' ? 'secondary' : 'primary'}
        onPress={check}
      />
      <AppText variant="caption" tone="muted">
        {t('polish.updates.offlineNote')}
      </AppText>
      <Box aria-live="polite">
        {result?.kind === 'latest' && (
          <Notice
            tone="success"
            title={t('polish.updates.latest')}
            text={t('polish.updates.latestBody', { version })}
          />
        )}
        {result?.kind === 'newer' && <Release key={checks} release={result.info} />}
        {result?.kind === 'network' && (
          <ResultView compact art="error" tone="orange" title={t('polish.updates.network')} />
        )}
        {result?.kind === 'bad' && (
          <MessageLine message={{ tone: 'danger', text: t('polish.updates.bad') }} />
        )}
      </Box>
    </Screen>
  )
}

function Release({ release: { version, notes, url } }: { release: UpdateInfo }) {
  const t = useT()
  // Null before an answer or after a link was opened, true once the new version is here, false
  // when it could not be fetched. The false case is tested by itself below, so that null shows no
  // failure.
  const [hasArrived, setArrived] = useState<boolean | null>(null)
  const isOwn = isAtOwnAddress(url)
  const download = useAction(
    async () => {
      // Takes away the failure of the last try while this one runs.
      setArrived(null)
      // Only a fetch from the app's own address reports whether it worked. Opening a link leaves
      // the state at null, so the button stays and no success is claimed for a download that
      // happens elsewhere.
      if (isOwn) setArrived(await fetchNewVersion())
      else openLink(url)
    },
    { failureText: 'polish.updates.openFailed' },
  )
  return (
    <Card outline="accent" title={t('polish.updates.available', { version })}>
      {notes && (
        <Box style={NOTES}>
          <AppText variant="label">{t('polish.updates.notes')}</AppText>
          <AppText tone="secondary" style={LINES}>
            {notes}
          </AppText>
        </Box>
      )}
      {hasArrived ? (
        <MessageLine message={{ tone: 'success', text: t('polish.updates.downloaded') }} />
      ) : (
        <Button
          label={t('polish.updates.download')}
          accessibilityHint={t('polish.updates.downloadA11y', { version })}
          icon="download-outline"
          action={download}
        />
      )}
      <MessageLine
        message={hasArrived === false && { tone: 'danger', text: t('polish.updates.openFailed') }}
      />
      <AppText variant="caption" tone="muted">
        {t(isOwn ? 'polish.updates.nextStartHint' : 'polish.updates.downloadHint')}
      </AppText>
    </Card>
  )
}

const NOTES: Style = { gap: 4 }
/**
 * Keeps the line breaks written in the notes, which would otherwise run together into one
 * paragraph.
 */
const LINES: Style = { whiteSpace: 'pre-line' }
