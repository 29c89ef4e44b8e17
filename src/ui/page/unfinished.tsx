import { createContext, useCallback, useContext, useEffect, useId, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../../platform/double-tap'
import { useUnsaved } from '../fields/use-unsaved'
import { ErrorText } from '../text/error-text'

type Tell = (id: string, text: string | null) => void

export const UnfinishedContext = createContext<Tell>(() => undefined)

/**
 * For what is typed beside a form and has a button of its own, such as a payment. While `text` says that it is
 * unfinished, saving the form says so first: nobody shall take it for saved along with the rest.
 */
export function useUnfinished(text: string | false | null): void {
  const id = useId()
  const tell = useContext(UnfinishedContext)
  useUnsaved(Boolean(text))
  useEffect(() => {
    if (!text) return
    tell(id, text)
    return () => tell(id, null)
  }, [tell, id, text])
}

export const UnsavedContext = createContext<() => boolean>(() => true)

/**
 * For a button beside a form that goes on with the record as it is stored, such as its payment: whether it may.
 * The first time that the form holds changes it may not, and the page says that they are not saved.
 */
export const useMayLeaveUnsaved = () => useContext(UnsavedContext)

/** What is unfinished on a page with a form, whose fields stand inside the contexts. */
export function useUnfinishedBeside() {
  const t = useT()
  const [texts, setTexts] = useState<Readonly<Record<string, string>>>({})
  const [asked, setAsked] = useState<{ question: 'unfinished' | 'unsaved'; at: number } | null>(null)
  const tell = useCallback<Tell>((id, text) => {
    setTexts(({ [id]: _last, ...others }) => (text === null ? others : { ...others, [id]: text }))
    // It was about what was unfinished then.
    setAsked(null)
  }, [])

  const text = Object.values(texts).join(' ')
  /** Once the user has been asked, the next press goes on. */
  const isAgreed = (question: 'unfinished' | 'unsaved') => {
    if (asked?.question === question) return performance.now() - asked.at > DOUBLE_TAP_MS
    setAsked({ question, at: performance.now() })
    return false
  }
  return {
    tell,
    isAny: text !== '',
    notice(isChanged: boolean) {
      if (text !== '' && asked?.question === 'unfinished')
        return <ErrorText text={`${text} ${t('common.saveWithout')}`} />
      return isChanged && asked?.question === 'unsaved' && <ErrorText text={t('common.notSaved')} />
    },
    /** Asked before saving. */
    mayLeave: () => text === '' || isAgreed('unfinished'),
    /** Asked before the page goes on with what is stored. */
    mayLeaveUnsaved: (isChanged: boolean) => !isChanged || isAgreed('unsaved'),
  }
}
