/*
 * Lists the routes for pickup, tables and the ticket page, all in the sales area, with each screen
 * imported on demand. The pickup and table lists are marked `isWide`; the table form and the
 * ticket are not.
 */
import type { Routes } from '../frame/route'

export const routes = {
  antrean: {
    title: 'pickup.title',
    area: 'sales',
    icon: 'ticket-outline',
    isWide: true,
    load: async () => (await import('../antrean')).PickupScreen,
  },
  'tables/[id]': {
    title: 'tables.editTitle',
    area: 'sales',
    icon: 'grid-outline',
    load: async () => (await import('../tables/[id]')).TableFormScreen,
  },
  'tables/index': {
    title: 'tables.title',
    area: 'sales',
    icon: 'grid-outline',
    isWide: true,
    load: async () => (await import('../tables/index')).TablesScreen,
  },
  ticket: {
    title: 'ticket.title',
    area: 'sales',
    icon: 'restaurant-outline',
    load: async () => (await import('../ticket')).TicketScreen,
  },
} satisfies Routes
