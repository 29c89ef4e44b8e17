import { useEffect, useEffectEvent, useState } from 'react'

/**
 * Gives the caller the system's Back, and Escape, as long as it is shown: for a step inside the
 * lowest page, where Back would otherwise close the app.
 */
export function useSystemBack(onBack: () => void) {
  const [uses, setUses] = useState(0)
  const goBack = useEffectEvent(onBack)
  // A watcher serves once.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each use asks for the next watcher
  useEffect(() => {
    if (typeof CloseWatcher === 'undefined') return undefined
    const watcher = new CloseWatcher()
    watcher.onclose = () => {
      // The browser may let one press end the watcher along with a dialog, and it was meant for that.
      if (!document.querySelector('dialog:modal')) goBack()
      setUses((count) => count + 1)
    }
    return () => watcher.destroy()
  }, [uses])
}
