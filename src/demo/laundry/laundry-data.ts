/*
 * Supplies the laundry's services, customers, staff and work orders to the shared service demo.
 * Work orders refer to customers, services and variants by key, so a renamed key must change in
 * both places.
 */
import { demoService, type ServiceDemoSet } from '../services/service-demo'

/**
 * The first work order is 3.5 kg at 7000, or 24,500, of which the deposit of 10,000 covers a part.
 * The second picks the larger bed cover variant at 35,000 and has no deposit.
 */
export const LAUNDRY_DEMO: ServiceDemoSet = {
  categories: [
    { key: 'kiloan', name: 'Kiloan' },
    { key: 'satuan', name: 'Satuan' },
  ],
  services: [
    demoService('cks', 'kiloan', 'Cuci Kering Setrika', 7000, { unit: 'kg' }),
    demoService('ck', 'kiloan', 'Cuci Kering', 5000, { unit: 'kg' }),
    demoService('setrika', 'kiloan', 'Setrika Saja', 4000, { unit: 'kg' }),
    demoService('bedcover', 'satuan', 'Bed Cover', 25_000, {
      variants: [
        { key: 'kecil', name: 'Kecil', price: 25_000 },
        { key: 'besar', name: 'Besar', price: 35_000 },
      ],
    }),
    demoService('express', 'satuan', 'Express 1 Hari', 10_000),
  ],
  customers: [
    { key: 'ratna', name: 'Bu Ratna', phone: '081200003101' },
    { key: 'hendra', name: 'Pak Hendra', phone: '081200003102' },
  ],
  staff: ['Yuni', 'Tono'],
  capacity: 1,
  workOrders: [
    {
      customerKey: 'ratna',
      lines: [{ serviceKey: 'cks', qty: 3.5 }],
      status: 'IN_PROGRESS',
      promisedDays: 1,
      promisedHour: 17,
      deposit: 10_000,
      note: 'Jangan pakai pewangi',
    },
    {
      customerKey: 'hendra',
      lines: [{ serviceKey: 'bedcover', variantKey: 'besar', qty: 1 }],
      status: 'READY',
      promisedDays: 0,
      promisedHour: 17,
    },
  ],
}
