/*
 * Lists the routes for coupons, customers, memberships and reminders. Lists are marked `isWide`
 * and their forms are not, and each screen is imported when its loader runs. The area is `people`
 * except for reminders.
 */
import type { Routes } from '../../frame/route'

export const routes = {
  'coupon/[id]': {
    title: 'coupon.editTitle',
    area: 'people',
    icon: 'ticket-outline',
    load: async () => (await import('../../coupon/[id]')).CouponFormScreen,
  },
  coupons: {
    title: 'coupon.title',
    area: 'people',
    icon: 'ticket-outline',
    isWide: true,
    load: async () => (await import('../../coupons')).CouponsScreen,
  },
  'customer/[id]': {
    title: 'customer.editTitle',
    area: 'people',
    icon: 'person-outline',
    load: async () => (await import('../../customer/[id]')).CustomerScreen,
  },
  customers: {
    title: 'customers.title',
    area: 'people',
    icon: 'people-outline',
    isWide: true,
    // The list uses the plural key `customers` and the single record `customer/[id]`, so the two
    // paths share no prefix that code could match on.
    load: async () => (await import('../../customers')).CustomersScreen,
  },
  'membership-types': {
    title: 'mt.title',
    area: 'people',
    icon: 'ribbon-outline',
    isWide: true,
    load: async () => (await import('../../membership-types')).MembershipTypesScreen,
  },
  reminders: {
    title: 'remind.title',
    area: 'booking',
    icon: 'notifications-outline',
    isWide: true,
    // Reminders are kept in this table but carry the area `booking`, so grouping by area puts them
    // apart from their neighbours.
    load: async () => (await import('../../reminders')).RemindersScreen,
  },
  'settings/membership': {
    title: 'membership.title',
    area: 'people',
    icon: 'ribbon-outline',
    load: async () => (await import('../../settings/membership')).MembershipSettingsScreen,
  },
} satisfies Routes
