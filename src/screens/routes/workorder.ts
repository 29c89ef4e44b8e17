/*
 * Lists the routes for vehicles and work orders, with screens imported on demand. Vehicles belong
 * to the area `people` and work orders to `booking`. The loader stands first in each entry, which
 * makes no difference, since the properties are read by name.
 */
import type { Routes } from '../frame/route'

export const routes = {
  'vehicle/[id]': {
    load: async () => (await import('../vehicle/[id]')).VehicleScreen,
    title: 'veh.detailTitle',
    area: 'people',
    icon: 'car-sport-outline',
  },
  vehicles: {
    load: async () => (await import('../vehicles')).VehiclesScreen,
    title: 'veh.title',
    area: 'people',
    icon: 'car-sport-outline',
  },
  'work-order/[id]': {
    load: async () => (await import('../work-order/[id]')).WorkOrderScreen,
    title: 'wo.detailTitle',
    area: 'booking',
    icon: 'document-text-outline',
  },
  'work-order/new': {
    load: async () => (await import('../work-order/new')).NewWorkOrderScreen,
    title: 'wo.newTitle',
    area: 'booking',
    icon: 'document-text-outline',
  },
  'work-orders': {
    load: async () => (await import('../work-orders')).WorkOrdersScreen,
    title: 'wo.title',
    area: 'booking',
    icon: 'document-text-outline',
    isWide: true,
  },
} satisfies Routes
