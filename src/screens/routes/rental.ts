import type { Routes } from '../frame/route'

export const routes: Routes = {
  'rental/[id]': {
    title: 'rental.detailTitle',
    area: 'rental',
    icon: 'key-outline',
  },
  'rental/new': {
    title: 'rental.newTitle',
    area: 'rental',
    icon: 'key-outline',
  },
  'rental/return/[id]': {
    title: 'rental.returnTitle',
    area: 'rental',
    icon: 'arrow-back',
  },
  rentals: {
    title: 'rental.title',
    area: 'rental',
    icon: 'key-outline',
    isWide: true,
  },
}
