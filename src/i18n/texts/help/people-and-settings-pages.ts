/** Help of the pages for customers, tables, coupons, the settings and backups. */
export const helpPeopleAndSettings = {
  'help.customers.title': ['Pelanggan & kasbon', 'Customers & credit'],
  'help.customers.body': [
    'Daftar pelanggan Anda dan kasbon yang belum mereka bayar. Pelanggan terdaftar bisa kasbon dan mengumpulkan poin.',
    'Your customers and the kasbon they still owe. Saved customers can pay later and collect points.',
  ],
  'help.customers.tips': [
    [
      'Tekan tombol + untuk menambah pelanggan.',
      'Ketik nama atau nomor HP di kotak cari.',
      'Utang tiap pelanggan tampil di samping namanya, dan jumlah semuanya di "Kasbon belum dibayar".',
      'Untuk menerima cicilan, ketuk pelanggan lalu isi bagian "Terima pembayaran".',
    ].join('\n'),
    [
      'Press the + button to add a customer.',
      'Type a name or phone number in the search box.',
      'Each customer\'s debt stands beside their name, and the sum under "Unpaid kasbon".',
      'To take a repayment, tap the customer and use "Receive a payment".',
    ].join('\n'),
  ],

  'help.customer.id.title': ['Detail pelanggan', 'Customer details'],
  'help.customer.id.body': [
    'Data satu pelanggan, kasbonnya dan poinnya. Pelanggan yang masih punya utang tidak bisa dihapus, supaya tagihannya tidak hilang.',
    "One customer's details, kasbon and points. A customer who still owes cannot be deleted, so the debt is not lost.",
  ],
  'help.customer.id.tips': [
    [
      'Isi "Nama" dan "No. HP". Nomornya dipakai untuk pesan WhatsApp.',
      '"Batas kasbon" membatasi utangnya. Kolom ini muncul setelah pemilik menyalakan batasnya di "QRIS & rekening".',
      'Saat ia membayar, isi "Jumlah dibayar" lalu tekan "Catat pembayaran".',
      'Kasbon lewat jatuh tempo? Tekan "Tagih lewat WhatsApp".',
      'Kalau membership menyala, pilih "Jenis membership" atau biarkan "Otomatis".',
    ].join('\n'),
    [
      'Fill in "Name" and "Phone". The number is used for WhatsApp messages.',
      '"Kasbon limit" caps their debt. The field shows once the owner turns limits on under "QRIS & bank accounts".',
      'When they pay, fill in "Amount paid" and press "Record payment".',
      'Kasbon is overdue? Press "Chase on WhatsApp".',
      'With membership on, pick a "Membership type" or leave it on "Automatic".',
    ].join('\n'),
  ],

  'help.tables.title': ['Daftar meja', 'Table list'],
  'help.tables.body': [
    'Meja-meja di tempat Anda. Meja yang aktif bisa langsung dipilih di kasir, dan tiap meja punya kode QR sendiri.',
    'The tables in your place. Active tables can be picked at the cashier, and each has a QR code of its own.',
  ],
  'help.tables.tips': [
    [
      '1. Tekan "Tambah meja" untuk mendaftarkan meja.',
      '2. Ketuk meja untuk mengubah nama atau jumlah kursinya.',
      '3. Meja sedang tidak dipakai? Buka mejanya dan matikan "Aktif".',
      '4. Tekan "Cetak semua QR" untuk printer struk, atau "Lembar A4 semua meja" untuk PDF.',
    ].join('\n'),
    [
      '1. Press "Add table" to register a table.',
      '2. Tap a table to change its name or seats.',
      '3. A table is out of use? Open it and turn off "Active".',
      '4. Press "Print all QR" for the receipt printer, or "A4 sheet of all tables" for a PDF.',
    ].join('\n'),
  ],

  'help.tables.id.title': ['Meja baru / ubah meja', 'New table / edit table'],
  'help.tables.id.body': [
    'Nama, kursi dan kode QR satu meja. Meja yang masih punya pesanan terbuka tidak bisa dihapus: bayar atau tutup mejanya dulu.',
    "One table's name, seats and QR code. A table with an open order cannot be deleted: take payment or close the table first.",
  ],
  'help.tables.id.tips': [
    [
      '1. Isi "Nama atau nomor meja". Angka 5 saja menjadi Meja 5.',
      '2. Isi "Jumlah kursi".',
      '3. Biarkan "Aktif" menyala supaya meja muncul di kasir, lalu tekan "Simpan".',
      '4. Buka mejanya lagi untuk "Cetak QR" atau "Lembar A4 (PDF)".',
    ].join('\n'),
    [
      '1. Fill in "Table name or number". A plain 5 becomes Meja 5.',
      '2. Fill in "Seats".',
      '3. Leave "Active" on so the table shows at the cashier, then press "Save".',
      '4. Open the table again for "Print QR" or "A4 sheet (PDF)".',
    ].join('\n'),
  ],

  'help.coupons.title': ['Kupon', 'Coupons'],
  'help.coupons.body': [
    'Kupon memberi potongan lewat kode. Satu transaksi memakai satu kupon, dan tidak digabung dengan diskon manual atau diskon member.',
    'A coupon gives a discount through a code. A sale takes one coupon, never together with a manual or member discount.',
  ],
  'help.coupons.tips': [
    [
      'Tekan "Tambah kupon" untuk membuat kupon, atau ketuk kupon untuk mengubahnya.',
      'Di keranjang, kasir menekan "Pakai kupon" lalu mengetik atau memilih kodenya.',
      'Matikan sakelar kupon untuk menghentikannya sementara.',
      'Hanya kupon "Aktif" yang bisa dipakai. Lainnya "Nonaktif", "Belum mulai", "Kedaluwarsa" atau "Habis".',
    ].join('\n'),
    [
      'Press "Add coupon" to make one, or tap a coupon to change it.',
      'In the cart, the cashier presses "Use a coupon" and types or picks the code.',
      "Turn off a coupon's switch to pause it.",
      'Only an "Active" coupon works. The others are "Off", "Not started", "Expired" or "Used up".',
    ].join('\n'),
  ],

  'help.coupon.id.title': ['Kupon baru / ubah kupon', 'New coupon / edit coupon'],
  'help.coupon.id.body': [
    'Atur kode, besar potongan dan syarat satu kupon. Perubahan tidak memengaruhi transaksi yang sudah memakainya.',
    "Set one coupon's code, discount and conditions. Changes do not touch sales that have already used it.",
  ],
  'help.coupon.id.tips': [
    [
      'Isi "Kode kupon" atau tekan "Buat kode acak", lalu isi "Nama kupon".',
      'Pilih "Jenis potongan", rupiah atau persen, lalu isi besarnya.',
      'Isi "Minimal belanja" dan "Masa berlaku" kalau kuponnya bersyarat.',
      '"Batas pemakaian total" dan "Batas per pelanggan" membatasi berapa kali kupon dipakai.',
      'Matikan "Kupon aktif" untuk menghentikan pemakaiannya.',
    ].join('\n'),
    [
      'Fill in "Coupon code" or press "Make a random code", then fill in "Coupon name".',
      'Choose the "Discount type", rupiah or percent, and enter its size.',
      'Set "Minimum purchase" and "Valid for" if the coupon has conditions.',
      '"Limit in total" and "Limit per customer" cap how often it is used.',
      'Turn off "Coupon is on" to stop it from being used.',
    ].join('\n'),
  ],

  'help.membership-types.title': ['Jenis membership', 'Membership types'],
  'help.membership-types.body': [
    'Tingkat member seperti Silver atau Gold, masing-masing dengan diskonnya. Diskon member tidak digabung dengan kupon atau diskon manual.',
    'Member tiers such as Silver or Gold, each with its discount. A member discount is never added to a coupon or a manual discount.',
  ],
  'help.membership-types.tips': [
    [
      'Di "Jenis baru", isi "Nama jenis" dan "Diskon (%)", lalu tekan "Tambah".',
      'Isi "Total belanja untuk naik otomatis" supaya pelanggan naik tingkat sendiri.',
      'Untuk menentukannya sendiri, buka pelanggannya dan pilih "Jenis membership".',
      'Diskonnya berlaku otomatis begitu pelanggan dipilih di keranjang.',
    ].join('\n'),
    [
      'Under "New type", fill in "Type name" and "Discount (%)", then press "Add".',
      'Fill in "Total spend to move up automatically" so customers move up by themselves.',
      'To assign one yourself, open the customer and pick their "Membership type".',
      'The discount applies as soon as the customer is picked in the cart.',
    ].join('\n'),
  ],

  'help.settings.title': ['Pengaturan', 'Settings'],
  'help.settings.body': [
    'Pengaturan aplikasi dan data toko. Bagian pertama mengatur tampilan, bahasa, PIN dan akun kasir; bagian kedua cadangan, data contoh dan versi.',
    "Settings for the app and your shop's data. The first part has appearance, language, PIN and cashier accounts; the second has backups, demo data and the version.",
  ],
  'help.settings.tips': [
    [
      'Toko baru? Mulai dari tab terakhir, Menu: "Edit toko", "Pajak & biaya layanan", lalu "Printer & struk".',
      'Baris "Cadangkan & pulihkan data" bertanda "Belum pernah" sampai Anda membuat cadangan pertama.',
      '"Isi data contoh" untuk mencoba aplikasi. Kalau toko sudah berisi, data Anda dihapus dan diganti, jadi cadangkan dulu.',
    ].join('\n'),
    [
      'New shop? Start on the last tab, Menu: "Edit shop", "Tax & service charge", then "Printer & receipt".',
      'The "Back up & restore data" row is marked "Never" until you make your first backup.',
      '"Load demo data" is for trying the app. If the shop has data, it is deleted and replaced, so back up first.',
    ].join('\n'),
  ],

  'help.settings.shop.title': ['Pengaturan toko', 'Shop settings'],
  'help.settings.shop.body': [
    'Nama, logo dan kontak toko Anda. Semuanya muncul di struk, jadi tulis seperti yang ingin dibaca pembeli.',
    "Your shop's name, logo and contact details. They appear on receipts, so write them the way customers should read them.",
  ],
  'help.settings.shop.tips': [
    [
      'Pilih foto untuk "Logo toko". Latar putih atau transparan paling jelas saat dicetak.',
      '"Nama toko" dan "Nama pemilik" wajib diisi.',
      '"No. HP / WhatsApp" dan "Alamat" dicetak di bagian atas struk.',
      'Tekan "Simpan" setelah selesai.',
    ].join('\n'),
    [
      'Pick a picture for the "Shop logo". A white or transparent background prints best.',
      '"Shop name" and "Owner name" are required.',
      '"Phone / WhatsApp" and "Address" are printed at the top of the receipt.',
      'Press "Save" when you are done.',
    ].join('\n'),
  ],

  'help.settings.tax.title': ['Pajak & biaya layanan', 'Tax & service charge'],
  'help.settings.tax.body': [
    'Atur PPN, biaya layanan dan pembulatan tunai. Perubahan hanya berlaku untuk transaksi berikutnya, yang lama tidak dihitung ulang.',
    'Set VAT, the service charge and cash rounding. Changes apply to later sales only; past sales are not recalculated.',
  ],
  'help.settings.tax.tips': [
    [
      'Nyalakan "Pakai PPN", lalu isi "Persen PPN".',
      'Nyalakan "Biaya layanan" dan isi persennya kalau toko Anda memungutnya.',
      'Nyalakan "Harga sudah termasuk pajak" kalau pajak tidak boleh menambah harga yang tertera.',
      '"Pembulatan tunai" hanya membulatkan pembayaran tunai, bukan QRIS, transfer atau kasbon.',
    ].join('\n'),
    [
      'Turn on "Charge VAT", then fill in "VAT percent".',
      'Turn on "Service charge" and enter its percentage if your shop charges one.',
      'Turn on "Prices already include tax" if tax must not be added on top of your prices.',
      '"Cash rounding" rounds cash payments only, not QRIS, transfers or kasbon.',
    ].join('\n'),
  ],

  'help.settings.printer.title': ['Printer & struk', 'Printer & receipt'],
  'help.settings.printer.body': [
    'Sambungkan printer struk dan atur kapan struk dicetak. Tanpa printer pun, struk tetap bisa dibagikan sebagai gambar atau teks.',
    'Connect a receipt printer and choose when receipts print. Without a printer, receipts can still be shared as a picture or text.',
  ],
  'help.settings.printer.tips': [
    [
      'Di HP: nyalakan printer dan pasangkan dulu di pengaturan Bluetooth HP.',
      'Tekan "Pilih printer", pilih printernya di jendela browser, lalu ketuk namanya. Di aplikasi komputer, langsung pilih dari daftar.',
      'Samakan "Lebar kertas" dengan gulungan Anda, lalu tekan "Cetak percobaan".',
      'Nyalakan "Cetak struk otomatis" supaya struk keluar setiap transaksi selesai.',
      '"Cetak logo di struk" menambahkan logo toko. Susunan struk diatur di "Tampilan struk".',
    ].join('\n'),
    [
      "On a phone: turn the printer on and pair it in the phone's Bluetooth settings first.",
      'Press "Choose printer", pick it in the browser\'s window, then tap its name. In the desktop app, pick it from the list.',
      'Match "Paper width" to your roll, then press "Test print".',
      'Turn on "Print receipts automatically" to get a receipt after every sale.',
      '"Print the logo on receipts" adds your logo. What the receipt shows is set under "Receipt layout".',
    ].join('\n'),
  ],

  'help.settings.payments.title': ['QRIS & rekening', 'QRIS & bank accounts'],
  'help.settings.payments.body': [
    'Gambar QRIS dan rekening yang ditunjukkan ke pembeli saat membayar, serta aturan kasbon. Uangnya masuk langsung ke rekening Anda, tidak lewat aplikasi.',
    'The QRIS image and accounts shown to customers when they pay, and the rules for kasbon. The money goes straight to your account, not through the app.',
  ],
  'help.settings.payments.tips': [
    [
      'Di "QRIS toko", foto atau pilih gambar QRIS dari bank Anda.',
      'Isi "Tambah rekening" dan tekan "Tambah" untuk tiap rekening bank atau e-wallet.',
      '"Jatuh tempo kasbon (hari)" menentukan kapan kasbon dianggap telat.',
      'Di "Batas kasbon pelanggan", pilih apakah kasbon yang melewati batas diberi peringatan atau ditolak.',
    ].join('\n'),
    [
      'Under "Shop\'s QRIS", photograph or pick the QRIS image from your bank.',
      'Fill in "Add account" and press "Add" for each bank account or e-wallet.',
      '"Kasbon due after (days)" decides when kasbon counts as late.',
      'Under "Customer credit limit", choose whether kasbon over the limit gets a warning or is refused.',
    ].join('\n'),
  ],

  'help.settings.appearance.title': ['Tampilan', 'Appearance'],
  'help.settings.appearance.body': [
    'Pilih warna dan gaya aplikasi. Pilihan Anda langsung berlaku, dan tidak mengubah data toko atau struk.',
    "Choose the app's colours and style. Your choice applies at once and changes neither your data nor your receipts.",
  ],
  'help.settings.appearance.tips': [
    [
      'Pilih "Terang", "Gelap" atau "Ikuti HP".',
      '"Palet warna" mengganti warna utama aplikasi.',
      '"Tema kasir" mengganti bentuk tombol, huruf dan susunan produk di kasir.',
    ].join('\n'),
    [
      'Choose "Light", "Dark" or "Match phone".',
      '"Colour palette" changes the app\'s main colour.',
      '"Cashier theme" changes the buttons, the type and how products are laid out at the cashier.',
    ].join('\n'),
  ],

  'help.settings.preferences.title': ['Bahasa', 'Language'],
  'help.settings.preferences.body': [
    'Pilih bahasa aplikasi: Indonesia atau Inggris. Bahasa ini dipakai semua orang yang masuk di perangkat ini.',
    "Choose the app's language: Indonesian or English. It applies to everyone who signs in on this device.",
  ],
  'help.settings.preferences.tips': [
    [
      'Ketuk bahasanya. Layar langsung berganti, tanpa perlu disimpan.',
      'Struk tetap dicetak dalam bahasa Indonesia, dan nama produk Anda tidak diterjemahkan.',
    ].join('\n'),
    [
      'Tap a language. The screen changes at once, with nothing to save.',
      'Receipts still print in Indonesian, and your product names are not translated.',
    ].join('\n'),
  ],

  'help.settings.security.title': ['Keamanan & PIN', 'Security & PIN'],
  'help.settings.security.body': [
    'PIN menjaga data toko dari orang lain. Di sini Anda mengganti PIN pemilik dan mengatur kapan aplikasi terkunci sendiri.',
    "The PIN keeps other people out of your shop's data. Here you change the owner PIN and choose when the app locks itself.",
  ],
  'help.settings.security.tips': [
    [
      'Tekan "Ganti PIN", masukkan PIN sekarang, lalu PIN baru 6 angka dua kali.',
      '"Kunci otomatis" meminta PIN lagi setelah aplikasi ditinggal.',
      '"Kunci saat tidak disentuh" mengunci walau aplikasi masih terbuka.',
      'Simpan kode pemulihan dari saat pertama memakai aplikasi. Kode itu diminta kalau Anda lupa PIN.',
    ].join('\n'),
    [
      'Press "Change PIN", enter the current PIN, then a new 6-digit PIN twice.',
      '"Auto-lock" asks for the PIN again after you leave the app.',
      '"Lock when untouched" locks even while the app is still open.',
      'Keep the recovery code from when you first set up the app. You need it if you forget the PIN.',
    ].join('\n'),
  ],

  'help.settings.membership.title': ['Membership & poin', 'Membership & points'],
  'help.settings.membership.body': [
    'Beri poin dan diskon kepada pelanggan terdaftar. Poin hanya didapat dari transaksi yang langsung lunas; kasbon tidak mendapat poin.',
    'Give saved customers points and discounts. Points come only from sales that are paid in full at once; kasbon earns none.',
  ],
  'help.settings.membership.tips': [
    [
      'Mulai dengan sakelar "Nyalakan membership".',
      'Di "Aturan poin", isi belanja untuk 1 poin dan nilai potongan tiap poin, lalu tekan "Simpan aturan poin".',
      'Buka "Jenis membership" untuk membuat tingkat dan diskonnya.',
      'Pilih pelanggan saat berjualan supaya poinnya bertambah. Poin ditukar di halaman pembayaran.',
    ].join('\n'),
    [
      'Start with the "Turn on membership" switch.',
      'Under "Points rules", enter the spend that earns 1 point and what a point is worth, then press "Save points rules".',
      'Open "Membership types" to make tiers and their discounts.',
      'Pick the customer when you sell so they earn points. Points are spent on the payment page.',
    ].join('\n'),
  ],

  'help.backup.title': ['Cadangkan & pulihkan', 'Backup & restore'],
  'help.backup.body': [
    'Data toko hanya ada di perangkat ini: kalau perangkatnya hilang atau data browser dihapus, toko ikut terhapus. Cadangan baru aman setelah filenya dikirim ke tempat lain.',
    "Your shop's data is only on this device: lose it, or clear the browser's data, and the shop is gone. A backup is safe only once its file has been sent somewhere else.",
  ],
  'help.backup.tips': [
    [
      'Tekan "Cadangkan sekarang", masukkan PIN, lalu simpan filenya. Pertama kali, catat dulu kode yang tampil lalu ulangi.',
      'Kirim file itu ke WhatsApp atau Google Drive Anda sendiri dari folder tempat menyimpannya.',
      'Catat "Kode cadangan" di tempat terpisah. Tanpa kode itu, cadangan tidak bisa dibuka.',
      'Cadangan otomatis menolong saat salah hapus, tetapi ikut hilang bersama perangkatnya.',
      'Tekan "Pulihkan dari file" untuk mengembalikan data atau pindah ke HP baru.',
    ].join('\n'),
    [
      'Press "Back up now", enter your PIN and save the file. The first time, write down the code it shows and repeat.',
      'From the folder you saved it in, send that file to your own WhatsApp or Google Drive.',
      'Write down the "Backup code" and keep it apart. Without it a backup cannot be opened.',
      'Automatic backups help after a mistake, but are lost together with the device.',
      'Press "Restore from a file" to bring data back or move to a new phone.',
    ].join('\n'),
  ],

  'help.restore.title': ['Pulihkan data', 'Restore data'],
  'help.restore.body': [
    'Kembalikan toko dari file cadangan, misalnya di HP baru. Semua data di perangkat ini diganti dengan isi cadangan, dan ini tidak bisa dibatalkan.',
    'Bring a shop back from a backup file, for example on a new phone. All data on this device is replaced by the backup, and this cannot be undone.',
  ],
  'help.restore.tips': [
    [
      'Unduh dulu file cadangan (.zip) ke perangkat ini, lalu tekan "Pilih file cadangan".',
      'Periksa nama toko dan tanggalnya di "Isi cadangan".',
      'Ketik "Kode cadangan" yang berlaku saat file itu dibuat, lalu tekan "Buka dan pulihkan". Cadangan lama meminta PIN-nya.',
      'Setelah selesai, buka aplikasi dengan PIN dari cadangan itu.',
    ].join('\n'),
    [
      'Download the backup file (.zip) to this device first, then press "Choose backup file".',
      'Check the shop\'s name and the date under "Backup contents".',
      'Type the "Backup code" that was in use when the file was made, then press "Unlock and restore". An older backup asks for its PIN.',
      'Afterwards, unlock the app with the PIN from that backup.',
    ].join('\n'),
  ],

  'help.recover-pin.title': ['Pulihkan PIN', 'Recover PIN'],
  'help.recover-pin.body': [
    'Pemilik yang lupa PIN bisa membuat PIN baru dengan kode pemulihan. Data toko tidak berubah.',
    "An owner who has forgotten the PIN can set a new one with the recovery code. The shop's data is not touched.",
  ],
  'help.recover-pin.tips': [
    [
      'Ketik "Kode pemulihan" yang Anda catat saat pertama memakai aplikasi. Ini bukan kode cadangan.',
      'Buat PIN baru 6 angka, lalu ulangi sekali lagi.',
      'Kasir yang lupa PIN meminta PIN baru kepada pemilik.',
    ].join('\n'),
    [
      'Type the "Recovery code" you wrote down when you first set up the app. It is not the backup code.',
      'Choose a new 6-digit PIN, then repeat it.',
      'A cashier who forgot their PIN gets a new one from the owner.',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
