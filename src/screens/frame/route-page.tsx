import { type ComponentType, Suspense, use, useLayoutEffect, useReducer } from 'react'
import { GATE_NAMES } from '../../core/routes/route-guards'
import type { RouteName } from '../../core/routes/route-table'
import { useAppStore } from '../../core/shop/app-store'
import { localeOf } from '../../i18n/locale'
import { loadTexts } from '../../i18n/translate'
import { useTermT } from '../../i18n/use-t'
import { PageHeader } from '../../ui/page/headers'
import { PageLookContext } from '../../ui/page/page-areas'
import { ErrorBoundary } from './error-boundary'
import { onArrival, readableAtOnce } from './readable-at-once'
import { routeOf } from './route'
import { forgetFailedSlots } from './slots'

/** A page as the navigator shows it: its header, and its screen once that has arrived. */
export function RoutePage({ name }: { name: RouteName }) {
  const t = useTermT()
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const { title, fixedTitle } = routeOf(name)
  const key = typeof title === 'function' ? title() : title
  const text = fixedTitle ?? (key && t(key))
  return (
    <PageLookContext value={routeOf(name)}>
      {text && <PageHeader title={text} />}
      <ErrorBoundary onRetry={() => forgetFailure(name)}>
        <Suspense fallback={<Placeholder redrawPage={redraw} />}>
          <LoadedScreen name={name} />
        </Suspense>
      </ErrorBoundary>
    </PageLookContext>
  )
}

/** Fetches a screen before it is opened. After a failure the page asks for itself. */
export function preloadScreen(name: RouteName): void {
  screenOf(name).catch(() => forgetFailure(name))
}

/** Left to itself, React shows a placeholder for 300 ms, however soon the screen is there; a redraw ends it. */
function Placeholder({ redrawPage }: { redrawPage(): void }) {
  useLayoutEffect(() => onArrival(redrawPage), [redrawPage])
  return <div aria-busy="true" />
}

function LoadedScreen({ name }: { name: RouteName }) {
  const Screen = use(screenOf(name))
  return <Screen />
}

const screens = new Map<RouteName, Promise<ComponentType>>()
const failures = new Set<RouteName>()

/** Fetches a screen's program when it is first needed, and keeps it. */
function screenOf(name: RouteName): Promise<ComponentType> {
  let screen = screens.get(name)
  if (!screen) {
    screen = readableAtOnce(loadScreen(name))
    screens.set(name, screen)
    screen.catch(() => failures.add(name))
  }
  return screen
}

async function loadScreen(name: RouteName): Promise<ComponentType> {
  const { load } = routeOf(name)
  const locale = localeOf(useAppStore.getState().settings.locale)
  const isGate = GATE_NAMES.some((gate) => gate === name)
  const [screen] = await Promise.all([load(), isGate || loadTexts(locale)])
  return screen
}

/** A program that did not arrive is asked for again. */
function forgetFailure(name: RouteName) {
  if (failures.delete(name)) screens.delete(name)
  forgetFailedSlots()
}
