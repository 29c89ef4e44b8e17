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
