import { type RefObject, useEffect, useRef, useState } from 'react'
import { type Action, type ActionOptions, useAction } from '../controls/use-action'
import {
  afterRead,
  afterSave,
  type Change,
  changed,
  type FormState,
  isChanged,
  isOneTap,
  type Refresh,
} from './form-state'
import { useFormCheck } from './use-form-check'
import { useUnsaved } from './use-unsaved'

/** A text under each wrong field; anything else for a field that is right. */
export type FormErrors<Draft> = { readonly [Name in keyof Draft]?: string | false | null | undefined }

/** What a form page and a form sheet both are told. */
export interface FormRules<Draft> extends ActionOptions {
  /** What the fields hold at first. It is read once: nothing overwrites what was typed. */
  start: Draft
  /** For a record that other pages change meanwhile: the draft once `start` has been read again. */
  refresh?: Refresh<Draft>
  /** For a form in a row of a long list, which is drawn anew when it comes near: the draft outlasts it here. */
  kept?: RefObject<NoInfer<Draft> | null>
  /** For a record that is yet to be made: Back asks nothing where only one chip was tapped. `FormPage` knows it. */
  isNew?: boolean
  /** For a draft that is there again when its page is opened anew: Back leaves it without a question. */
  outlastsPage?: boolean
  /** Shown from the first attempt to save on, and then after every key. */
  check?: (draft: Draft) => FormErrors<NoInfer<Draft>>
  /**
   * Runs as an action, with a draft that has passed `check`. What only the database can tell, such as
   * a name that is taken, goes under its field by `return refuse({ name: text })`.
   */
  onSave: (draft: Draft, refuse: (errors: FormErrors<NoInfer<Draft>>) => void) => unknown
}

type TextName<Draft> = { [Name in keyof Draft]: string extends Draft[Name] ? Name : never }[keyof Draft]

export interface Form<Draft> {
  draft: Draft
  set: (change: Change<Draft>) => void
  /** The same for a chip or a switch that `choice` cannot bind. The change holds nothing that was typed. */
  tap: (change: Change<Draft>) => void
  /** Makes it another form, such as that of the next record: one that held nothing typed still does not. */
  begin: (change: Partial<Draft>) => void
  errors: FormErrors<Draft>
  /** Whether saving has been tried: for errors in rows of the form's own. */
  submitted: boolean
  /** Holds them back until the next try: for a choice that makes it another form. */
  hideErrors: () => void
  /** What the save button does, for the return key of the last field. */
  submit: () => void
  /** The properties of a `TextField`, a `DateField` and their kin. */
  text<Name extends TextName<Draft>>(name: Name): Bound<Draft[Name], 'onChangeText'> & Marked
  /** The properties of a `MoneyField`. */
  money<Name extends TextName<Draft>>(name: Name): Bound<Draft[Name], 'onChangeValue'> & Marked
  /**
   * The properties of a `ChipGroup` or a `SwitchRow`. It also takes lists and records, such as a customer; any other
   * value that costs more than a tap, such as a photo, goes through `set`.
   */
  choice<Name extends keyof Draft>(name: Name): Bound<Draft[Name], 'onChange'>
}

type Bound<Value, Handler extends string> = { value: Value } & Record<Handler, (value: Value) => void>
type Marked = { error: string | null }

/** The draft, the errors and the saving behind `FormPage` and `FormSheet`. */
export function useForm<Draft extends object>(
  { start, refresh, kept, isNew, outlastsPage, check, onSave, ...options }: FormRules<Draft>,
  onSaved?: () => void,
  /** Asked before a draft without errors is saved. */
  maySave?: () => boolean,
  /** For a form around its sheet: the key of the sheet, null while that is closed. */
  sheet?: string | null,
): {
  form: Form<Draft>
  save: Action
  isSaved: boolean
  isChanged: boolean
  /** For a draft that another button has stored, such as one that prints it. */
  noteSaved: (draft: Draft) => void
} {
  const [state, setState] = useState<FormState<Draft>>(() => ({
    draft: kept?.current ?? start,
    start,
    stored: [start],
    taps: [],
  }))
  const { draft } = state
  useEffect(() => {
    if (kept) kept.current = draft
  }, [kept, draft])
  if (refresh && state.start !== start) setState(afterRead(state, start, refresh))
  const [refusal, setRefusal] = useState<{ of: Draft; errors: FormErrors<Draft> } | null>(null)
  const [saved, setSaved] = useState<Draft | null>(null)
  // Known before the next draw: a save may be over sooner than the second tap of a double one comes.
  const lastSaved = useRef<Draft | null>(null)
  const found: FormErrors<Draft> = check?.(draft) ?? {}
  const { submitted, check: passes, reset } = useFormCheck<string>(found)

  const noteSaved = (stored: Draft) => {
    lastSaved.current = stored
    setSaved(stored)
    setState((last) => afterSave(last, stored))
  }
  const save = useAction(async () => {
    const isAgain = lastSaved.current === draft
    if (!isAgain) setRefusal(null)
    if (!(isAgain || passes()) || maySave?.() === false || isAgain) return
    let isRefused = false
    await onSave(draft, (errors) => {
      isRefused = true
      setRefusal({ of: draft, errors })
      // Leads to the field.
      passes()
    })
    if (isRefused) return
    noteSaved(draft)
    onSaved?.()
  }, options)
  const isUnsaved = isChanged(state)
  const isWorthAsking = isUnsaved && !(isNew && isOneTap(state))
  // A save goes on without its page.
  useUnsaved(isWorthAsking, { kept, outlastsPage: outlastsPage || save.busy, sheet })

  const errors: FormErrors<Draft> = {
    ...(submitted && found),
    ...(refusal?.of === draft && refusal.errors),
  }
  const edit = (change: (last: Draft) => Draft) => {
    // It was about the draft before.
    if (save.refusal) save.clearError()
    setState((last) => ({ ...last, draft: change(last.draft) }))
  }
  const set: Form<Draft>['set'] = (change) => edit((last) => changed(last, change))
  const tap: Form<Draft>['tap'] = (change) => {
    set(change)
    setState((last) => ({ ...last, taps: [...last.taps, change] }))
  }
  const setter = (name: keyof Draft) => (value: unknown) => edit((last) => ({ ...last, [name]: value }))
  // A customer or a list takes longer than a tap.
  const choose =
    <Name extends keyof Draft>(name: Name) =>
    (value: Draft[Name]) =>
      (typeof value === 'object' ? set : tap)((last) => ({ ...last, [name]: value }))
  const form: Form<Draft> = {
    draft,
    set,
    tap,
    begin: (change) =>
      setState((last) => {
        const next = { ...last, draft: { ...last.draft, ...change }, taps: [...last.taps, change] }
        return isChanged(last) ? next : afterSave(next, next.draft)
      }),
    errors,
    submitted,
    hideErrors: reset,
    submit: () => void save.run(),
    text: (name) => ({ value: draft[name], onChangeText: setter(name), error: errors[name] || null }),
    money: (name) => ({ value: draft[name], onChangeValue: setter(name), error: errors[name] || null }),
    choice: (name) => ({ value: draft[name], onChange: choose(name) }),
  }
  return { form, save, isSaved: saved === draft, isChanged: isUnsaved, noteSaved }
}
