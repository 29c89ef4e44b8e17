/*
 * Checks the menu that tileSections yields for chosen editions, roles and booking modes. Each case
 * goes through sectionsOf, which sets the edition, the settings and the signed-in user before it
 * reads the store; menuOf reduces the result to route names by section. The last test holds the
 * help texts against the titles of the tiles, so that an answer can't send an owner to a title the
 * menu doesn't have.
 */
import { expect, test } from 'vitest'
import type { Role } from '../../../core/access/permissions'
import type { BookingMode } from '../../../core/edition/booking-mode'
import type { EditionId } from '../../../core/edition/editions'
import { holdSettings, useAppStore } from '../../../core/shop/app-store'
import { runAs } from '../../../core/testing/test-edition'
import { FAQ_ALL } from '../../../help/faq-all'
import { visibleFaq } from '../../../help/faq-search'
import { EVERY_SHOP } from '../../../help/testing/every-shop'
import { mergeTexts } from '../../../i18n/dictionaries'
import { LOCALES } from '../../../i18n/locale'
import { tileSections } from './more-tiles'

/** The menu as a user of that role finds it in that edition. */
function sectionsOf(edition: EditionId, role: Role, bookingMode: BookingMode = 'WALK_IN') {
  // The store alone isn't enough: hasFeature takes no state, so edition and mode are set here
  // before the tiles are worked out.
  runAs(edition, bookingMode)
  const user = { id: 'u', name: 'Rina', role }
  holdSettings({ setupCompletedAt: 1, bookingMode })
  useAppStore.setState({ owner: user, currentUser: user, locked: false })
  return tileSections(useAppStore.getState())
}

/** The routes of each section. */
function menuOf(...shop: Parameters<typeof sectionsOf>) {
  // The prefix is cut off, so 'more.group.daily' becomes the key 'daily'. A section without tiles
  // is missing here, not empty.
  return Object.fromEntries(
    sectionsOf(...shop).map(({ title, tiles }) => [
      title.replace('more.group.', ''),
      tiles.map(({ route }) => route),
    ]),
  )
}

test('an owner of a plain shop finds everything but a section for services', () => {
  const menu = menuOf('retail', 'OWNER')
  expect(Object.keys(menu)).toEqual(['daily', 'setup', 'shop'])
  expect(menu.daily).toContain('report/index')
  expect(menu.shop).not.toContain('settings/booking')
})

// The first check compares the whole menu, so one more section or tile would fail it.
test('a cashier finds the daily work, and no way to buy, to set up or to look at reports', () => {
  expect(menuOf('devuveruv', 'CASHIER')).toEqual({ daily: ['customers', 'expenses', 'shift', 'held'] })
  expect(menuOf('fnb', 'CASHIER').work).toEqual(['antrean', 'tables/index'])
})

test('the booking mode decides about the work of a service shop', () => {
  expect(menuOf('booking', 'OWNER', 'WALK_IN').work).toEqual(['queue/index'])
  expect(menuOf('booking', 'OWNER', 'SESSION').work).toEqual(['sessions', 'reminders'])
})

test.each(LOCALES)('an answer that leads to the menu names what the owner finds there, in %s', (locale) => {
  const texts = mergeTexts(locale)
  const astray = EVERY_SHOP.flatMap(({ edition, bookingMode, has }) => {
    // The edition's own wording wins: for 'more.tax' in 'fnb', the key 'more.tax.fnb' is tried
    // before 'more.tax'.
    const textOf = (key: string) => texts[`${key}.${edition}`] ?? texts[key] ?? key
    const tiles = sectionsOf(edition, 'OWNER', bookingMode).flatMap((section) => section.tiles)
    // The last two are no tiles, but an answer may name them as well.
    const titles = [...tiles.map(({ title }) => title), 'more.editShop', 'more.lockNow'].map(textOf)
    return visibleFaq(FAQ_ALL, has).flatMap(({ slug, steps, note }) =>
      [...steps[locale], note?.[locale] ?? '']
        // One step may name the wordings of several trades, and one may be for a single trade.
        .filter((step) => INTO_MENU.test(step) && !/^(Toko obat|A pharmacy):/.test(step))
        .filter((step) => !titles.some((title) => step.includes(`"${title}"`)))
        .map((step) => `${slug} in ${edition}: ${step}`),
    )
  })
  expect(astray).toEqual([])
})

/**
 * Finds a step that goes on from the menu to a quoted title, such as 'Menu > "' or 'Menu, then tap
 * "'. A step that mentions the menu without such a quote isn't checked.
 */
const INTO_MENU = /\bMenu\b( \([^)]*\))?(,| >|:)( lalu| then)?( ketuk| tap)? "/
