/*
 * Wraps the whole app and picks what to draw from the state of the start-up: nothing yet, an
 * error, a hint about another window, or the pages with their database. It also ends the splash
 * when there is something to see, and reports touches and typing to the idle lock.
 */
import { useCallback, useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { noteTouch } from '../core/access/idle-lock'
import { DatabaseContext } from '../core/database/database-context'
import { type ShopState, shopState } from '../core/shop/start-up'
import { useT } from '../i18n/use-t'
import { watchTyping } from '../platform/hand-scanner/watch-typing'
import { AppNavigator } from './frame/app-navigator'
import { ErrorBoundary } from './frame/error-boundary'
import { OtherWindow } from './frame/other-window'
import { captionSplash, endSplash } from './frame/splash'
import { StartupError } from './frame/startup-error'

/** What stays around every page for the whole run. */
export function RootLayout() {
  const shop = useStore(shopState)
  const [isSettled, setSettled] = useState(false)
  const settle = useCallback(() => setSettled(true), [])
  // Failed and elsewhere count as ready by themselves: neither mounts the navigator, so
  // `onSettled` would never come and the splash would stay.
  const isReady = isSettled || shop.kind === 'failed' || shop.kind === 'elsewhere'
  useEffect(() => {
    if (isReady) endSplash()
  }, [isReady])
  useEffect(() => watchTyping(() => noteTouch()), [])

  // Listens in the capture phase, so a touch is noted even if a control inside stops the event.
  return (
    <div className="app" onPointerDownCapture={() => noteTouch()}>
      <ErrorBoundary>
        <Shop shop={shop} onSettled={settle} />
      </ErrorBoundary>
      <SplashCaption />
    </div>
  )
}

/** A component of its own: texts arrive twice, and the pages need not be drawn again for this one. */
function SplashCaption() {
  const t = useT()
  // Runs again when `t` changes, so the caption follows the texts that arrive later.
  useEffect(() => captionSplash(t('about.tagline')), [t])
  return null
}

function Shop({ shop, onSettled }: { shop: ShopState; onSettled(): void }) {
  switch (shop.kind) {
    // Nothing is drawn, as the splash has not been ended yet.
    case 'opening':
      return null
    case 'failed':
      return <StartupError error={shop.error} />
    case 'elsewhere':
      return <OtherWindow />
    // The database is provided in this branch alone, so the pages are not mounted before it is
    // open.
    case 'open':
      return (
        <DatabaseContext value={shop.db}>
          <AppNavigator onSettled={onSettled} />
        </DatabaseContext>
      )
  }
}
