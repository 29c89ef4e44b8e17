/*
 * Puts a PIN step in front of the work that touches the backup code: a press stores its purpose in
 * state, which opens PinConfirm, and goOn starts the matching work once the PIN is confirmed. A
 * backup run first looks at whether the code has been shown. If it has not, the run shows the code
 * and ends there, so the file waits for a later press. The codes, the change mode and the last
 * outcome live in BackupScreen; CodeCard draws them and reports back through callbacks.
 * BackupStatus takes nothing from the page and reads the store and the storage state itself.
 */
import { useEffect, useState } from 'react'
import { createBackupBytes } from '../backup/backup-service'
import { getBackupPassphrase, markPassphraseShown, otherPassphrases } from '../backup/passphrase-store'
import { ProgressText, roundedProgress } from '../backup/progress-text'
import { shareBackup } from '../backup/share-backup'
import { untilLock } from '../core/access/until-lock'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { useDates } from '../i18n/use-dates'
import { useT } from '../i18n/use-t'
import { keepStorage, wasStorageKept } from '../platform/offline'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { type Message, MessageLine, Notice } from '../ui/feedback/notice'
import { Box } from '../ui/layout/box'
import { Screen } from '../ui/page/screen'
import { Illustration } from '../ui/pictures/illustration'
import { PinConfirm } from '../ui/pin/pin-prompt'
import { AppText } from '../ui/text/app-text'
import { AutoBackups } from './_backup/auto-backups'
import { CodeCard } from './_backup/code-card'

/**
 * What the PIN is being asked for. The state below holds null while no prompt is open.
 */
type Purpose = 'backup' | 'change' | 'reveal'

/** What the page has to say; a new one takes the place of the last. What is about the code stands under it. */
type Outcome = Message & { about?: 'saved file' | 'code' }

