/**
 * Wording for the list of orders that wait to be made and picked up, Indonesian first in each
 * pair. The names in braces are filled in on use and must be the same in both languages: with 2, 1
 * and 4 the summary reads "2 being made · 1 ready · 4 picked up". The endings of the status keys
 * are in capitals, and keys are matched exactly.
 */
export const pickup = {
  'pickup.title': ['Antrean', 'Queue'],
  'pickup.summary': ['{waiting} dibuat · {ready} siap · {done} sudah diambil', '{waiting} being made · {ready} ready · {done} picked up'],
  'pickup.number': ['Antrean {no}', 'Queue {no}'],
  'pickup.status.WAITING': ['Sedang dibuat', 'Being made'],
  'pickup.status.READY': ['Siap diambil', 'Ready for pickup'],
  'pickup.status.DONE': ['Sudah diambil', 'Picked up'],
  'pickup.markReady': ['Siap', 'Ready'],
  'pickup.markDone': ['Sudah diambil', 'Picked up'],
  'pickup.emptyTitle': ['Belum ada antrean', 'No queue yet'],
  'pickup.emptyBody': ['Penjualan bungkus, antar, atau tanpa meja yang mendapat nomor antrean muncul di sini sampai pelanggan mengambilnya.', 'Takeaway, delivery and tableless sales that take a queue number show here until the customer picks them up.'],
  'pickup.changed': ['Antrean ini sudah berubah di perangkat lain. Daftar dimuat ulang.', 'This order changed on another device. The list is reloaded.'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
