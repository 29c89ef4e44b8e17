/*
 * Lists the rental routes, from a new rental to its return, all in the rental area. Each loader
 * imports its screen on demand, and only the list, under the plural key `rentals`, is marked
 * `isWide`.
 */
import type { Routes } from '../frame/route'

export const routes = {
  'rental/[id]': {
    title: 'rental.detailTitle',
    area: 'rental',
    icon: 'key-outline',
    load: async () => (await import('../rental/[id]')).RentalDetailScreen,
  },
  'rental/new': {
    title: 'rental.newTitle',
    area: 'rental',
    icon: 'key-outline',
    load: async () => (await import('../rental/new')).NewRentalScreen,
  },
  'rental/return/[id]': {
    title: 'rental.returnTitle',
    area: 'rental',
    icon: 'arrow-back',
    load: async () => (await import('../rental/return/[id]')).RentalReturnScreen,
  },
  rentals: {
    title: 'rental.title',
    area: 'rental',
    icon: 'key-outline',
    isWide: true,
    load: async () => (await import('../rentals')).RentalsScreen,
  },
} satisfies Routes