/** Makes a backup and sends it off, and keeps the code that locks it. */
export function BackupScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const [purpose, setPurpose] = useState<Purpose | null>(null)
  const [codes, setCodes] = useState<string[] | null>(null)
  const [isChanging, setChanging] = useState(false)
  const [outcome, setOutcome] = useState<Outcome | null>(null)
  const [rows, setRows] = useState(0)
  // Whoever finds the page again must find neither the code nor the way to change it.
  useEffect(
    () => () => {
      // An effect with an empty dependency list runs its cleanup when the page's effects are taken
      // down, not between renders. The two setters matter where the page is hidden with its state
      // kept, as a real unmount drops the state anyway.
      setCodes(null)
      setChanging(false)
    },
    [],
  )

  // Runs both as the show action and inside the first backup, and lets a rejection pass to
  // whichever useAction called it. If the mark fails, the codes are already in state.
  async function reveal() {
    const { passphrase } = await untilLock(getBackupPassphrase(db))
    // First: on a full device, which takes no mark, it may be all that saves the shop.
    await showCode(passphrase)
    await markPassphraseShown(db)
  }

  // The current code comes first and the others follow. The list is set in one go once
  // otherPassphrases resolves, so a rejection there leaves the card as it was.
  async function showCode(passphrase: string) {
    setCodes([passphrase, ...(await untilLock(otherPassphrases(passphrase)))])
  }

  const backUp = useAction(
    async () => {
      // Without this a second run would start with the last count of the first.
      setRows(0)
      // A file whose code nobody knows is no backup.
      if ((await untilLock(getBackupPassphrase(db))).shownAt === 0) {
        await reveal()
        // Ends the run with no file made. The message is about the code, so it stands in the code
        // card and not in the line above it.
        return setOutcome({ tone: 'danger', text: t('backup.pass.writeFirst'), about: 'code' })
      }
      const { bytes, name } = await untilLock(createBackupBytes(db, (done) => setRows(roundedProgress(done))))
      // A false answer from shareBackup is an outcome and not an error, so it gets its own text
      // here, while a rejection is left to useAction and the failure text.
      setOutcome(
        (await shareBackup(db, bytes, name, t('backup.title')))
          ? { tone: 'success', text: t('backup.ready', { name }), about: 'saved file' }
          : { tone: 'danger', text: t('backup.shareUnavailable') },
      )
    },
    { failureText: 'backup.failed' },
  )
  const show = useAction(reveal)

  // Failures are held by the two actions and everything else by outcome, and the message line
  // prefers a failure. An old one must therefore be cleared, or it would hide the new message.
  function tell(next: Outcome | null) {
    backUp.clearError()
    show.clearError()
    setOutcome(next)
  }

  // The purpose read here is the one of this render, so closing the prompt first does not disturb
  // the tests below. A change runs no action: it just opens the form in the code card.
  function goOn() {
    setPurpose(null)
    tell(null)
    if (purpose === 'change') setChanging(true)
    else void (purpose === 'backup' ? backUp : show).run()
  }

  const failure = backUp.error ?? show.error
  // Sends an outcome to one of two places. When true, CodeCard gets the message and the line above
  // it gets false; otherwise it is the other way round.
  const isAboutCode = outcome?.about === 'code'
  return (
    <Screen scroll edges={['bottom']}>
      <AppText tone="secondary">{t('backup.explain')}</AppText>
      <BackupStatus />
      <Button
        label={t('backup.now')}
        icon="cloud-upload-outline"
        loading={backUp.busy}
        onPress={() => setPurpose('backup')}
      />
      {backUp.busy && <ProgressText rows={rows} />}
      {outcome?.about === 'saved file' && (
        <Box style={CENTERED}>
          <Illustration art="backupDone" tone="green" size={128} label={outcome.text} />
        </Box>
      )}
      <MessageLine message={failure ? { tone: 'danger', text: failure } : !isAboutCode && outcome} />
      {outcome?.about === 'saved file' && <Notice text={t('backup.stillHere')} />}
      <CodeCard
        codes={codes}
        message={isAboutCode && outcome}
        isChanging={isChanging}
        onShow={() => setPurpose('reveal')}
        onHide={() => setCodes(null)}
        onCopied={() => tell({ tone: 'success', text: t('backup.pass.copied'), about: 'code' })}
        onChange={() => setPurpose('change')}
        onChanged={async (changed) => {
          // The new code is in state before the form closes. If showCode rejects, the lines after
          // it are skipped and the form stays open.
          await showCode(changed)
          setChanging(false)
          tell({ tone: 'success', text: t('backup.pass.changed'), about: 'code' })
        }}
      />
      <Card title={t('restore.title')}>
        <Button
          label={t('backup.restore')}
          variant="secondary"
          icon="cloud-download-outline"
          disabled={backUp.busy}
          onPress={() => navigate.push('restore')}
        />
      </Card>
      <AutoBackups />
      <PinConfirm
        visible={purpose !== null}
        title={t(purpose === 'backup' ? 'backup.confirmTitle' : 'backup.pass.title')}
        message={t('backup.confirmBody')}
        onConfirmed={goOn}
        onCancel={() => setPurpose(null)}
      />
    </Screen>
  )
}

function BackupStatus() {
  const t = useT()
  const dates = useDates()
  const lastBackupAt = useAppStore(({ settings }) => settings.lastBackupAt)
  // The loaded answer wins, even when it is false, because ?? passes over just null and undefined.
  // Until it arrives, the remembered one stands in. The warning below needs an exact false, so an
  // answer that is not known yet warns of nothing.
  const isLasting = useFocusLoad(keepStorage).data ?? wasStorageKept()
  return (
    <>
      {lastBackupAt > 0 ? (
        <Notice
          tone="success"
          icon="cloud-done-outline"
          text={t('backup.lastShared', { date: dates.longDate(lastBackupAt) })}
        />
      ) : (
        <Notice tone="warning" icon="cloud-offline-outline" text={t('backup.never')} />
      )}
      {isLasting === false && <Notice tone="warning" text={t('backup.notLasting')} />}
    </>
  )
}

const CENTERED: Style = { alignItems: 'center', flexShrink: 0 }
