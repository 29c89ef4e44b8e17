/** Help of the pages for labels, codes, the receipt, cashiers, reports, updates and expiry. */
export const helpShop = {
  'help.labels.id.title': ['Cetak label', 'Print labels'],
  'help.labels.id.body': [
    'Cetak label harga dengan barcode untuk ditempel di barang. Barcodenya diambil dari kolom Barcode, atau dari SKU kalau kolom itu kosong.',
    'Print price labels with a barcode to stick on your goods. The code comes from the Barcode field, or from the SKU when that is empty.',
  ],
  'help.labels.id.tips': [
    [
      'Isi "Jumlah" tiap produk, atau tekan "Isi sesuai stok".',
      'Belum punya kode? Tekan "Buat barcode" atau "Buat barcode yang kosong" untuk kode EAN-13 internal.',
      'Pilih "Ukuran label", atur "Tampilkan harga" dan "Tampilkan nama toko", lalu periksa "Pratinjau".',
      'Ukuran thermal dicetak lewat printer Bluetooth. Ukuran A4 menjadi PDF lewat "Bagikan lembar A4".',
      'Memakai printer khusus label? Pilih "TSPL (printer label)" di "Printer & struk".',
    ].join('\n'),
    [
      'Fill in each product\'s "Quantity", or press "Use stock quantity".',
      'No code yet? Press "Create barcode" or "Create missing barcodes" for an in-store EAN-13 code.',
      'Pick the "Label size", set "Show the price" and "Show the shop name", then check the "Preview".',
      'Thermal sizes print on the Bluetooth printer. A4 sizes become a PDF with "Share A4 sheet".',
      'Using a dedicated label printer? Choose "TSPL (label printer)" under "Printer & receipt".',
    ].join('\n'),
  ],

  'help.settings.catalog.title': ['Kode produk otomatis', 'Automatic product codes'],
  'help.settings.catalog.body': [
    'Atur SKU dan barcode otomatis, penjualan saat stok habis, pemindai barcode, cara menghitung modal dan peringatan kedaluwarsa. Semuanya jalan tanpa internet.',
    'Set automatic SKUs and barcodes, selling at zero stock, the barcode scanner, the cost method and the expiry warning. All of it works offline.',
  ],
  'help.settings.catalog.tips': [
    [
      '"Buat SKU otomatis" dan "Buat barcode otomatis" hanya mengisi kolom yang kosong pada produk baru.',
      'Dengan "Izinkan jual saat stok habis", ketik nama barang habis di kotak cari lalu tekan Enter. Stoknya menjadi minus.',
      'Nyalakan "Pakai pemindai barcode USB / Bluetooth" supaya kasir selalu siap menerima scan.',
      '"Cara menghitung harga modal" menentukan modal setelah barang masuk dengan harga baru.',
      'Peringatan kedaluwarsa mengatur berapa hari sebelumnya barang ditandai di laporan.',
    ].join('\n'),
    [
      '"Auto-generate SKU" and "Auto-generate barcode" only fill empty fields of new products.',
      'With "Sell when out of stock", type a sold-out item in the search box and press Enter. Its stock goes below zero.',
      'Turn on "Use a USB / Bluetooth barcode scanner" so the cashier is always ready for a scan.',
      '"How product cost is worked out" decides the cost price after stock comes in at a new price.',
      'The expiry warning sets how many days ahead goods are flagged in reports.',
    ].join('\n'),
  ],

  'help.settings.catalog.noBarcode.title': ['Kode produk otomatis', 'Automatic product codes'],
  'help.settings.catalog.noBarcode.body': [
    'Atur SKU otomatis, penjualan saat stok habis, cara menghitung modal dan peringatan kedaluwarsa. Semuanya jalan tanpa internet.',
    'Set automatic SKUs, selling at zero stock, the cost method and the expiry warning. All of it works offline.',
  ],
  'help.settings.catalog.noBarcode.tips': [
    [
      '"Buat SKU otomatis" hanya mengisi SKU yang kosong pada produk baru.',
      'Dengan "Izinkan jual saat stok habis", ketik nama barang habis di kotak cari lalu tekan Enter. Stoknya menjadi minus.',
      '"Cara menghitung harga modal" menentukan modal setelah barang masuk dengan harga baru.',
      '"Peringatan kedaluwarsa (hari)" mengatur berapa hari sebelumnya barang ditandai di laporan.',
    ].join('\n'),
    [
      '"Auto-generate SKU" only fills the empty SKU of a new product.',
      'With "Sell when out of stock", type a sold-out item in the search box and press Enter. Its stock goes below zero.',
      '"How product cost is worked out" decides the cost price after stock comes in at a new price.',
      '"Expiry warning (days)" sets how many days ahead goods are flagged in reports.',
    ].join('\n'),
  ],

  'help.settings.receipt.title': ['Tampilan struk', 'Receipt layout'],
  'help.settings.receipt.body': [
    'Atur bentuk struk yang dicetak dan dibagikan: pilih template, lalu ubah header, urutan bagian dan footer. Pratinjaunya sama dengan hasil cetak.',
    'Set how the receipt prints and is shared: pick a template, then change the header, the order of sections and the footer. The preview matches what prints.',
  ],
  'help.settings.receipt.tips': [
    [
      'Lihat hasil tiap perubahan di "Pratinjau dengan data contoh".',
      'Pilih satu di "Template" sebagai awal. "Kembalikan ke template ..." membatalkan perubahan Anda.',
      'Di "Header", atur logo, huruf nama toko, alamat dan nomor HP.',
      'Di "Urutan bagian", geser bagian dengan panah, atau matikan "Tampilkan bagian ini".',
      'Di "Footer", isi info seperti password WiFi, "Kebijakan retur" dan link untuk QR.',
      'Setelah memilih huruf kecil atau mengganti lebar kertas, tekan "Cetak percobaan" di "Printer & struk".',
    ].join('\n'),
    [
      'Watch each change in "Preview with sample data".',
      'Start from one under "Templates". "Reset to the ... template" undoes your changes.',
      'Under "Header", set the logo, the size of the shop\'s name, the address and the phone number.',
      'Under "Section order", move a section with the arrows, or turn off "Show this section".',
      'Under "Footer", add info such as the Wi-Fi password, a "Return policy" and a link for the QR code.',
      'After choosing the small font or another paper width, press "Test print" under "Printer & receipt".',
    ].join('\n'),
  ],

  'help.settings.staff.title': ['Kasir & komisi', 'Cashiers & commission'],
  'help.settings.staff.body': [
    'Tiap kasir masuk dengan PIN sendiri, jadi penjualan, retur, pengeluaran dan laci tercatat atas nama yang sedang masuk. Persen komisinya juga diatur di sini.',
    'Each cashier signs in with their own PIN, so sales, refunds, expenses and the drawer are recorded under whoever signed in. Their commission is set here too.',
  ],
  'help.settings.staff.tips': [
    [
      'Tekan "Tambah kasir", isi "Nama kasir" dan "PIN kasir". Tiap PIN harus berbeda, karena PIN menentukan siapa yang masuk.',
      'Isi "Komisi" dalam persen, atau kosongkan kalau tanpa komisi.',
      'Tekan "Simpan kasir". Ketuk nama kasir untuk mengubah atau menghapusnya.',
      'Kasir tidak melihat laporan, modal dan pengaturan. Retur dan pembatalan butuh PIN pemilik. Komisi ada di tab Laporan.',
    ].join('\n'),
    [
      'Press "Add cashier" and fill in "Cashier name" and "Cashier PIN". Every PIN must differ, because it decides who signs in.',
      'Fill in "Commission" as a percentage, or leave it empty for none.',
      'Press "Save cashier". Tap a cashier\'s name to change or remove them.',
      'Cashiers see no reports, costs or settings. Refunds and cancellations need the owner PIN. Commission is on the Reports tab.',
    ].join('\n'),
  ],

  'help.report.title': ['Semua laporan', 'All reports'],
  'help.report.body': [
    'Semua laporan usaha Anda, dikelompokkan per topik. Ketuk satu untuk membukanya. Yang tampil hanya laporan yang cocok dengan jenis usaha Anda.',
    'Every report of your business, grouped by topic. Tap one to open it. Only the reports that fit your kind of business show.',
  ],
  'help.report.tips': [
    [
      'Untuk ringkasan harian yang cepat, tetap pakai tab Laporan.',
      'Periode yang Anda pilih diingat saat pindah ke laporan lain.',
      'Setiap laporan bisa dibagikan sebagai file CSV.',
    ].join('\n'),
    [
      'For the quick daily summary, keep using the Reports tab.',
      'The period you pick is remembered when you move to another report.',
      'Every report can be shared as a CSV file.',
    ].join('\n'),
  ],

  'help.report.id.title': ['Laporan', 'Report'],
  'help.report.id.body': [
    'Satu laporan berisi angka ringkasan, grafik dan daftar rinciannya. Pilih periodenya di atas. Persen menunjukkan perubahan dari periode sebelumnya; selama periodenya masih berjalan, penjualannya sampai jam yang sama.',
    'One report with its summary figures, a chart and a detailed list. Pick the period at the top. Percentages show the change from the previous period; while a period is still running, its sales up to the same time.',
  ],
  'help.report.id.tips': [
    [
      'Sentuh grafik untuk melihat angka pastinya.',
      'Pilih "Kustom" untuk menentukan tanggal sendiri.',
      '"Bagikan / ekspor CSV" membuat file yang bisa dibuka di Excel atau Google Sheets.',
    ].join('\n'),
    [
      'Touch a chart to see the exact figure.',
      'Choose "Custom" to pick your own dates.',
      '"Share / export CSV" makes a file that Excel or Google Sheets opens.',
    ].join('\n'),
  ],

  'help.settings.updates.title': ['Versi & pembaruan', 'Version & updates'],
  'help.settings.updates.body': [
    'Lihat versi dan edisi yang terpasang, dan periksa apakah ada yang lebih baru. Versi baru tidak pernah menggantikan aplikasi selagi Anda memakainya.',
    'See the version and edition you have, and check for a newer one. A new version never replaces the app while you are using it.',
  ],
  'help.settings.updates.tips': [
    [
      '"Cek pembaruan" butuh internet. Fitur lainnya tetap jalan tanpa internet.',
      'Cadangkan data sebelum memperbarui.',
      'Tekan "Unduh", lalu tutup aplikasi dan buka lagi. Kalau yang terbuka sebuah link, ikuti petunjuk di layar.',
      'Tetap pakai edisi dan alamat aplikasi yang sama, supaya data toko Anda ikut terpakai.',
    ].join('\n'),
    [
      '"Check for updates" needs the internet. Everything else works without it.',
      'Back up your data before you update.',
      'Press "Download", then close the app and open it again. If a link opens instead, follow the hint on the screen.',
      "Keep to the same edition and the same app address, so your shop's data stays in use.",
    ].join('\n'),
  ],

  'help.expiry.title': ['Kedaluwarsa', 'Expiry'],
  'help.expiry.body': [
    'Batch yang sudah kedaluwarsa dan yang kedaluwarsa dalam 30, 60 atau 90 hari, dengan nilai modalnya. Dari sini batch bisa diberi catatan diskon, diretur ke pemasok atau dihapus sebagai kedaluwarsa.',
    'Batches that have expired or will within 30, 60 or 90 days, with their cost value. From here a batch can get a discount note, go back to the supplier or be written off as expired.',
  ],
  'help.expiry.tips': [
    [
      'Ketuk batch untuk memilih tindakannya.',
      '"Hapus sebagai kedaluwarsa" mengurangi stok dan tercatat di laporan kerugian kedaluwarsa.',
      'Jangka "Peringatan kedaluwarsa" diatur pemilik di "Kode produk otomatis".',
    ].join('\n'),
    [
      'Tap a batch to choose what to do with it.',
      '"Write off as expired" lowers the stock and counts in the report of expiry losses.',
      'The owner sets the "Expiry warning" under "Automatic product codes".',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
