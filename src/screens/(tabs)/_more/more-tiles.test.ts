import { afterEach, expect, test, vi } from 'vitest'
import type { Role } from '../../../core/access/permissions'
import type { BookingMode } from '../../../core/edition/booking-mode'

afterEach(() => void vi.unstubAllEnvs())

/** The routes of each section, as a user of that role finds them in that edition. */
async function menuOf(edition: string, role: Role, bookingMode: BookingMode = 'WALK_IN') {
  // The edition is read once, as the program loads.
  vi.resetModules()
  vi.stubEnv('VITE_EDITION', edition)
  const { useAppStore, holdSettings } = await import('../../../core/shop/app-store')
  const { tileSections } = await import('./more-tiles')
  const user = { id: 'u', name: 'Rina', role }
  holdSettings({ setupCompletedAt: 1, bookingMode })
  useAppStore.setState({ owner: user, currentUser: user, locked: false })
  const sections = tileSections(useAppStore.getState())
  return Object.fromEntries(
    sections.map(({ title, tiles }) => [title.replace('more.group.', ''), tiles.map(({ route }) => route)]),
  )
}

test('an owner of a plain shop finds everything but a section for services', async () => {
  const menu = await menuOf('retail', 'OWNER')
  expect(Object.keys(menu)).toEqual(['daily', 'setup', 'shop'])
  expect(menu.daily).toContain('report/index')
  expect(menu.shop).not.toContain('settings/booking')
})

test('a cashier finds the daily work, and no way to buy, to set up or to look at reports', async () => {
  expect(await menuOf('devuveruv', 'CASHIER')).toEqual({ daily: ['customers', 'expenses', 'shift', 'held'] })
  expect((await menuOf('fnb', 'CASHIER')).work).toEqual(['antrean', 'tables/index'])
})

test('the booking mode decides about the work of a service shop', async () => {
  expect((await menuOf('booking', 'OWNER', 'WALK_IN')).work).toEqual(['queue/index'])
  expect((await menuOf('booking', 'OWNER', 'SESSION')).work).toEqual(['sessions', 'reminders'])
})
