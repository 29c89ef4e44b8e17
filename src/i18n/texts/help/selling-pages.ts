/** Help of the pages for selling, the catalogue and its stock, and the drawer. */
export const helpSelling = {
  'help.index.title': ['Kasir', 'Cashier'],
  'help.index.body': [
    'Tempat melayani pembeli: pilih barang, lalu lanjut ke keranjang dan bayar. Barang yang stoknya habis tidak bisa dijual, kecuali diizinkan di pengaturan.',
    'Serve customers here: pick the items, then go on to the cart and take payment. An item that is out of stock cannot be sold unless the settings allow it.',
  ],
  'help.index.tips': [
    [
      '1. Ketuk barang untuk memasukkannya ke keranjang. Ketuk lagi untuk menambah jumlahnya.',
      '2. Ketik nama atau kode di kotak cari. Kalau ada tombol scan di sana, barcode bisa dipindai dengan kamera.',
      '3. Pilih kategori, atau tekan tombol corong ("Urutkan & filter") untuk mempersempit daftar.',
      '4. Barang yang tidak ada di daftar dijual lewat tombol papan angka di atas ("Barang manual").',
      '5. Tekan "Lihat keranjang" untuk memeriksa dan membayar. Di layar lebar, keranjang ada di samping.',
      'Pembeli belum siap bayar? Simpan pesanannya di keranjang, lalu lanjutkan dari tombol jam ("Pesanan tersimpan").',
    ].join('\n'),
    [
      '1. Tap an item to put it in the cart. Tap again for one more.',
      '2. Type a name or code in the search box. Where it has a scan button, the camera reads barcodes too.',
      '3. Pick a category, or press the funnel button ("Sort & filter") to narrow the list.',
      '4. Sell something that is not in the list with the keypad button at the top ("Custom item").',
      '5. Press "View cart" to check and charge. On a wide screen the cart stands at the side.',
      'Customer not ready to pay? Save the order in the cart and resume it from the clock button ("Saved orders").',
    ].join('\n'),
  ],

  'help.transactions.title': ['Transaksi', 'Transactions'],
  'help.transactions.body': [
    'Semua penjualan yang sudah selesai, yang terbaru di atas. Transaksi yang dibatalkan tetap tercatat, tetapi tidak dihitung sebagai omzet.',
    'Every finished sale, newest first. A canceled sale stays on record but does not count as revenue.',
  ],
  'help.transactions.tips': [
    [
      '1. Pilih periode: "Hari ini", "7 hari", "Bulan ini" atau "Semua".',
      '2. Ketik nomor transaksi atau nama pelanggan di kotak cari.',
      '3. Tekan tombol corong untuk melihat hanya "Belum lunas", "Ada refund" atau "Dibatalkan".',
      '4. Ketuk transaksi untuk melihat rincian dan struknya, meretur atau membatalkannya.',
    ].join('\n'),
    [
      '1. Pick a period: "Today", "7 days", "This month" or "All".',
      "2. Type a sale number or a customer's name in the search box.",
      '3. Press the funnel button to see only "Unpaid", "Refunded" or "Canceled".',
      '4. Tap a sale to see its details and receipt, return items or cancel it.',
    ].join('\n'),
  ],

  'help.products.title': ['Produk', 'Products'],
  'help.products.body': [
    'Daftar semua yang Anda jual, dengan harga dan stoknya. Hanya pemilik yang bisa menambah atau mengubahnya.',
    'Everything you sell, with its price and stock. Only the owner can add or change products.',
  ],
  'help.products.tips': [
    [
      '1. Tekan tombol + untuk menambah produk baru.',
      '2. Ketuk produk untuk mengubah harganya. Stoknya diatur lewat "Barang masuk & hitung ulang" di halaman itu.',
      '3. Kalau ada yang perlu dibeli lagi, pilihan "Stok menipis" muncul di atas daftar. Pilih untuk melihatnya.',
      '4. Di edisi dengan label barcode: tekan lama produk untuk memilihnya, lalu tekan "Cetak label".',
      'Punya banyak produk? Masukkan sekaligus lewat "Impor & ekspor produk" di tab terakhir, Menu.',
    ].join('\n'),
    [
      '1. Press the + button to add a new product.',
      '2. Tap a product to change its price. Its stock is changed with "Stock in & recount" on that page.',
      '3. When something needs buying again, a "Low stock" choice appears above the list. Choose it to see what.',
      '4. In editions with barcode labels: press and hold a product to select it, then press "Print labels".',
      'Many products? Bring them in at once with "Import & export products" on the last tab, Menu.',
    ].join('\n'),
  ],

  'help.reports.title': ['Laporan', 'Reports'],
  'help.reports.body': [
    'Ringkasan usaha Anda dalam satu periode: omzet, laba, pengeluaran dan barang terlaris. Transaksi yang dibatalkan tidak dihitung.',
    'A summary of your business for one period: sales, profit, expenses and best sellers. Canceled sales are not counted.',
  ],
  'help.reports.tips': [
    [
      '1. Pilih periode di atas, atau "Pilih tanggal" untuk tanggal sendiri.',
      '2. "Laba kotor" adalah hasil penjualan dikurangi modal. "Laba bersih" juga sudah dikurangi pengeluaran.',
      '3. Isi "Harga modal" tiap produk. Tanpa itu, laba terlihat lebih besar dari sebenarnya.',
      '4. Di "Bagikan laporan", kirim ringkasan, PDF atau daftar transaksi.',
      '5. Buka "Semua laporan" untuk laporan yang lebih rinci.',
    ].join('\n'),
    [
      '1. Pick a period at the top, or "Pick dates" for your own dates.',
      '2. "Gross profit" is sales less their cost. "Net profit" has expenses taken off as well.',
      '3. Fill in each product\'s "Cost price". Without it, profit looks bigger than it is.',
      '4. Under "Share report", send a summary, a PDF or the list of sales.',
      '5. Open "All reports" for more detailed reports.',
    ].join('\n'),
  ],

  'help.more.title': ['Menu', 'Menu'],
  'help.more.body': [
    'Pintu ke semua halaman lain: pekerjaan harian, katalog, pengaturan toko dan bantuan. Kasir hanya melihat yang boleh dipakainya.',
    'The way to every other page: daily work, the catalogue, shop settings and help. Cashiers see only what they may use.',
  ],
  'help.more.tips': [
    [
      'Ketuk kotak untuk membuka halamannya, misalnya "Pelanggan & kasbon" atau "Tutup kasir".',
      'Pemilik: tombol roda gigi (di atas, atau di samping pada layar lebar) membuka "Pengaturan", tempat tampilan, PIN dan cadangan.',
      'Tekan "Kunci aplikasi" sebelum meninggalkan meja kasir atau berganti orang.',
    ].join('\n'),
    [
      'Tap a tile to open its page, such as "Customers & credit" or "Close shift".',
      'Owner: the gear (at the top, or at the side on a wide screen) opens "Settings", with appearance, PIN and backups.',
      'Press "Lock app" before you leave the counter or hand over to someone else.',
    ].join('\n'),
  ],

  'help.cart.title': ['Keranjang', 'Cart'],
  'help.cart.body': [
    'Periksa belanjaan sebelum dibayar. Satu transaksi hanya memakai satu diskon atau satu kupon: yang baru menggantikan yang lama.',
    'Check the order before it is paid. A sale takes one discount or one coupon only: the newer replaces the older.',
  ],
  'help.cart.tips': [
    [
      '1. Ubah jumlah dengan tombol − dan +.',
      '2. Tekan "Tambah diskon" atau "Pakai kupon" untuk memberi potongan.',
      '3. Tekan "Tambah pelanggan" supaya pembeli mendapat poin atau bisa kasbon.',
      '4. Tekan "Bayar" untuk menerima pembayaran, atau tombol penanda di kirinya ("Simpan pesanan") kalau dibayar nanti.',
    ].join('\n'),
    [
      '1. Change quantities with the − and + buttons.',
      '2. Press "Add discount" or "Use a coupon" to take something off.',
      '3. Press "Add customer" so the buyer earns points or can pay later on kasbon.',
      '4. Press "Charge" to take payment, or the bookmark button left of it ("Save order") to finish it later.',
    ].join('\n'),
  ],

  'help.payment.title': ['Pembayaran', 'Payment'],
  'help.payment.body': [
    'Pilih cara bayar lalu selesaikan transaksi. Aplikasi tidak tahu apakah uang QRIS atau transfer sudah masuk, jadi periksa sendiri dulu.',
    'Choose how the customer pays and finish the sale. The app cannot tell whether QRIS or transfer money has arrived, so check that yourself first.',
  ],
  'help.payment.tips': [
    [
      '1. Pilih "Tunai", "QRIS", "Transfer" atau "Kasbon".',
      '2. Tunai: isi "Uang diterima" atau ketuk "Uang pas". Kembalian dihitung otomatis.',
      '3. Nyalakan "Bayar campur" kalau pembeli memakai lebih dari satu cara bayar.',
      '4. Kasbon: pilih pelanggannya, supaya utangnya tercatat atas namanya.',
      '5. Tekan "Selesaikan transaksi" setelah uangnya benar-benar diterima.',
    ].join('\n'),
    [
      '1. Choose "Cash", "QRIS", "Transfer" or "Pay later".',
      '2. Cash: fill in "Cash received" or tap "Exact". The change is worked out for you.',
      '3. Turn on "Split payment" when the customer pays in more than one way.',
      '4. Kasbon: pick the customer, so the debt is recorded under their name.',
      '5. Press "Finish sale" once the money has really arrived.',
    ].join('\n'),
  ],

  'help.receipt.id.title': ['Struk', 'Receipt'],
  'help.receipt.id.body': [
    'Struk satu transaksi, sama seperti yang tercetak. Cetak untuk pembeli, atau kirim lewat WhatsApp tanpa printer.',
    'The receipt of one sale, just as it prints. Print it for the customer, or send it on WhatsApp without a printer.',
  ],
  'help.receipt.id.tips': [
    [
      '1. Tekan "Cetak struk". Kalau belum ada printer, muncul tombol "Atur printer" untuk pemilik.',
      '2. Tekan "Bagikan sebagai gambar (JPG)" untuk mengirimnya sebagai foto.',
      '3. Tekan "Bagikan struk" untuk mengirimnya sebagai teks.',
      'Struk lama: buka penjualannya di tab Transaksi, lalu tekan "Lihat struk".',
    ].join('\n'),
    [
      '1. Press "Print receipt". If there is no printer yet, the owner is offered "Set up printer".',
      '2. Press "Share as image (JPG)" to send it as a picture.',
      '3. Press "Share receipt" to send it as text.',
      'For an old receipt, open its sale on the Transactions tab and press "View receipt".',
    ].join('\n'),
  ],

  'help.held.title': ['Pesanan tersimpan', 'Saved orders'],
  'help.held.body': [
    'Pesanan yang disimpan dari keranjang dan belum dibayar. Stok dan omzet baru berubah setelah pesanan dibayar.',
    'Orders that were saved from the cart and are not paid yet. Stock and sales change only once an order is paid.',
  ],
  'help.held.tips': [
    [
      '1. Kenali pesanannya dari nama, jam dan totalnya.',
      '2. Tekan "Lanjutkan" untuk membawanya kembali ke keranjang.',
      '3. Tekan "Hapus" kalau pesanannya tidak jadi. Ini tidak bisa dibatalkan.',
      'Kalau catatannya menyebut yang belum termasuk, bayar itu dari layarnya sendiri.',
    ].join('\n'),
    [
      '1. Find the order by its name, time and total.',
      '2. Press "Resume" to bring it back into the cart.',
      '3. Press "Delete" if the order is off. This cannot be undone.',
      'If its note names something that is not included, take payment for that from its own screen.',
    ].join('\n'),
  ],

  'help.transaction.id.title': ['Detail transaksi', 'Sale details'],
  'help.transaction.id.body': [
    'Rincian satu penjualan: barang, total dan pembayarannya. Dari sini Anda membuka struk, meretur barang atau membatalkan transaksi.',
    'One sale in full: its items, total and payment. From here you open the receipt, return items or cancel the sale.',
  ],
  'help.transaction.id.tips': [
    [
      '1. Periksa barang, cara bayar dan sisa utangnya.',
      '2. Tekan "Lihat struk" untuk mencetak atau mengirim struknya lagi.',
      '3. Tekan "Retur barang" kalau pembeli mengembalikan barang.',
      '4. Salah catat? Tekan "Batalkan transaksi" dan masukkan PIN pemilik. Stoknya kembali.',
      'Transaksi yang sudah diretur, kasbonnya sudah dicicil, atau ikut dibayar dengan DP atau jaminan tidak bisa dibatalkan, hanya diretur.',
    ].join('\n'),
    [
      '1. Check the items, how it was paid and what is still owed.',
      '2. Press "View receipt" to print or send the receipt again.',
      '3. Press "Return items" when the customer brings items back.',
      '4. Rung up by mistake? Press "Cancel sale" and enter the owner PIN. The stock goes back.',
      'A sale with a return, a kasbon payment or a deposit that helped to pay it cannot be canceled, only returned.',
    ].join('\n'),
  ],

  'help.refund.id.title': ['Retur barang', 'Return items'],
  'help.refund.id.body': [
    'Catat barang yang dikembalikan pembeli, sebagian atau semuanya. Jumlah uang yang kembali dihitung otomatis dari yang dulu dibayar.',
    'Record items that a customer brings back, some or all. The refund is worked out from what they paid.',
  ],
  'help.refund.id.tips': [
    [
      '1. Pilih barang yang dikembalikan dan jumlahnya.',
      '2. Pilih caranya di "Uang kembali lewat".',
      '3. Matikan "Kembalikan barang ke stok" kalau barangnya rusak dan tidak dijual lagi.',
      '4. Tekan "Retur ...", lalu masukkan PIN pemilik.',
      'Pada penjualan kasbon, retur mengurangi utangnya dulu. Hanya sisanya yang dikembalikan sebagai uang.',
    ].join('\n'),
    [
      '1. Pick the returned items and how many.',
      '2. Choose a method under "Money goes back by".',
      '3. Turn off "Put the items back in stock" if the goods are damaged and will not be sold again.',
      '4. Press "Refund ...", then enter the owner PIN.',
      'On a kasbon sale the return lowers the debt first. Only the rest is paid back.',
    ].join('\n'),
  ],

  'help.products.id.title': ['Tambah atau ubah produk', 'Add or edit product'],
  'help.products.id.body': [
    'Data satu produk: nama, harga, foto dan stok. Cukup isi nama dan harga jual, sisanya bisa menyusul. Harga baru tidak mengubah penjualan lama.',
    "One product's name, prices, photo and stock. A name and a selling price are enough, the rest can follow. A new price leaves past sales as they were.",
  ],
  'help.products.id.tips': [
    [
      'Isi "Nama produk" dan "Harga jual". Isi juga "Harga modal" supaya laba di laporan benar.',
      'Kategori, foto, dan barcode atau SKU membuat produk cepat ditemukan di kasir.',
      'Nyalakan "Hitung stok" dan isi "Stok awal" supaya stok berkurang tiap terjual.',
      'Harga promo, dan harga grosir di edisi yang memakainya, ada di "Harga lain".',
      'Pakai "Varian" untuk ukuran atau rasa, dan "Tambahan (add-on)" untuk pilihan seperti topping.',
      'Tekan "Simpan" setelah selesai.',
    ].join('\n'),
    [
      'Fill in "Product name" and "Selling price". Add the "Cost price" so reports show the true profit.',
      'A category, a photo and a barcode or SKU make it quick to find at the cashier.',
      'Turn on "Track stock" and fill in "Opening stock" so stock goes down with each sale.',
      'The promo price, and the wholesale price in editions that have one, are under "Other prices".',
      'Use "Variants" for sizes or flavours, and "Add-ons" for extras such as toppings.',
      'Press "Save" when you are done.',
    ].join('\n'),
  ],

  'help.products.id.body.emas': [
    'Data satu barang: nama, kadar, berat, ongkos dan foto. Harganya dihitung sendiri dari harga hari ini. Harga baru tidak mengubah penjualan lama.',
    "One item's name, purity, weight, making fee and photo. Its price works itself out from today's rate. A new price leaves past sales as they were.",
  ],
  'help.products.id.tips.emas': [
    [
      'Isi "Nama produk", pilih "Kadar", lalu isi "Berat (gram)" dan ongkos bikinnya.',
      'Isi juga "Harga modal" supaya laba di laporan benar.',
      'Tiap barang emas adalah satu stok. Untuk dua cincin yang sama, buat dua produk.',
      'Bukan emas, misalnya kotak perhiasan? Matikan "Barang emas", lalu isi "Harga jual".',
      'Tekan "Simpan" setelah selesai.',
    ].join('\n'),
    [
      'Fill in "Product name", choose the "Kadar", then enter "Weight (grams)" and the making fee.',
      'Add the "Cost price" so reports show the true profit.',
      'Each gold item is a stock of one. For two equal rings, make two products.',
      'Not gold, such as a jewellery box? Turn off "Gold item", then fill in "Selling price".',
      'Press "Save" when you are done.',
    ].join('\n'),
  ],
  'help.products.id.body.rental': [
    'Data satu barang: nama, tarif sewa, jumlah unit dan foto. Cukup isi nama dan tarifnya, sisanya bisa menyusul. Tarif baru tidak mengubah sewa lama.',
    "One item's name, rental rate, number of units and photo. A name and a rate are enough, the rest can follow. A new rate leaves past rentals as they were.",
  ],
  'help.products.id.tips.rental': [
    [
      'Isi "Nama produk", pilih disewakan per jam, per hari atau per minggu, lalu isi tarifnya.',
      'Isi "Jumlah unit" dengan berapa yang bisa disewa bersamaan.',
      'Kategori, foto, dan barcode atau SKU membuat produk cepat ditemukan di kasir.',
      'Barang yang dijual? Matikan "Disewakan", lalu isi "Harga jual" dan stoknya.',
      'Tekan "Simpan" setelah selesai.',
    ].join('\n'),
    [
      'Fill in "Product name", choose whether it is let by the hour, day or week, then enter the rate.',
      'Enter under "Units" how many can be out at the same time.',
      'A category, a photo and a barcode or SKU make it quick to find at the cashier.',
      'For sale instead? Turn off "For rent", then fill in "Selling price" and its stock.',
      'Press "Save" when you are done.',
    ].join('\n'),
  ],

  'help.stock.purchase.title': ['Beli dari petani', 'Buy from a farmer'],
  'help.stock.purchase.body': [
    'Catat hasil panen yang Anda beli dari petani. Yang dibayar dan masuk stok adalah berat bersih, yaitu berat timbangan setelah potongan.',
    'Record a harvest that you buy from a farmer. What you pay for and take into stock is the net weight: the scale weight after deductions.',
  ],
  'help.stock.purchase.tips': [
    [
      '1. Pilih "Komoditas" dan isi "Nama petani".',
      '2. Isi "Berat kotor (kg)" dari timbangan.',
      '3. Isi kadar air dan kotorannya. Potongan dan "Berat bersih" dihitung otomatis.',
      '4. Isi "Harga beli per kg". Harga ini dikalikan berat bersih.',
      '5. Belum lunas? Isi "Dibayar sekarang", sisanya menjadi utang ke petani.',
      '6. Tekan "Simpan pembelian". Berat bersihnya langsung masuk stok.',
    ].join('\n'),
    [
      '1. Pick the "Commodity" and fill in "Farmer name".',
      '2. Enter the "Gross weight (kg)" from the scale.',
      '3. Enter the moisture and the dirt. The deduction and the "Net weight" are worked out for you.',
      '4. Enter the "Buying price per kg". It is multiplied by the net weight.',
      '5. Not paying in full? Fill in "Paid now", and the rest is owed to the farmer.',
      '6. Press "Save purchase". The net weight goes into stock at once.',
    ].join('\n'),
  ],

  'help.stock.farmers.title': ['Utang ke petani', 'Owed to farmers'],
  'help.stock.farmers.body': [
    'Petani yang pembeliannya belum Anda lunasi, dengan sisa utangnya. Pembayaran melunasi pembelian yang paling lama lebih dulu.',
    'Farmers you have not paid in full, with what you still owe them. A payment settles the oldest purchases first.',
  ],
  'help.stock.farmers.tips': [
    [
      '1. Ketuk nama petani yang mau dibayar.',
      '2. Isi "Jumlah dibayar", atau tekan "Bayar semua".',
      '3. Pilih "Tunai" atau "Transfer". Tunai tercatat keluar dari laci selama kasir buka.',
      '4. Tekan "Bayar petani".',
    ].join('\n'),
    [
      '1. Tap the farmer you want to pay.',
      '2. Fill in "Amount paid", or press "Pay all".',
      '3. Choose "Cash" or "Transfer". Cash is taken out of the drawer while a shift is open.',
      '4. Press "Pay the farmer".',
    ].join('\n'),
  ],

  'help.delivery-note.id.title': ['Surat jalan', 'Delivery note'],
  'help.delivery-note.id.body': [
    'Surat jalan menyertai barang yang dikirim ke pembeli. Isinya barang dan beratnya, tanpa harga.',
    'A delivery note travels with the goods to the buyer. It lists the goods and their weight, without prices.',
  ],
  'help.delivery-note.id.tips': [
    [
      '1. Isi "Nomor kendaraan" dan "Nama sopir".',
      '2. Periksa alamat pembeli. Alamat diambil dari data pelanggan, jadi ubah di sana kalau salah.',
      '3. Tekan "Cetak surat jalan", atau bagikan ke sopir dan pembeli.',
    ].join('\n'),
    [
      '1. Fill in "Vehicle plate" and "Driver name".',
      "2. Check the buyer's address. It comes from the customer's page, so correct it there.",
      '3. Press "Print delivery note", or share it with the driver and the buyer.',
    ].join('\n'),
  ],

  'help.stock.opname.title': ['Stok opname', 'Stock count'],
  'help.stock.opname.body': [
    'Hitung banyak produk sekaligus dan samakan stok di aplikasi dengan isi rak. Produk yang kolomnya dikosongkan tidak berubah.',
    'Count many products at once and make the stock in the app match the shelf. A product whose field you leave empty is not changed.',
  ],
  'help.stock.opname.tips': [
    [
      'Hitung barang di rak, lalu ketik jumlahnya di samping nama produk. Selisihnya langsung terlihat.',
      'Pilih "Belum dihitung" untuk melihat yang tersisa, dan "Ada selisih" untuk memeriksa ulang.',
      'Tekan "Simpan hitungan" untuk menyimpan semuanya sekaligus.',
      'Barang yang habis diisi 0, jangan dikosongkan.',
    ].join('\n'),
    [
      'Count what is on the shelf and type it beside the product. The difference shows at once.',
      'Choose "Not counted" to see what is left, and "Different" to check again.',
      'Press "Save count" to save them all at once.',
      'Type 0 for an item that has run out; do not leave it empty.',
    ].join('\n'),
  ],
  'help.stock.opname.body.bengkel': [
    'Hitung banyak produk sekaligus dan samakan stok di aplikasi dengan isi rak dan sparepart yang sudah dipasang tapi belum dibayar. Produk yang kolomnya dikosongkan tidak berubah.',
    'Count many products at once and make the stock in the app match the shelf and the parts that are fitted but not paid yet. A product whose field you leave empty is not changed.',
  ],
  'help.stock.opname.tips.bengkel': [
    [
      'Hitung barang di rak dan yang sudah dipasang tapi belum dibayar, lalu ketik jumlahnya di samping nama produk.',
      'Pilih "Belum dihitung" untuk melihat yang tersisa, dan "Ada selisih" untuk memeriksa ulang.',
      'Tekan "Simpan hitungan" untuk menyimpan semuanya sekaligus.',
      'Barang yang habis diisi 0, jangan dikosongkan.',
    ].join('\n'),
    [
      'Count what is on the shelf and what is fitted but not paid yet, and type it beside the product.',
      'Choose "Not counted" to see what is left, and "Different" to check again.',
      'Press "Save count" to save them all at once.',
      'Type 0 for an item that has run out; do not leave it empty.',
    ].join('\n'),
  ],

  'help.stock.id.title': ['Stok', 'Stock'],
  'help.stock.id.body': [
    'Ubah stok satu produk dan lihat riwayatnya. Barang masuk menambah stok, sedangkan hitung ulang menggantinya dengan jumlah di rak.',
    "Change one product's stock and see its history. Stock in adds to the stock, while a recount replaces it with what is on the shelf.",
  ],
  'help.stock.id.tips': [
    [
      'Baru belanja? Pilih "Barang masuk" dan isi "Jumlah masuk".',
      'Isi "Harga beli per satuan" supaya harga modal ikut diperbarui. Pemasok dan tanggal kedaluwarsa juga dicatat di sini.',
      'Stok tidak cocok? Pilih "Hitung ulang" dan isi "Jumlah sebenarnya di rak".',
      '"Riwayat stok" mencatat setiap barang masuk, penjualan, retur dan koreksi.',
    ].join('\n'),
    [
      'Just restocked? Choose "Stock in" and fill in "Quantity received".',
      'Fill in "Purchase price per unit" to update the cost price. The supplier and the expiry date go here too.',
      'Stock is off? Choose "Recount" and fill in "Actual quantity on the shelf".',
      '"Stock history" lists every delivery, sale, return and correction.',
    ].join('\n'),
  ],

  'help.import-products.title': ['Impor & ekspor produk', 'Import & export products'],
  'help.import-products.body': [
    'Masukkan atau ubah banyak produk sekaligus lewat file CSV. Produk yang barcode, SKU atau namanya sudah ada diperbarui, tidak dibuat dobel.',
    'Add or change many products at once with a CSV file. A product whose barcode, SKU or name already exists is updated, not duplicated.',
  ],
  'help.import-products.tips': [
    [
      'Tekan "Unduh template CSV", isi di Excel atau Google Sheets, lalu simpan sebagai CSV.',
      'Tekan "Pilih file CSV", periksa ringkasannya, lalu tekan "Impor ... produk".',
      'Baris yang salah dilewati dan disebutkan. Perbaiki di file, lalu impor lagi.',
      '"Ekspor semua produk" memberi file yang bisa diubah lalu diimpor kembali, misalnya untuk ganti harga.',
    ].join('\n'),
    [
      'Press "Download CSV template", fill it in with Excel or Google Sheets and save it as CSV.',
      'Press "Choose CSV file", check the summary, then press "Import ... products".',
      'Faulty rows are skipped and listed. Correct them in the file and import again.',
      '"Export all products" gives a file you can edit and import back, for example to change prices.',
    ].join('\n'),
  ],

  'help.categories.title': ['Kategori', 'Categories'],
  'help.categories.body': [
    'Kategori mengelompokkan produk supaya cepat ditemukan di kasir dan mudah dibandingkan di laporan.',
    'Categories group your products, so they are quick to find at the cashier and easy to compare in reports.',
  ],
  'help.categories.tips': [
    [
      'Untuk kategori baru, isi "Nama kategori" lalu tekan "Tambah".',
      'Tekan "Ubah" pada kategori untuk mengganti namanya.',
      'Menghapus kategori tidak menghapus produknya: produk itu menjadi "Tanpa kategori".',
    ].join('\n'),
    [
      'For a new category, fill in "Category name" and press "Add".',
      'Press "Edit" on a category to rename it.',
      'Deleting a category keeps its products: they move to "No category".',
    ].join('\n'),
  ],

  'help.addons.title': ['Tambahan', 'Add-ons'],
  'help.addons.body': [
    'Grup tambahan adalah pilihan yang dipesan bersama produk, seperti topping atau level pedas. Satu grup bisa dipakai banyak produk.',
    'An add-on group is a choice ordered with a product, such as toppings or spice level. One group can serve many products.',
  ],
  'help.addons.tips': [
    [
      'Tekan "Tambah grup", lalu isi nama dan opsinya. Ketuk grup untuk mengubahnya.',
      'Pasang grup ke produk di bagian "Tambahan (add-on)" pada halaman produk itu.',
      'Grup bertanda "Wajib" harus dipilih kasir sebelum produk masuk keranjang.',
    ].join('\n'),
    [
      'Press "Add group", then fill in its name and options. Tap a group to change it.',
      'Attach a group to a product under "Add-ons" on that product\'s page.',
      'A group marked "Required" must be answered before the product goes in the cart.',
    ].join('\n'),
  ],

  'help.addon.id.title': ['Grup tambahan', 'Add-on group'],
  'help.addon.id.body': [
    'Atur satu grup tambahan: opsinya, harga tiap opsi, dan cara kasir memilihnya. Perubahan berlaku untuk semua produk yang memakai grup ini.',
    'Set up one add-on group: its options, their prices and how the cashier picks them. Changes apply to every product that uses the group.',
  ],
  'help.addon.id.tips': [
    [
      'Tekan "Tambah opsi", lalu isi "Nama opsi" dan "Harga tambahan".',
      'Nyalakan "Wajib dipilih" kalau pembeli harus memilih salah satu.',
      'Nyalakan "Boleh lebih dari satu" untuk beberapa opsi sekaligus, dan "Boleh atur jumlah per opsi" untuk porsi dobel.',
      'Opsi sedang habis? Matikan "Tersedia", tidak perlu dihapus.',
    ].join('\n'),
    [
      'Press "Add option", then fill in "Option name" and "Extra price".',
      'Turn on "Must choose" if the customer has to pick one.',
      'Turn on "Allow more than one" for several options at once, and "Allow quantity per option" for double portions.',
      'An option has run out? Turn off "Available"; there is no need to remove it.',
    ].join('\n'),
  ],

  'help.shift.title': ['Tutup kasir', 'Close shift'],
  'help.shift.body': [
    'Cocokkan uang di laci dengan catatan aplikasi. Buka kasir saat mulai berjualan dan tutup saat selesai, supaya selisihnya ketahuan.',
    'Check the cash in the drawer against the app. Open a shift when you start selling and close it when you finish, so any difference shows.',
  ],
  'help.shift.tips': [
    [
      'Isi "Uang awal di laci", lalu tekan "Buka kasir".',
      'Catat uang yang bukan penjualan lewat "Uang masuk" dan "Uang keluar".',
      '"Uang di laci seharusnya" hanya menghitung uang tunai. QRIS dan transfer tidak termasuk.',
      'Saat selesai, tekan "Tutup kasir" dan isi "Uang yang dihitung".',
      'Shift yang sudah ditutup ada di "Riwayat shift", lengkap dengan selisihnya.',
    ].join('\n'),
    [
      'Fill in "Starting cash in drawer", then press "Open shift".',
      'Record money that is not a sale with "Cash in" and "Cash out".',
      '"Cash expected in drawer" counts cash only. QRIS and transfers are left out.',
      'At the end, press "Close shift" and fill in "Cash counted".',
      'Closed shifts are under "Shift history", each with its difference.',
    ].join('\n'),
  ],

  'help.expenses.title': ['Pengeluaran', 'Expenses'],
  'help.expenses.body': [
    'Biaya usaha per bulan, seperti listrik, gaji dan sewa. Pengeluaran mengurangi laba bersih di laporan.',
    'Your business costs by month, such as electricity, wages and rent. Expenses lower the net profit in reports.',
  ],
  'help.expenses.tips': [
    [
      'Tekan tombol + untuk mencatat pengeluaran.',
      'Pindah bulan dengan panah di atas. "Total pengeluaran" mengikuti bulan yang dipilih.',
      'Ketuk pengeluaran untuk mengubah atau menghapusnya.',
    ].join('\n'),
    [
      'Press the + button to record an expense.',
      'Change the month with the arrows at the top. "Total expenses" follows the month you pick.',
      'Tap an expense to change or delete it.',
    ].join('\n'),
  ],

  'help.expense.id.title': ['Catat pengeluaran', 'Record expense'],
  'help.expense.id.body': [
    'Catat satu biaya usaha. Yang dibayar dari laci mengurangi uang yang seharusnya ada saat tutup kasir.',
    'Record one business cost. What is paid from the drawer lowers the cash expected when the shift is closed.',
  ],
  'help.expense.id.tips': [
    [
      'Isi "Untuk apa?" dan "Jumlah", lalu pilih "Kategori".',
      'Pilih "Hari ini" atau "Kemarin", atau isi tanggal lain.',
      'Di "Dibayar dari", pilih "Uang laci" hanya kalau uangnya diambil dari laci.',
      'Salah catat? Buka lagi pengeluarannya dan tekan "Hapus pengeluaran".',
    ].join('\n'),
    [
      'Fill in "What for?" and "Amount", then pick a "Category".',
      'Choose "Today" or "Yesterday", or enter another date.',
      'Under "Paid from", choose "Cash drawer" only if the money came out of the drawer.',
      'Recorded by mistake? Open the expense again and press "Delete expense".',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
