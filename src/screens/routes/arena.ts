import type { Routes } from '../frame/route'

export const routes: Routes = {
  'arena/[id]': {
    title: 'arena.sessionTitle',
    area: 'booking',
    icon: 'timer-outline',
  },
  'arena/index': {
    title: 'arena.title',
    area: 'booking',
    icon: 'game-controller-outline',
  },
  'arena/package/[id]': {
    title: 'arena.packageTitle',
    area: 'catalog',
    icon: 'timer-outline',
  },
  'arena/reserve': {
    title: 'arena.reserveTitle',
    area: 'booking',
    icon: 'calendar-outline',
  },
  'arena/start': {
    title: 'arena.startTitle',
    area: 'booking',
    icon: 'play-outline',
  },
  'arena/station/[id]': {
    title: 'arena.stationTitle',
    area: 'catalog',
    icon: 'game-controller-outline',
  },
  'arena/stations': {
    title: 'arena.stationsPageTitle',
    area: 'catalog',
    icon: 'game-controller-outline',
  },
}
