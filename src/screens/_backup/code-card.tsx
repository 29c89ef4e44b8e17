/*
 * Shows the backup code on request and lets the owner replace it with a generated one or one of
 * their own. The card doesn't keep the codes: the parent passes them in while they may be seen,
 * and is told of showing, hiding, copying and changing. The form stores a new code in the database
 * first and then hands the stored value to the parent. Showing and changing are independent, so
 * the code can be changed while it is hidden.
 */
import { useState } from 'react'
import { CODE_INPUT } from '../../backup/code-input'
import { checkCustomPassphrase, formatPassphrase } from '../../backup/format/passphrase'
import { newBackupPassphrase, setBackupPassphrase } from '../../backup/passphrase-store'
import { useDatabase } from '../../core/database/database-context'
import { useT } from '../../i18n/use-t'
import { copyText } from '../../platform/clipboard'
import { textSize } from '../../theme/fonts'
import { makeStyles } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { useAction } from '../../ui/controls/use-action'
import { type Message, MessageLine } from '../../ui/feedback/notice'
import { TextField } from '../../ui/fields/text-field'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

interface CodeCardProps {
  /** The code in use, and those it has replaced; null while they are hidden. */
  codes: readonly string[] | null
  /** Stands under the code's buttons, which must not move under the finger. */
  message: Message | false
  isChanging: boolean
  onShow(): void
  onHide(): void
  /**
   * Runs after the copy has succeeded, not on the press itself.
   */
  onCopied(): void
  /**
   * Asks the parent to open the form; onChanged reports that a new code has been stored.
   */
  onChange(): void
  /**
   * The form's action waits for this promise, so it is not over before the parent has caught up.
   */
  onChanged(code: string): Promise<void>
}

export function CodeCard({
  codes,
  message,
  isChanging,
  onShow,
  onHide,
  onCopied,
  onChange,
  onChanged,
}: CodeCardProps) {
  const t = useT()
  const styles = useStyles()
  // The order matters: the first entry is the code in use. [a, b, c] gives code a and replaced [b,
  // c]; null gives an undefined code, which brings up the show button.
  const [code, ...replaced] = codes ?? []
  // The code is grouped for reading, but copying takes it as it was passed in.
  return (
    <Card>
      <SectionTitle title={t('backup.pass.title')} body={t('backup.pass.body')} />
      {code === undefined ? (
        <Button label={t('backup.pass.show')} variant="secondary" icon="eye-outline" onPress={onShow} />
      ) : (
        <>
          <AppText variant="title" selectable style={styles.code}>
            {formatPassphrase(code)}
          </AppText>
          {replaced.length > 0 && (
            <AppText variant="caption" tone="secondary" selectable>
              {t('backup.pass.replaced', { codes: replaced.map(formatPassphrase).join(', ') })}
            </AppText>
          )}
          <ButtonRow>
            <Button
              label={t('backup.pass.copy')}
              variant="secondary"
              onPress={() => copyText(code).then(onCopied)}
            />
            <Button label={t('backup.pass.hide')} variant="secondary" onPress={onHide} />
          </ButtonRow>
          <MessageLine message={message} />
        </>
      )}
      {isChanging ? (
        <ChangeForm onChanged={onChanged} />
      ) : (
        <Button label={t('backup.pass.change')} variant="ghost" onPress={onChange} />
      )}
      <AppText variant="caption" tone="muted">
        {t('backup.pinNote')}
      </AppText>
    </Card>
  )
}

/**
 * Text and fault live in the form, so they are gone once the parent closes it.
 */
function ChangeForm({ onChanged }: Pick<CodeCardProps, 'onChanged'>) {
  const t = useT()
  const db = useDatabase()
  const [text, setText] = useState('')
  // The value becomes the end of a translation key, so a further fault needs a text under
  // backup.pass.
  const [fault, setFault] = useState<'short' | 'weak' | null>(null)
  // One action for both buttons: the code that is shown has to be the one that was kept last.
  const keep = useAction(async (code: string) => onChanged(await setBackupPassphrase(db, code)))

  // The check stays in here because submitting from the keyboard bypasses the disabled save
  // button. With a fault nothing is stored. The text is passed on untrimmed.
  function saveOwn() {
    const found = checkCustomPassphrase(text)
    setFault(found)
    if (!found) void keep.run(text)
  }

  // A generated code goes straight to the action, without the check that typed text has to pass.
  return (
    <>
      <Button
        label={t('backup.pass.generate')}
        variant="secondary"
        disabled={keep.busy}
        onPress={() => void keep.run(newBackupPassphrase())}
      />
      <TextField
        {...CODE_INPUT}
        label={t('backup.pass.custom')}
        hint={t('backup.pass.customHint')}
        value={text}
        error={fault && t(`backup.pass.${fault}`)}
        onChangeText={(typed) => {
          setText(typed)
          // The fault belongs to the text that was last checked, so it goes as soon as that text
          // changes.
          setFault(null)
        }}
        onSubmitEditing={saveOwn}
      />
      <Button label={t('backup.pass.save')} disabled={!text.trim()} loading={keep.busy} onPress={saveOwn} />
      <ErrorText text={keep.error} />
    </>
  )
}

/**
 * The font takes the smaller of two sizes: on a screen 360 pixels wide, 5.4vw is about 19.4
 * pixels, which applies if the title size is larger. The border is at least 2 pixels, so a
 * hairline of 1 gives 2 and one of 3 stays 3.
 */
const useStyles = makeStyles(({ c, r, bw, fs }) => ({
  code: {
    // The four groups fit one line of a small phone.
    fontSize: `min(${textSize(fs.title)}, 5.4vw)`,
    letterSpacing: 1,
    textAlign: 'center',
    // The owner's own words count blank by blank.
    whiteSpace: 'pre-wrap',
    overflowWrap: 'anywhere',
    padding: '16px 8px',
    borderRadius: r.md,
    border: `${Math.max(2, bw.hair)}px dashed ${c.accent}`,
    backgroundColor: c.accentSoft,
  },
}))
