import type { Routes } from '../../frame/route'

export const routes: Routes = {
  'coupon/[id]': {
    title: 'coupon.editTitle',
    area: 'people',
    icon: 'ticket-outline',
  },
  coupons: {
    title: 'coupon.title',
    area: 'people',
    icon: 'ticket-outline',
    isWide: true,
  },
  'customer/[id]': {
    title: 'customer.editTitle',
    area: 'people',
    icon: 'person-outline',
  },
  customers: {
    title: 'customers.title',
    area: 'people',
    icon: 'people-outline',
    isWide: true,
  },
  'membership-types': {
    title: 'mt.title',
    area: 'people',
    icon: 'ribbon-outline',
    isWide: true,
  },
  reminders: {
    title: 'remind.title',
    area: 'booking',
    icon: 'notifications-outline',
    isWide: true,
  },
  'settings/membership': {
    title: 'membership.title',
    area: 'people',
    icon: 'ribbon-outline',
    load: async () => (await import('../../settings/membership')).MembershipSettingsScreen,
  },
}
