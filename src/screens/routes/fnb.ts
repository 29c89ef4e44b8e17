import type { Routes } from '../frame/route'

export const routes: Routes = {
  antrean: {
    title: 'pickup.title',
    area: 'sales',
    icon: 'ticket-outline',
    isWide: true,
  },
  'tables/[id]': {
    title: 'tables.editTitle',
    area: 'sales',
    icon: 'grid-outline',
  },
  'tables/index': {
    title: 'tables.title',
    area: 'sales',
    icon: 'grid-outline',
    isWide: true,
  },
  ticket: {
    title: 'ticket.title',
    area: 'sales',
    icon: 'restaurant-outline',
  },
}
