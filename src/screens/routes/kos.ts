/*
 * Lists the kos routes for the room board, check-in, contracts, bills and checkout, all in the
 * rental area. Screens are imported when their loaders run. Pages about one record end in `[id]`,
 * and the record's kind comes before it in the path.
 */
import type { Routes } from '../frame/route'

export const routes = {
  'kos/bill/[id]': {
    title: 'kos.bill.title',
    area: 'rental',
    icon: 'receipt-outline',
    load: async () => (await import('../kos/bill/[id]')).KosBillScreen,
  },
  'kos/bills': {
    title: 'kos.bills.title',
    area: 'rental',
    icon: 'receipt-outline',
    load: async () => (await import('../kos/bills')).KosBillsScreen,
  },
  'kos/check-in': {
    title: 'kos.checkIn',
    area: 'rental',
    icon: 'key-outline',
    load: async () => (await import('../kos/check-in')).KosCheckInScreen,
  },
  'kos/checkout/[id]': {
    title: 'kos.checkout.title',
    area: 'rental',
    icon: 'log-out-outline',
    // The checkout takes an id in its path while check-in takes none, so whoever opens this page
    // must already have the id to pass.
    load: async () => (await import('../kos/checkout/[id]')).KosCheckOutScreen,
  },
  'kos/contract/[id]': {
    title: 'kos.contract.title',
    area: 'rental',
    icon: 'person-outline',
    load: async () => (await import('../kos/contract/[id]')).KosContractScreen,
  },
  'kos/index': {
    title: 'kos.board.title',
    area: 'rental',
    icon: 'home-outline',
    load: async () => (await import('../kos/index')).KosBoardScreen,
  },
  'kos/room/[id]': {
    title: 'kos.room.title',
    area: 'rental',
    icon: 'home-outline',
    load: async () => (await import('../kos/room/[id]')).KosRoomScreen,
  },
} satisfies Routes
