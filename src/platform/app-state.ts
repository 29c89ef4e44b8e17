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
