import { expect, test } from 'vitest'
import type { Role } from '../../../core/access/permissions'
import type { BookingMode } from '../../../core/edition/booking-mode'
import type { EditionId } from '../../../core/edition/editions'
import { holdSettings, useAppStore } from '../../../core/shop/app-store'
import { runAs } from '../../../core/testing/test-edition'
import { tileSections } from './more-tiles'

/** The routes of each section, as a user of that role finds them in that edition. */
function menuOf(edition: EditionId, role: Role, bookingMode: BookingMode = 'WALK_IN') {
  runAs(edition)
  const user = { id: 'u', name: 'Rina', role }
  holdSettings({ setupCompletedAt: 1, bookingMode })
  useAppStore.setState({ owner: user, currentUser: user, locked: false })
  const sections = tileSections(useAppStore.getState())
  return Object.fromEntries(
    sections.map(({ title, tiles }) => [title.replace('more.group.', ''), tiles.map(({ route }) => route)]),
  )
}

test('an owner of a plain shop finds everything but a section for services', () => {
  const menu = menuOf('retail', 'OWNER')
  expect(Object.keys(menu)).toEqual(['daily', 'setup', 'shop'])
  expect(menu.daily).toContain('report/index')
  expect(menu.shop).not.toContain('settings/booking')
})

test('a cashier finds the daily work, and no way to buy, to set up or to look at reports', () => {
  expect(menuOf('devuveruv', 'CASHIER')).toEqual({ daily: ['customers', 'expenses', 'shift', 'held'] })
  expect(menuOf('fnb', 'CASHIER').work).toEqual(['antrean', 'tables/index'])
})

test('the booking mode decides about the work of a service shop', () => {
  expect(menuOf('booking', 'OWNER', 'WALK_IN').work).toEqual(['queue/index'])
  expect(menuOf('booking', 'OWNER', 'SESSION').work).toEqual(['sessions', 'reminders'])
})
