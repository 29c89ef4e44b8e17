import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useNavigate, useRecordId } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import { Button } from '../controls/button'
import { type Form, type FormRules, useForm } from '../fields/use-form'
import { OutlastsPage } from '../fields/use-unsaved'
import { DeleteButton, type Deletion } from '../overlays/delete-button'
import { handSaved, type SavedRecord } from './saved-record'
import { Screen } from './screen'
import { UnfinishedContext, UnsavedContext, useUnfinishedBeside } from './unfinished'

interface FormPageProps<Draft> extends Omit<FormRules<Draft>, 'onSave' | 'isNew'> {
  /**
   * As of every form. Where the list below may hide the record, such as one of another day, it calls `tell` with the
   * record's id and its day or number and its name: the list says so while the record is out of sight.
   */
  onSave: (
    ...args: [...Parameters<FormRules<Draft>['onSave']>, tell: (id: string, what: string) => void]
  ) => unknown
  /** The fields. Where they need hooks, make them a component that takes the form. */
  children: (form: Form<Draft>) => ReactNode
  /** "Save" unless given. */
  saveLabel?: string | ((draft: Draft) => string)
  /** Stays after saving and says "Saved" until the next change: for settings. */
  staysOpen?: boolean
  /** The button below the fields, for a record that exists: `id !== null && { … }`. */
  deletion?: Deletion | ((draft: Draft) => Deletion) | false
  /** Above the save button, always in sight: a total, or a second button. */
  footer?: (form: Form<Draft>) => ReactNode
  defer?: boolean
}

/**
 * A page that is one form. Saving or deleting closes it, unless `onSave` has already put another
 * page in its place. A form that starts from a record stands inside a `LoadedPage`.
 */
export function FormPage<Draft extends object>({
  children,
  saveLabel,
  staysOpen = false,
  deletion,
  footer,
  defer = false,
  onSave,
  ...rest
}: FormPageProps<Draft>) {
  const t = useT()
  const { back } = useNavigate()
  const [isDone, setDone] = useState(false)
  const saved = useRef<SavedRecord | null>(null)
  const isRecord = useRecordId() !== null || staysOpen
  const rules: FormRules<Draft> = {
    ...rest,
    isNew: !isRecord,
    onSave: (draft, refuse) =>
      onSave(draft, refuse, (id, what) => {
        saved.current = { id, what }
      }),
  }
  const unfinished = useUnfinishedBeside()
  const { form, save, isSaved, isChanged } = useForm(rules, () => setDone(!staysOpen), unfinished.mayLeave)
  // As an effect it waits for a page that was covered meanwhile, which must not be saved a second time.
  useEffect(() => {
    if (!isDone) return
    handSaved(saved.current)
    back()
  }, [isDone, back])

  const button =
    staysOpen && isSaved && !unfinished.isAny
      ? { label: t('common.saved'), icon: 'checkmark' as const }
      : { label: (typeof saveLabel === 'function' ? saveLabel(form.draft) : saveLabel) ?? t('common.save') }
  return (
    <Screen
      scroll
      edges={['bottom']}
      defer={defer}
      footer={
        <>
          {footer?.(form)}
          {unfinished.notice(isChanged)}
          {/* It steps back while there is nothing to save: what else the page is for comes first. */}
          <Button
            {...button}
            variant={isRecord && !isChanged ? 'secondary' : 'primary'}
            action={save}
            loading={isDone}
          />
        </>
      }
    >
      <UnfinishedContext value={unfinished.tell}>
        <UnsavedContext value={() => unfinished.mayLeaveUnsaved(isChanged)}>
          <OutlastsPage value={rest.outlastsPage ?? false}>{children(form)}</OutlastsPage>
        </UnsavedContext>
      </UnfinishedContext>
      {deletion && (
        <DeleteButton
          refusals={rules.refusals}
          {...(typeof deletion === 'function' ? deletion(form.draft) : deletion)}
          disabled={save.busy}
          onDeleted={() => setDone(true)}
        />
      )}
    </Screen>
  )
}
