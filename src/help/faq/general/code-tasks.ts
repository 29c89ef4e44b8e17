/*
 * Supplies the how-to half of the general help topics as plain data: four bilingual guides on
 * scanning with the camera, using a hardware scanner, automatic product codes and label printing.
 * Nothing runs here beyond building one array; the type import is erased at compile time and
 * serves to check the entries' shape. Within an entry, the Indonesian and English steps are
 * parallel lists, so step three in one language says the same as step three in the other. The
 * guides lean on app wording and screen paths, which makes them sensitive to changes in the
 * interface they describe.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Keep `id` and `en` steps equal in number and order; the type annotation here does not compare
 * their meaning. Text inside double quotes cites on-screen labels, so a renamed button needs its
 * wording changed in both languages, and the compiler will not notice a mismatch. Step order
 * matters: the camera guide stores the barcode on the product before scanning it at the cashier.
 * Examples are localised too: the code prefix follows the category name, giving MD-0001 for
 * Minuman Dingin but CD-0001 for Cold Drinks. The automatic-codes entry carries no `feature`, so
 * its second step states in words that the barcode switch depends on the edition.
 */
export const CODE_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-scan-barcode',
    kind: 'task',
    module: 'general',
    feature: 'barcode',
    title: { id: 'Cara scan barcode dengan kamera', en: 'How to scan barcodes with the camera' },
    steps: {
      id: [
        'Simpan dulu barcodenya: di tab produk ketuk produknya, isi "Barcode" atau tekan "Scan", lalu "Simpan".',
        'Di tab Kasir, ketuk ikon barcode di kanan kotak cari. Izinkan kamera kalau diminta.',
        'Arahkan kamera ke barcode. Barangnya masuk keranjang dan Anda bisa langsung scan yang berikutnya.',
        'Tekan "Selesai" setelah barang terakhir.',
      ],
      en: [
        'Store the barcode first: in the products tab tap the product, fill in "Barcode" or press "Scan", then "Save".',
        'In the Cashier tab, tap the barcode icon right of the search box. Allow the camera if you are asked.',
        'Point the camera at the barcode. The item goes into the cart and you can scan the next one straight away.',
        'Press "Done" after the last item.',
      ],
    },
    route: 'index',
    keywords: 'scan pindai barcode barkode kamera kode batang camera scanning ean',
  },
  {
    slug: 'general-use-scanner',
    kind: 'task',
    module: 'general',
    feature: 'barcode',
    title: {
      id: 'Cara memakai pemindai barcode USB atau Bluetooth',
      en: 'How to use a USB or Bluetooth barcode scanner',
    },
    steps: {
      id: [
        'Colokkan pemindai, atau pasangkan di pengaturan Bluetooth HP. Pemindai harus dalam mode keyboard (HID) dan mengirim Enter setelah kode.',
        'Buka Menu (tab terakhir), "Kode produk otomatis", lalu nyalakan "Pakai pemindai barcode USB / Bluetooth".',
        'Di tab Kasir, kotak cari bertuliskan "Siap scan". Scan barangnya dan barang itu masuk keranjang.',
        'Untuk mencari dengan nama, ketuk kotak cari lalu ketik.',
        'Saat menghitung stok di rak, scan barangnya untuk langsung mengisi jumlahnya.',
      ],
      en: [
        "Plug the scanner in, or pair it in the phone's Bluetooth settings. It must be in keyboard (HID) mode and send Enter after each code.",
        'Open Menu (the last tab), "Automatic product codes", then turn on "Use a USB / Bluetooth barcode scanner".',
        'In the Cashier tab the search box reads "Ready to scan". Scan an item and it goes into the cart.',
        'To search by name, tap the search box and type.',
        'While you count the stock on the shelf, scan an item to type its count at once.',
      ],
    },
    route: 'settings/catalog',
    keywords: 'scanner pemindai alat scan tembak barcode usb bluetooth otg hid reader',
  },
  {
    slug: 'general-auto-codes',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara membuat kode produk (SKU) otomatis',
      en: 'How to get product codes (SKU) automatically',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Kode produk otomatis", lalu nyalakan "Buat SKU otomatis".',
        'Edisi yang memakai barcode juga punya "Buat barcode otomatis", untuk barang tanpa barcode pabrik.',
        'Saat menambah produk, biarkan "SKU" kosong. Kodenya dibuat dari kategori saat disimpan, misalnya MD-0001 untuk Minuman Dingin.',
        'Ini hanya berlaku untuk produk dan varian baru. Kode yang sudah ada tidak diubah.',
      ],
      en: [
        'Open Menu (the last tab), "Automatic product codes", then turn on "Auto-generate SKU".',
        'Editions that use barcodes also have "Auto-generate barcode", for goods without a factory barcode.',
        'When you add a product, leave "SKU" empty. The code is made from the category on saving, such as CD-0001 for Cold Drinks.',
        'This only applies to new products and variants. Existing codes are not changed.',
      ],
    },
    route: 'settings/catalog',
    keywords: 'sku kode barang nomor plu otomatis katalog stok automatic product codes generate catalogue',
  },
  {
    slug: 'general-print-labels',
    kind: 'task',
    module: 'general',
    feature: 'labels',
    title: { id: 'Cara mencetak label barcode dan harga', en: 'How to print barcode and price labels' },
    steps: {
      id: [
        'Di tab produk, tekan lama satu produk, ketuk produk lain yang juga perlu label, lalu tekan "Cetak label".',
        'Atur jumlah label tiap produk. Kalau belum punya kode, tekan "Buat barcode".',
        'Pilih "Ukuran label": "Thermal 50×30 mm", "Thermal 40×30 mm", atau lembar A4 berisi 24 atau 65 label.',
        'Thermal: tekan "Cetak ... label". A4: tekan "Bagikan lembar A4", lalu cetak PDF-nya di printer biasa.',
        'Printer khusus label: di Menu (tab terakhir), "Printer & struk", pilih "TSPL (printer label)". Printer struk memakai "ESC/POS (printer struk)".',
      ],
      en: [
        'In the products tab, hold one product, tap any others that need labels, then press "Print labels".',
        'Set how many labels each product gets. If it has no code yet, press "Create barcode".',
        'Choose the "Label size": "Thermal 50×30 mm", "Thermal 40×30 mm", or an A4 sheet of 24 or 65 labels.',
        'Thermal: press "Print ... labels". A4: press "Share A4 sheet", then print the PDF on an ordinary printer.',
        'A dedicated label printer: in Menu (the last tab), "Printer & receipt", choose "TSPL (label printer)". A receipt printer uses "ESC/POS (receipt printer)".',
      ],
    },
    route: 'products',
    keywords: 'label stiker harga rak barcode tempel print sticker price tag labels',
  },
]
