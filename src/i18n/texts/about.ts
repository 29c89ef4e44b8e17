/**
 * Holds the wording of the about page and its help, as pairs with Indonesian first and English
 * second. It is split by when the texts are needed: partOf counts this first dictionary among the
 * first texts, but not aboutPage. So "about.point.sell.title" arrives before the first page, while
 * "about.point.sell.body" comes with the rest and "help.about.tips" with the help. Moving a key
 * between the two changes that, and a key may stand in only one of them. The satisfies clause
 * checks that each value is a pair yet keeps the exact keys, from which TextKey is made.
 */
export const about = {
  'about.title': ['Tentang Tokova Pocko', 'About Tokova Pocko'],
  'about.menuSub': ['Apa itu Tokova Pocko, versi dan privasi', 'What Tokova Pocko is, version and privacy'],
  'about.tagline': ['Kasir sederhana untuk toko kecil', 'A simple cashier for small shops'],
  'about.version': ['Versi', 'Version'],
  'about.what.title': ['Apa itu Tokova Pocko?', 'What is Tokova Pocko?'],
  'about.points.title': ['Yang bisa Anda lakukan', 'What you can do'],
  'about.point.sell.title': ['Jual dengan cepat', 'Sell fast'],
  'about.point.stock.title': ['Kelola barang', 'Manage items'],
  'about.point.people.title': ['Kenal pelanggan', 'Know your customers'],
  'about.point.report.title': ['Pantau usaha', 'Watch the business'],
  'about.privacy.title': ['Data Anda tetap di ponsel', 'Your data stays on your phone'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>

/** The longer texts of the about page, which the start does without. */
export const aboutPage = {
  'about.what.body': ['Tokova Pocko adalah aplikasi kasir untuk usaha kecil: mencatat penjualan, mengelola stok, menyimpan data pelanggan dan menampilkan laporan harian, semua dari satu HP. Tiap edisi dibuat untuk satu jenis usaha, jadi hanya fitur yang perlu yang tampil.', 'Tokova Pocko is a cashier app for small businesses: it records sales, manages stock, keeps customer records and shows daily reports, all from one phone. Each edition fits one kind of business, so only the features that business needs show.'],
  'about.point.sell.body': ['Kasir, keranjang, diskon, beberapa cara bayar, struk dicetak atau dibagikan.', 'Cashier, cart, discounts, several payment methods, receipts printed or shared.'],
  'about.point.stock.body': ['Produk, kategori, stok, harga modal dan impor CSV.', 'Products, categories, stock, cost prices and CSV import.'],
  'about.point.people.body': ['Data pelanggan, kasbon, member dan kupon.', 'Customer records, kasbon (store credit), members and coupons.'],
  'about.point.report.body': ['Laporan penjualan, laba dan pengeluaran, serta tutup kasir.', 'Sales, profit and expense reports, and closing the cash shift.'],
  'about.privacy.body': ['Aplikasi ini jalan tanpa internet. Data toko ada di HP ini, bukan di server, dan ikut hilang kalau data browser dihapus. Cadangkan rutin dari menu cadangan dan simpan kode cadangannya.', "The app works offline. Your data lives on this phone, not on a server, and clearing the browser's data deletes it. Back up regularly from the backup menu and keep the backup code safe."],
  'about.footer': ['Dibuat dengan ❤ oleh tim Tokova Pocko', 'Made with ❤ by the Tokova Pocko team'],
  'help.about.title': ['Tentang Tokova Pocko', 'About Tokova Pocko'],
  'help.about.body': ['Penjelasan singkat tentang aplikasi ini, versi dan edisi yang terpasang, dan di mana data toko disimpan.', "A short description of the app, the version and edition you have, and where your shop's data lives."],
  'help.about.tips': [
    'Data toko hanya ada di perangkat ini, jadi cadangkan secara rutin.\nSebutkan versi dan edisi di halaman ini saat meminta bantuan.',
    "Your shop's data is only on this device, so back up regularly.\nMention the version and edition on this page when you contact support.",
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
