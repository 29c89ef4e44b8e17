import { useEffect, useEffectEvent, useState } from 'react'
import { useStore } from 'zustand'
import { leaveQuestion } from './navigation/unsaved'

/**
 * Gives the caller the system's Back, and Escape, as long as it is shown: for a step inside the
 * lowest page, where Back would otherwise close the app.
 */
export function useSystemBack(onBack: () => void) {
  const [uses, setUses] = useState(0)
  const goBack = useEffectEvent(onBack)
  // The browser may let one press close the question and the step below it.
  const isAsked = useStore(leaveQuestion, ({ open }) => open !== null)
  // A watcher serves once.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each use asks for the next watcher
  useEffect(() => {
    if (isAsked || typeof CloseWatcher === 'undefined') return undefined
    const watcher = new CloseWatcher()
    watcher.onclose = () => {
      goBack()
      setUses((count) => count + 1)
    }
    return () => watcher.destroy()
  }, [uses, isAsked])
}
