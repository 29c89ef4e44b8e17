export type AppState = 'active' | 'background'

/** Whether the app can be seen now. */
export function appState(): AppState {
  return document.visibilityState === 'visible' ? 'active' : 'background'
}

/** Calls back when the app comes or goes; gives the way to stop that. */
export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const tell = () => listener(appState())
  document.addEventListener('visibilitychange', tell)
  return () => document.removeEventListener('visibilitychange', tell)
}

/**
 * Calls back once, when the user has been in another app or window and is back. Gives the way to call that
 * off, which holds only until they have left: the lock may close the caller's page as they return.
 */
export function onReturn(listener: () => void): () => void {
  const listening = new AbortController()
  const { signal } = listening
  let hasLeft = false
  const follow = (isHere: boolean) => {
    if (!isHere) hasLeft = true
    else if (hasLeft) {
      listening.abort()
      listener()
    }
  }
  document.addEventListener('visibilitychange', () => follow(appState() === 'active'), { signal })
  // A second window on a desktop takes the focus and never hides this one.
  window.addEventListener('blur', () => follow(false), { signal })
  window.addEventListener('focus', () => follow(true), { signal })
  return () => {
    if (!hasLeft) listening.abort()
  }
}
