import { findCode, isEnd, PAUSE, type TypedKey } from './typing-pace'

/**
 * Tells when a hand has typed into a field, until the returned function is called. Not so for a search: a slow scanner
 * looks like a hand there, too.
 */
export function watchTyping(onTyped: () => void): () => void {
  let run: TypedKey[] = []
  let timer = 0

  function end() {
    clearTimeout(timer)
    if (run.length > 0 && findCode(run, true) < 0) onTyped()
    run = []
  }
  function onKeyDown({ key, timeStamp: at, target }: KeyboardEvent) {
    if (!(target instanceof Element) || !target.matches(FIELDS)) return
    const last = run.at(-1)
    if (last && at - last.at > PAUSE) end()
    // A scanner may send its Enter twice.
    if (isEnd(key) && run.length === 0) return
    run.push({ key, at })
    clearTimeout(timer)
    if (isEnd(key)) end()
    else timer = window.setTimeout(end, PAUSE)
  }

  window.addEventListener('keydown', onKeyDown, true)
  return () => {
    clearTimeout(timer)
    window.removeEventListener('keydown', onKeyDown, true)
  }
}

const FIELDS = 'input:not([type="search"]), textarea'
