import type { Routes } from '../frame/route'

export const routes: Routes = {
  'kos/bill/[id]': {
    title: 'kos.bill.title',
    area: 'rental',
    icon: 'receipt-outline',
  },
  'kos/bills': {
    title: 'kos.bills.title',
    area: 'rental',
    icon: 'receipt-outline',
  },
  'kos/check-in': {
    title: 'kos.checkIn',
    area: 'rental',
    icon: 'key-outline',
  },
  'kos/checkout/[id]': {
    title: 'kos.checkout.title',
    area: 'rental',
    icon: 'log-out-outline',
  },
  'kos/contract/[id]': {
    title: 'kos.contract.title',
    area: 'rental',
    icon: 'person-outline',
  },
  'kos/index': {
    title: 'kos.board.title',
    area: 'rental',
    icon: 'home-outline',
  },
  'kos/room/[id]': {
    title: 'kos.room.title',
    area: 'rental',
    icon: 'home-outline',
  },
}
