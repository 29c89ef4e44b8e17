import type { Routes } from '../frame/route'

export const routes: Routes = {
  'appointment/[id]': {
    title: 'appt.detailTitle',
    area: 'booking',
    icon: 'calendar-outline',
  },
  appointments: {
    title: 'appt.title',
    area: 'booking',
    icon: 'calendar-outline',
    isWide: true,
  },
  'queue/index': {
    title: 'queue.title',
    area: 'booking',
    icon: 'list-outline',
    isWide: true,
  },
  'queue/new': {
    title: 'queue.newTitle',
    area: 'booking',
    icon: 'add-circle-outline',
  },
  'session/[id]': {
    title: 'sess.detailTitle',
    area: 'booking',
    icon: 'timer-outline',
  },
  sessions: {
    title: 'sess.title',
    area: 'booking',
    icon: 'timer-outline',
    isWide: true,
  },
}
