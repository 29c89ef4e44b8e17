/*
 * Starts the navigation once the first texts are there, then draws the pages together with the
 * dialogs and notices that lie over them. AppNavigator shows nothing while it loads, an error page
 * if loading fails, and Pages once there is a navigator. The navigator lives in a module variable
 * and is refreshed on changes of the app store, so its check of what is reachable follows the
 * present state. Pages reads the current path from the navigator's own store.
 */
import { type ReactNode, Suspense, useEffect, useLayoutEffect, useState } from 'react'
import { useStore } from 'zustand'
import { useAutoLock } from '../../core/access/auto-lock'
import { useIdleLock } from '../../core/access/idle-lock'
import { useDatabase } from '../../core/database/database-context'
import { GATE_NAMES, isReachable, TAB_NAMES, type TabName } from '../../core/routes/route-guards'
import { ROUTE_RULES, type RouteName } from '../../core/routes/route-table'
import { useAppStore } from '../../core/shop/app-store'
import { noteScreen } from '../../core/support/last-error'
import { localeOf } from '../../i18n/locale'
import { arrivalOf, loadFirstTexts } from '../../i18n/translate'
import { createNavigator, type Navigator } from '../../platform/navigation/navigator'
import { NavigatorView } from '../../platform/navigation/navigator-view'
import { type Entry, topOf } from '../../platform/navigation/stack'
import { toError } from '../../platform/to-error'
import { runBackgroundChecks } from '../../settings/background-checks'
import { Sections } from '../../ui/layout/sections'
import { LeaveQuestion } from '../../ui/overlays/leave-question'
import { useFieldInSight } from '../../ui/page/use-field-in-sight'
import { usePageTheme } from '../../ui/page/use-page-theme'
import { useScrollKeys } from '../../ui/page/use-scroll-keys'
import { TabsLayout } from '../(tabs)/_layout'
import { ErrorBoundary } from './error-boundary'
import { FailedPrintsNotice } from './failed-prints-notice'
import { HandScanner } from './hand-scanner'
import { routeOf } from './route'
import { RoutePage } from './route-page'
import { SecondTapDialog } from './second-tap-dialog'
import { forgetFailedSlots, useSlots } from './slots'
import { StartupError } from './startup-error'
import { UnsavedFileNotice } from './unsaved-file-notice'

/** Shows the page that the state of the shop allows. */
export function AppNavigator({ onSettled }: { onSettled(): void }) {
  const db = useDatabase()
  const [navigator, setNavigator] = useState<Navigator | null>(null)
  const [failure, setFailure] = useState<Error | null>(null)
  // These hooks stand before the early returns, so they run in the same order on each drawing,
  // also while loading or after a failure.
  useAutoLock()
  useIdleLock()
  usePageTheme()
  useScrollKeys()
  useFieldInSight()

  // Before anything is painted: where the texts are there, as they mostly are, no empty page comes first.
  useLayoutEffect(() => {
    // An effect may return only a cleanup, not a promise, hence the inner function.
    async function load() {
      const locale = localeOf(useAppStore.getState().settings.locale)
      // Waits only if no texts have arrived. Without the await, the code down to setNavigator runs
      // inside the layout effect, and React draws the pages before the browser paints.
      if (arrivalOf(locale) === 'nothing') await loadFirstTexts(locale)
      // No await lies between the test and the assignment, so two runs of this effect cannot both
      // create a navigator.
      appNavigator ??= createAppNavigator()
      setNavigator(appNavigator)
      // Not awaited: onSettled does not wait for these checks.
      void runBackgroundChecks(db)
    }
    // onSettled follows success and failure alike, so the caller also hears of a start that ended
    // in an error.
    load()
      .catch((error: unknown) => setFailure(toError(error)))
      .finally(onSettled)
  }, [db, onSettled])

  if (failure) return <StartupError error={failure} />
  return navigator && <Pages navigator={navigator} />
}

function Pages({ navigator }: { navigator: Navigator }) {
  const path = useStore(navigator.place, (place) => topOf(place).path)
  useEffect(() => noteScreen(path), [path])
  // The value is not used. Reading it subscribes this component, so a change of bookingMode draws
  // it again.
  useAppStore(({ settings }) => settings.bookingMode)
  const isLocked = useAppStore(({ locked }) => locked)

  // The edition's dialogs have a boundary of their own, so their failure leaves the pages
  // standing. While locked they are unmounted, not hidden, and lose whatever state they hold
  // themselves.
  return (
    <>
      <NavigatorView
        navigator={navigator}
        renderPage={renderPage}
        renderTabs={renderTabs}
        transitionOf={(name) => routeOf(name as RouteName).transition ?? 'slide'}
      />
      <ErrorBoundary onRetry={forgetFailedSlots}>
        <Suspense>{!isLocked && <EditionDialogs />}</Suspense>
      </ErrorBoundary>
      <FailedPrintsNotice />
      <UnsavedFileNotice />
      <HandScanner />
      <SecondTapDialog />
      <LeaveQuestion />
    </>
  )
}

/**
 * A component of its own, so that anything useSlots throws is caught by the boundary around it.
 * Called in Pages itself, the hook would be outside.
 */
function EditionDialogs() {
  return <Sections of={useSlots('app').dialogs} props={{}} />
}

// The navigator only ever opens pages of the route table.
const renderPage = (entry: Entry) => <RoutePage name={entry.name as RouteName} />
const renderTabs = (tabs: ReactNode, current: Entry) => (
  <TabsLayout current={current.name as TabName}>{tabs}</TabsLayout>
)

// One for the whole run, also when the shop is opened here again: two would fight over the browser's history.
export let appNavigator: Navigator | undefined

function createAppNavigator(): Navigator {
  const navigator = createNavigator({
    routeNames: Object.keys(ROUTE_RULES),
    tabNames: TAB_NAMES,
    gateNames: GATE_NAMES,
    // Reads the store at each call; a state captured at creation would soon be stale.
    isReachable: (name, params) => isReachable(name as RouteName, useAppStore.getState(), params),
  })
  // Before anything is drawn again: no frame may show what the new state forbids.
  useAppStore.subscribe(navigator.refresh)
  // Started after subscribing, so a change of state during the start still reaches the navigator.
  void navigator.start()
  return navigator
}
