import { Activity, memo, type ReactNode, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { coverTappedSpot, watchTaps } from '../double-tap'
import { watchKeyPresses } from '../key-presses'
import { useReduceMotion } from '../reduced-motion'
import { watchBothThumbs } from '../two-thumbs'
import type { Navigator } from './navigator'
import { NavigationContext, type Page, PageContext } from './page'
import { type Entry, isTabs, type Place } from './stack'

/** How a page comes and goes. */
export type Transition = 'slide' | 'fade' | 'rise'

interface NavigatorViewProps {
  navigator: Navigator
  /** Draws the inside of a page; the same function for the whole run. */
  renderPage(entry: Entry): ReactNode
  /** Draws the frame around the tabs. */
  renderTabs(tabs: ReactNode, current: Entry): ReactNode
  transitionOf(name: string): Transition
}

/** How long a page takes to come or go, in milliseconds; the style sheet has the same number. */
const DURATION = 220

/**
 * Draws the stack. Every open page stays mounted: a covered one is hidden, keeps what was typed and
 * how far it was scrolled, and has its effects switched off until it is on top again.
 */
export function NavigatorView({ navigator, renderPage, renderTabs, transitionOf }: NavigatorViewProps) {
  const place = useStore(navigator.place)
  const { movement, leaving } = useMovement(place)
  useEffect(watchTaps, [])
  useEffect(watchBothThumbs, [])
  useEffect(watchKeyPresses, [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the place is another page
  useLayoutEffect(coverTappedSpot, [place])
  const layers = leaving ? [...place.pages, leaving] : place.pages
  const moving = movement === 'enter' || movement === 'replace' ? place.pages.at(-1) : leaving
  // While a page moves, the one below it can be seen. Not so where it takes the place of another: what that
  // one covered would be laid out anew only to flash up, such as the whole cart after a sale.
  const lowestVisible = layers.length - (moving && movement !== 'replace' ? 2 : 1)
  // A hidden page that is shown again would play its animation again: only what moves has one.
  const rootClass = `nav-layer ${movement === 'switch' ? 'nav-fade' : ''}`

  return (
    <NavigationContext value={navigator.navigation}>
      <Activity key={isTabs(place) ? 'tabs' : place.root.key} mode={lowestVisible < 0 ? 'visible' : 'hidden'}>
        <div className={rootClass}>
          {isTabs(place)
            ? renderTabs(<Tabs place={place} renderPage={renderPage} />, place.root)
            : renderRoot(place.root, renderPage)}
        </div>
      </Activity>
      {layers.map((entry, index) => (
        <Activity key={entry.key} mode={index >= lowestVisible ? 'visible' : 'hidden'}>
          <div
            className={`nav-layer ${entry === moving ? `nav-${transitionOf(entry.name)}` : ''} ${entry === leaving ? 'nav-leaving' : ''}`}
          >
            <PageFrame entry={entry} hasPageBelow settled={entry !== moving} renderPage={renderPage} />
          </div>
        </Activity>
      ))}
      {moving && <div className="nav-shield" />}
    </NavigationContext>
  )
}

function Tabs({ place, renderPage }: { place: Place; renderPage: NavigatorViewProps['renderPage'] }) {
  return place.tabs.map((tab) => (
    <Activity key={tab.key} mode={tab === place.root ? 'visible' : 'hidden'}>
      <div className="nav-layer nav-tab">
        <PageFrame entry={tab} hasPageBelow={false} settled renderPage={renderPage} />
      </div>
    </Activity>
  ))
}

const renderRoot = (entry: Entry, renderPage: NavigatorViewProps['renderPage']) => (
  <PageFrame key={entry.key} entry={entry} hasPageBelow={false} settled renderPage={renderPage} />
)

interface PageFrameProps extends Pick<Page, 'hasPageBelow' | 'settled'> {
  entry: Entry
  renderPage: NavigatorViewProps['renderPage']
}

const PageFrame = memo(function PageFrame({ entry, hasPageBelow, settled, renderPage }: PageFrameProps) {
  const page = useMemo(() => ({ ...entry, hasPageBelow, settled }), [entry, hasPageBelow, settled])
  const frame = useRef<HTMLDivElement>(null)
  const lastFocus = useRef<Element | null>(null)

  // Whoever works with the keyboard or a screen reader goes on where this page was left.
  useEffect(() => {
    const element = frame.current
    if (!element) return undefined
    if (!element.contains(document.activeElement)) {
      const last = lastFocus.current
      const target = last instanceof HTMLElement && last.isConnected && !opensKeyboard(last) ? last : element
      target.focus({ preventScroll: true })
    }
    // The page catches up with what happened meanwhile, and that control may go: "Pay" does after a sale.
    const recheck = requestAnimationFrame(() => {
      if (document.activeElement === document.body) element.focus({ preventScroll: true })
    })
    const remember = () => {
      lastFocus.current = document.activeElement
    }
    element.addEventListener('focusin', remember)
    return () => {
      cancelAnimationFrame(recheck)
      element.removeEventListener('focusin', remember)
    }
  }, [])

  return (
    <PageContext value={page}>
      <div ref={frame} tabIndex={-1} className="nav-page">
        {renderPage(entry)}
      </div>
    </PageContext>
  )
})

const opensKeyboard = (element: Element) => element.matches('input, textarea, [contenteditable]')

type Movement = 'enter' | 'replace' | 'leave' | 'switch' | null

/** Tells what still moves: the topmost page on its way in, the one that Back has just closed, or the root. */
function useMovement(place: Place): { movement: Movement; leaving: Entry | undefined } {
  const duration = useReduceMotion() ? 0 : DURATION
  const [seen, setSeen] = useState(place)
  const [moving, setMoving] = useState<{ movement: Movement; leaving?: Entry | undefined }>({
    movement: null,
  })

  if (seen !== place) {
    setSeen(place)
    setMoving(duration > 0 ? movementBetween(seen, place) : { movement: null })
  }

  useEffect(() => {
    if (!moving.movement) return undefined
    const timer = setTimeout(() => setMoving({ movement: null }), duration)
    return () => clearTimeout(timer)
  }, [moving, duration])

  return { movement: moving.movement, leaving: moving.leaving }
}

function movementBetween(before: Place, after: Place): { movement: Movement; leaving?: Entry | undefined } {
  const closed = before.pages.at(-1)
  const top = after.pages.at(-1)
  if (before.root !== after.root) return { movement: 'switch' }
  if (top && !before.pages.includes(top)) {
    return { movement: closed && !after.pages.includes(closed) ? 'replace' : 'enter' }
  }
  // What a guard has closed is gone at once; only Back lets a page slide away.
  return closed && before.pages.at(-2) === top ? { movement: 'leave', leaving: closed } : { movement: null }
}
