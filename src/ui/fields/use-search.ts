import { useEffect, useState } from 'react'

export interface Search {
  /** What stands in the field. */
  text: string
  setText: (text: string) => void
  /** What to look for: the text without its outer blanks, once the typing has paused. */
  query: string
}

/** The state of a search box. An emptied box counts at once. */
export function useSearch(pause = 150): Search {
  const [text, setText] = useState('')
  const [query, setQuery] = useState('')
  const wanted = text.trim()
  if (!wanted && query) setQuery('')
  useEffect(() => {
    const timer = setTimeout(() => setQuery(wanted), pause)
    return () => clearTimeout(timer)
  }, [wanted, pause])
  return { text, setText, query }
}
