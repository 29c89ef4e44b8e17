import { isSameValue } from '../../core/database/same-value'

export interface FormState<Draft> {
  draft: Draft
  /** The record as it was read last. */
  start: Draft
  /** Drafts that hold what is stored: to save one of them would change nothing. */
  stored: readonly Draft[]
  /** What each tap on a chip or a switch has changed. */
  taps: readonly Change<Draft>[]
}

export type Change<Draft> = Partial<Draft> | ((draft: Draft) => Partial<Draft>)

/** How a draft follows its record: `before` and `now` are what was read of it. */
export type Refresh<Draft> = (draft: Draft, before: Draft, now: Draft) => Draft

export function isChanged<Draft>({ draft, stored }: FormState<Draft>): boolean {
  return !stored.some((one) => isSameValue(one, draft))
}

/** Whether one tap would make the same of what is stored. */
export function isOneTap<Draft>({ draft, stored, taps }: FormState<Draft>): boolean {
  return stored.some((one) => taps.some((tap) => isSameValue(changed(one, tap), draft)))
}

export function changed<Draft>(draft: Draft, change: Change<Draft>): Draft {
  return { ...draft, ...(typeof change === 'function' ? change(draft) : change) }
}

/** From here on the record as it was read counts no more: typed again, it would be a change. */
export function afterSave<Draft>(state: FormState<Draft>, saved: Draft): FormState<Draft> {
  return { ...state, stored: [saved], taps: [] }
}

export function afterRead<Draft>(
  state: FormState<Draft>,
  start: Draft,
  refresh: Refresh<Draft>,
): FormState<Draft> {
  const draft = refresh(state.draft, state.start, start)
  // The same record again, made anew by a draw, tells nothing: it may be older than the last save.
  if (isSameValue(state.start, start)) return { ...state, draft, start }
  // A form that was as stored still is: saving may have tidied the texts that it shows.
  return { ...state, draft, start, stored: isChanged(state) ? [start] : [start, draft] }
}
