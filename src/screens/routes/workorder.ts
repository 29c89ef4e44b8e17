import type { Routes } from '../frame/route'

export const routes: Routes = {
  'vehicle/[id]': {
    title: 'veh.detailTitle',
    area: 'people',
    icon: 'car-sport-outline',
  },
  vehicles: {
    title: 'veh.title',
    area: 'people',
    icon: 'car-sport-outline',
  },
  'work-order/[id]': {
    title: 'wo.detailTitle',
    area: 'booking',
    icon: 'document-text-outline',
  },
  'work-order/new': {
    title: 'wo.newTitle',
    area: 'booking',
    icon: 'document-text-outline',
  },
  'work-orders': {
    title: 'wo.title',
    area: 'booking',
    icon: 'document-text-outline',
    isWide: true,
  },
}
