/*
 * Lists the routes for appointments, the queue and sessions, all in the booking area. The three
 * list pages are marked `isWide`, while the detail and entry pages are not. Each screen module is
 * imported when its loader runs.
 */
import type { Routes } from '../frame/route'

export const routes = {
  'appointment/[id]': {
    title: 'appt.detailTitle',
    area: 'booking',
    icon: 'calendar-outline',
    load: async () => (await import('../appointment/[id]')).AppointmentScreen,
  },
  appointments: {
    title: 'appt.title',
    area: 'booking',
    icon: 'calendar-outline',
    isWide: true,
    load: async () => (await import('../appointments')).AppointmentsScreen,
  },
  'queue/index': {
    title: 'queue.title',
    area: 'booking',
    icon: 'list-outline',
    isWide: true,
    load: async () => (await import('../queue/index')).QueueScreen,
  },
  'queue/new': {
    title: 'queue.newTitle',
    area: 'booking',
    icon: 'add-circle-outline',
    load: async () => (await import('../queue/new')).NewTicketScreen,
  },
  'session/[id]': {
    title: 'sess.detailTitle',
    area: 'booking',
    icon: 'timer-outline',
    // The route `arena/[id]` also loads an export called `SessionScreen`, but from another module,
    // so the import path decides which one opens.
    load: async () => (await import('../session/[id]')).SessionScreen,
  },
  sessions: {
    title: 'sess.title',
    area: 'booking',
    icon: 'timer-outline',
    isWide: true,
    load: async () => (await import('../sessions')).SessionsScreen,
  },
} satisfies Routes
