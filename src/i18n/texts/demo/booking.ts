/**
 * Wording for adding sample data to a booking shop: what is asked beforehand and what is reported
 * afterwards. Both counts are filled in by name, so 5 services and 12 records read "Done: 5
 * services and 12 sample records."
 */
export const bookingDemo = {
  'booking.demoConfirmBody': ['Menambahkan layanan contoh, petugas, pelanggan dan data sesuai cara kerja toko: antrean (barbershop), janji hari ini (salon), atau titipan (laundry). Tidak bisa dibatalkan selain dengan memulihkan cadangan.', "Adds sample services, staff, customers and records for how the shop works: a queue (barbershop), today's appointments (salon), or work orders (laundry). It can only be undone by restoring a backup."],
  'booking.demoDone': ['Selesai: {services} layanan dan {records} data contoh.', 'Done: {services} services and {records} sample records.'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
