import { findCode, isEnd, PAUSE, type TypedKey } from './typing-pace'

/**
 * Catches the codes that a hand scanner types wherever the focus is, until the returned function is called. In a
 * field for a number a code would become a quantity or an amount, and its Enter would press a button or save a
 * form: the field gets back what it held, and the code is told. So does a text that has begun. An empty field for
 * words keeps the code, without the Enter. Where a code is what is looked for, it takes the place of the last one,
 * and its Enter goes on. Some scanners end a code with a second Enter, with a tab or with nothing: a search still
 * gets one. At a till every code is told first, with what gives it to its field after all.
 */
export function watchCodes(
  onCode: (code: string, keep?: () => boolean) => void,
  isTill: () => boolean,
): () => void {
  let typed: Stroke[] = []
  let timer = 0
  /** When the last code did, as long as nothing has been typed since: a second end is still its own. */
  let endedAt = Number.NEGATIVE_INFINITY
  let ownEnter: Event | null = null

  function end(event?: KeyboardEvent) {
    if (!typed.length) return
    const run = event ? [...typed, { key: event.key, at: event.timeStamp }] : typed
    const isText = typed.some(({ isWord }) => isWord)
    const start = findCode(run, isText)
    const isCode = start >= 0
    // Not yet: on a busy device the rest of a code may come late, with the times at which it was sent.
    if (!event && !isCode) return
    const keys = typed.slice(Math.max(0, start))
    typed = []
    clearTimeout(timer)

    const code = keys.map(({ key }) => key).join('')
    // A sheet may open or close in the middle of a code.
    const hasStrayed = keys.some(({ isWord }) => !isWord)
    const before = new Map<Field, FieldState>()
    for (const { into } of keys) if (into && !before.has(into.field)) before.set(into.field, into.state)
    const [field, state] = [...before].at(-1) ?? []
    const isAwaited = field && looksForCodes(field)
    const isKept = !hasStrayed && field && !field.matches(PASSING) && (isAwaited || !state?.rest)
    if (isCode && (!isKept || (isTill() && !field.matches(SELLING)))) {
      for (const [one, state] of before) putBack(one, state)
      withhold(event)
      const isEntered = isAwaited && (event?.key === 'Enter' || field.matches(SEARCH))
      const left = field?.value
      const keep = (kept: Field) => {
        // Somebody has gone on typing, or the next code is on its way.
        if (!kept.isConnected || kept.value !== left) return false
        putBack(kept, { text: code, start: code.length, end: code.length })
        // Once it is drawn: a form reads what it holds.
        if (isEntered) queueMicrotask(() => pressEnter(kept))
        return true
      }
      onCode(code, isKept ? () => keep(field) : undefined)
    } else if (isCode && isAwaited) {
      if (field.value !== code) putBack(field, { text: code, start: code.length, end: code.length })
      if (event?.key !== 'Enter' && field.matches(SEARCH)) {
        withhold(event)
        pressEnter(field)
      }
    } else if (event?.key === 'Enter' && isCode) {
      withhold(event)
    } else if (event?.key === 'Enter' && !isText && !before.size && keys.length > 2) {
      // Nobody types on a button either, however slowly; but on a pad.
      event.preventDefault()
    }
    if (isCode || (isAwaited && /^\d{8,}$/.test(code))) endedAt = run.at(-1)?.at ?? 0
  }

  function pressEnter(field: Field) {
    ownEnter = new KeyboardEvent('keydown', ENTER)
    field.dispatchEvent(ownEnter)
  }

  function onKeyDown(event: KeyboardEvent) {
    // What fills in a form by itself sends events of this name that tell of no key.
    if (!(event instanceof KeyboardEvent) || event.isComposing || event === ownEnter) return
    const { key, timeStamp: at, target } = event
    const last = typed.at(-1)
    if (last && at - last.at > PAUSE) {
      // A busy device hears the next code before the timer.
      end()
      typed = []
    }
    if (isEnd(key)) return at - endedAt <= PAUSE ? withhold(event) : end(event)
    if (key.length !== 1 || event.repeat || event.ctrlKey || event.metaKey || event.altKey) return

    // A blank presses a button, but for one inside a code.
    if (key === ' ' && !isField(target)) {
      if (!typed.length) return
      event.preventDefault()
    }
    typed.push({ key, at, isWord: takesWords(target) })
    endedAt = Number.NEGATIVE_INFINITY
    clearTimeout(timer)
    timer = window.setTimeout(end, PAUSE)
  }

  function onBeforeInput({ target }: InputEvent) {
    const last = typed.at(-1)
    if (last && isField(target)) last.into ??= { field: target, state: stateOf(target) }
  }

  document.addEventListener('keydown', onKeyDown, true)
  document.addEventListener('beforeinput', onBeforeInput, true)
  return () => {
    clearTimeout(timer)
    document.removeEventListener('keydown', onKeyDown, true)
    document.removeEventListener('beforeinput', onBeforeInput, true)
  }
}

export const isNumberField = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && target.matches('[inputmode="numeric"], [inputmode="decimal"]')

interface Stroke extends TypedKey {
  /** Whether a field for words had the focus. */
  isWord: boolean
  /** The field that it changed, as it was. */
  into?: { field: Field; state: FieldState }
}

type Field = HTMLInputElement | HTMLTextAreaElement

interface FieldState {
  text: string
  /** What was not selected, and so stays when something is typed. */
  rest: string
  start: number
  end: number
}

const isField = (target: EventTarget | null): target is Field =>
  target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement

const takesWords = (target: EventTarget | null) => isField(target) && !isNumberField(target)

const SEARCH = '[type="search"]'
/** The till's own search: it sells the codes that it holds. */
const SELLING = '[data-sells]'
/** For a note or a name on a page where one scans on: no code is meant for it. */
const PASSING = '[data-passes-codes]'
const ENTER = { key: 'Enter', code: 'Enter', bubbles: true, cancelable: true }

const looksForCodes = (field: Field) => field.matches(`${SEARCH}, [data-takes-codes]`)

function stateOf(field: Field): FieldState {
  const { value, selectionStart, selectionEnd } = field
  const [start, end] = [selectionStart ?? value.length, selectionEnd ?? value.length]
  const rest = value.slice(0, start) + value.slice(end)
  // What was selected in a search field was left over, and the code has rightly replaced it.
  return looksForCodes(field) ? { text: rest, rest, start, end: start } : { text: value, rest, start, end }
}

function putBack(field: Field, { text, start, end }: Omit<FieldState, 'rest'>) {
  // React takes an assignment to `value` for its own, and would not pass the change on.
  field.setRangeText(text, 0, field.value.length, 'end')
  field.dispatchEvent(new Event('input', { bubbles: true }))
  field.setSelectionRange(start, end)
}

function withhold(event: KeyboardEvent | undefined) {
  event?.preventDefault()
  event?.stopPropagation()
}
