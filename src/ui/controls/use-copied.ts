import { useEffect, useState } from 'react'
import { copyText } from '../../platform/clipboard'

const MARK_TIME = 1600

/** Copies a text and marks it, by its key, for a moment. A failure rejects and leaves no mark: run it as an action. */
export function useCopied(): [copied: string | null, copy: (key: string, text: string) => Promise<void>] {
  const [mark, setMark] = useState<{ key: string } | null>(null)
  useEffect(() => {
    if (!mark) return undefined
    const timer = setTimeout(() => setMark(null), MARK_TIME)
    return () => clearTimeout(timer)
  }, [mark])

  async function copy(key: string, text: string) {
    await copyText(text)
    setMark({ key })
  }
  return [mark?.key ?? null, copy]
}
