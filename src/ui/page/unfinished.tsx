import { createContext, useCallback, useContext, useEffect, useId, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../controls/use-tap-guard'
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
  useEffect(() => {
    if (!text) return
    tell(id, text)
    return () => tell(id, null)
  }, [tell, id, text])
}

/** What is unfinished on a page with a form, whose fields stand inside the context. */
export function useUnfinishedBeside() {
  const t = useT()
  const [texts, setTexts] = useState<Readonly<Record<string, string>>>({})
  const [told, setTold] = useState({ text: '', at: 0 })
  const tell = useCallback<Tell>((id, text) => {
    setTexts(({ [id]: _last, ...others }) => (text === null ? others : { ...others, [id]: text }))
  }, [])

  const text = Object.values(texts).join(' ')
  const isTold = told.text === text
  return {
    tell,
    isAny: text !== '',
    notice: text !== '' && isTold && <ErrorText text={`${text} ${t('common.saveWithout')}`} />,
    /** Asked before saving. Once the user has been told, the next press saves without it. */
    mayLeave(): boolean {
      if (text === '' || (isTold && performance.now() - told.at > DOUBLE_TAP_MS)) return true
      if (!isTold) setTold({ text, at: performance.now() })
      return false
    },
  }
}
