/*
 * Lists the arena routes by path, each with a text key for its title, an area, an icon and a
 * loader. A loader imports its screen module only when it is called and then picks one named
 * export from it, so reading this table does not load the screens themselves. The keys match the
 * imported module paths, with `[id]` as the route parameter.
 */
import type { Routes } from '../frame/route'

/**
 * `satisfies` checks the entries against `Routes` but keeps the exact keys in the type.
 */
export const routes = {
  'arena/[id]': {
    title: 'arena.sessionTitle',
    area: 'booking',
    icon: 'timer-outline',
    load: async () => (await import('../arena/[id]')).SessionScreen,
  },
  'arena/index': {
    title: 'arena.title',
    area: 'booking',
    icon: 'game-controller-outline',
    isWide: true,
    load: async () => (await import('../arena/index')).ArenaBoardScreen,
  },
  'arena/package/[id]': {
    title: 'arena.packageTitle',
    area: 'catalog',
    icon: 'timer-outline',
    load: async () => (await import('../arena/package/[id]')).PackageFormScreen,
  },
  'arena/reserve': {
    title: 'arena.reserveTitle',
    area: 'booking',
    icon: 'calendar-outline',
    load: async () => (await import('../arena/reserve')).ReserveScreen,
  },
  'arena/start': {
    title: 'arena.startTitle',
    area: 'booking',
    icon: 'play-outline',
    load: async () => (await import('../arena/start')).StartScreen,
  },
  'arena/station/[id]': {
    title: 'arena.stationTitle',
    area: 'catalog',
    icon: 'game-controller-outline',
    load: async () => (await import('../arena/station/[id]')).StationFormScreen,
  },
  'arena/stations': {
    title: 'arena.stationsPageTitle',
    area: 'catalog',
    icon: 'game-controller-outline',
    load: async () => (await import('../arena/stations')).StationsScreen,
  },
} satisfies Routes
