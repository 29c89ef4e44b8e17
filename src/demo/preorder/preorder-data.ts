import { demoService, type ServiceDemoSet } from '../services/service-demo'

/** A bakery that also caters. */
export const PREORDER_DEMO: ServiceDemoSet = {
  categories: [
    { key: 'kue', name: 'Kue' },
    { key: 'nasi', name: 'Nasi Box' },
    { key: 'snack', name: 'Snack Box' },
  ],
  services: [
    demoService('ultah', 'kue', 'Kue Ulang Tahun', 150_000, {
      costPrice: 90_000,
      variants: [
        { key: 'd16', name: '16 cm', price: 150_000, costPrice: 90_000 },
        { key: 'd20', name: '20 cm', price: 220_000, costPrice: 130_000 },
        { key: 'd24', name: '24 cm', price: 300_000, costPrice: 175_000 },
      ],
    }),
    demoService('brownies', 'kue', 'Brownies Panggang', 65_000, {
      costPrice: 35_000,
      variants: [
        { key: 'ori', name: 'Original', price: 65_000, costPrice: 35_000 },
        { key: 'keju', name: 'Keju', price: 75_000, costPrice: 42_000 },
      ],
    }),
    demoService('rotisobek', 'kue', 'Roti Sobek', 25_000, { costPrice: 12_000, stock: 12 }),
    demoService('nasibox', 'nasi', 'Nasi Box', 28_000, {
      unit: 'box',
      costPrice: 18_000,
      variants: [
        { key: 'goreng', name: 'Ayam Goreng', price: 28_000, costPrice: 18_000 },
        { key: 'bakar', name: 'Ayam Bakar', price: 30_000, costPrice: 19_000 },
        { key: 'rendang', name: 'Rendang', price: 35_000, costPrice: 24_000 },
      ],
    }),
    demoService('snackbox', 'snack', 'Snack Box', 12_000, {
      unit: 'box',
      costPrice: 7000,
      variants: [
        { key: 'isi3', name: 'Isi 3', price: 12_000, costPrice: 7000 },
        { key: 'isi5', name: 'Isi 5', price: 18_000, costPrice: 10_500 },
      ],
    }),
  ],
  customers: [
    { key: 'fitri', name: 'Bu Fitri', phone: '081200003401' },
    { key: 'kantor', name: 'Pak Arif (kantor)', phone: '081200003402' },
  ],
  staff: [],
  capacity: 1,
  workOrders: [
    {
      customerKey: 'fitri',
      lines: [{ serviceKey: 'ultah', variantKey: 'd20', qty: 1, note: 'Tulisan: Selamat Ulang Tahun Nadia' }],
      status: 'RECEIVED',
      promisedDays: 2,
      promisedHour: 10,
      deposit: 100_000,
      note: 'Diambil sendiri',
    },
    {
      customerKey: 'kantor',
      lines: [
        { serviceKey: 'nasibox', variantKey: 'bakar', qty: 50 },
        { serviceKey: 'snackbox', variantKey: 'isi5', qty: 50 },
      ],
      status: 'RECEIVED',
      promisedDays: 3,
      promisedHour: 11,
      note: 'Antar ke Jl. Kenanga No. 12, sampai sebelum jam 11.30',
    },
  ],
}
