/*
 * Draws both headers to static markup and reads titles, subtitles and button labels out of it.
 * Such a render runs no effects, so what a header shows must come from the two contexts or from
 * the state its stores began with. Each test therefore prepares that state before it draws.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { useAppStore } from '../../core/shop/app-store'
import { loadTexts } from '../../i18n/translate'
import { NavigationContext, type Page, PageContext } from '../../platform/navigation/page'
import { PageHeader, TabHeader } from './headers'
import { usePageHeaderStore } from './page-header-store'

beforeAll(() => loadTexts('id'))
// The initial state is shared by the tests, so a subtitle set in one would otherwise show in the
// next.
beforeEach(() => startWith(usePageHeaderStore, { subtitles: {} }))

test('the subtitle comes from the page, else from its address, else from the texts', () => {
  const byText = draw({ name: 'payment' })
  expect(byText).toHaveLength(2)
  const params = { headerSubtitle: 'Meja 4' }
  expect(draw({ name: 'payment', params })).toEqual(['Judul', 'Meja 4'])
  // `page` is the key that `render` gives its page, so this entry belongs to the header being
  // drawn.
  startWith(usePageHeaderStore, { subtitles: { page: 'Meja baru' } })
  expect(draw({ name: 'payment', params })).toEqual(['Judul', 'Meja baru'])
})

test('a page without a subtitle shows its title alone, never a key', () => {
  expect(draw({ name: 'no-such-page' })).toEqual(['Judul'])
})

test('Back is offered only where it leads somewhere', () => {
  const markup = (hasPageBelow: boolean) => render({ hasPageBelow }, <PageHeader title="Judul" />)
  expect(markup(true)).toContain('aria-label="Kembali"')
  expect(markup(false)).not.toContain('aria-label="Kembali"')
})

test('only who may manage the settings sees their button', () => {
  const header = <TabHeader title="Produk" />
  const signIn = (role: 'OWNER' | 'CASHIER') =>
    startWith(useAppStore, { currentUser: { id: 'user', name: 'Sri', role } })
  signIn('OWNER')
  expect(render({}, header)).toContain('aria-label="Pengaturan"')
  signIn('CASHIER')
  expect(render({}, header)).not.toContain('aria-label="Pengaturan"')
})

/** Markup is drawn from the state that a store begins with. */
function startWith<State extends object>(store: { getInitialState(): State }, state: Partial<State>) {
  // Zustand's hooks read the initial state in a server render, so `setState` would go unseen here.
  // The merge is shallow: `subtitles` is replaced as a whole.
  Object.assign(store.getInitialState(), state)
}

/**
 * Splitting at the tags drops attributes too, so labels don't count: a title and a subtitle give
 * two entries.
 */
const draw = (page: Partial<Page>) =>
  render(page, <PageHeader title="Judul" />)
    .split(/<[^>]*>/)
    .filter(Boolean)

function render(page: Partial<Page>, header: React.ReactNode): string {
  const here = {
    key: 'page',
    name: 'payment',
    path: '/',
    params: {},
    hasPageBelow: false,
    settled: true,
    ...page,
  }
  const nowhere = {
    push: () => {},
    replace: () => {},
    back: () => {},
    leave: () => {},
    closeCovered: () => {},
    dismissAll: () => {},
  }
  return renderToStaticMarkup(
    <NavigationContext value={nowhere}>
      <PageContext value={here}>{header}</PageContext>
    </NavigationContext>,
  )
}
