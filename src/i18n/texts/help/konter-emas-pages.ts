/** Help of the pages of the agent's counter and the gold shop. */
export const helpKonterEmas = {
  'help.konter.title': ['Konter', 'Counter'],
  'help.konter.body': [
    'Pendapatan dan jumlah transaksi hari ini, tombol cepat untuk tiap jenis transaksi, saldo tiap akun (bank agen, server pulsa, e-wallet) dan daftar transaksi hari ini.',
    "Today's income and count, a quick button for each type of transaction, the balance of every account (agent bank, top-up server, e-wallet) and today's transactions.",
  ],
  'help.konter.tips': [
    [
      'Lakukan transaksinya di aplikasi bank atau server seperti biasa, lalu catat di sini.',
      'Akun bergaris warna peringatan saldonya di bawah batas, dan perlu di-top up.',
      'Ketuk transaksi untuk mencetak atau mengirim buktinya.',
    ].join('\n'),
    [
      'Do the transaction in the bank or server app as usual, then record it here.',
      'An account outlined in the warning colour is below its warning level and needs a top-up.',
      'Tap a transaction to print or send its slip.',
    ].join('\n'),
  ],

  'help.konter.new.title': ['Catat transaksi konter', 'Record a counter transaction'],
  'help.konter.new.body': [
    'Pilih jenisnya, ketik nominal, lalu simpan. Biaya admin mengikuti tarif, dan produk pulsa bisa dipilih dari daftar harga. Saldo dan kas laci langsung berubah.',
    'Pick the type, key in the amount and save. The fee follows your tiers, and top-up products can be picked from the price list. The balance and the drawer cash move at once.',
  ],
  'help.konter.new.tips': [
    [
      '"Tarik tunai": saldo rekening agen bertambah, dan uang keluar dari laci.',
      'Transfer, setor tunai, pulsa dan token: pelanggan membayar ke laci, dan saldo akun berkurang.',
      '"Biaya admin" boleh diubah untuk transaksi ini saja.',
    ].join('\n'),
    [
      '"Cash withdrawal": the agent account goes up, and cash leaves the drawer.',
      'Transfer, deposit, phone credit and token: the customer pays into the drawer, and the account goes down.',
      'The "Admin fee" can be changed for this transaction alone.',
    ].join('\n'),
  ],

  'help.konter.id.title': ['Bukti transaksi', 'Transaction slip'],
  'help.konter.id.body': [
    'Bukti ini memuat jenis, tujuan, nominal, biaya admin, nomor referensi dan waktunya. Ini catatan toko, bukan bukti resmi bank. Transaksi yang salah bisa dibatalkan dengan PIN pemilik.',
    "The slip shows the type, destination, amount, admin fee, reference number and time. It is the shop's own note, not an official bank receipt. A wrong transaction can be canceled with the owner PIN.",
  ],
  'help.konter.id.tips': [
    [
      'Tekan "Cetak bukti" untuk printer struk, atau kirim sebagai gambar atau teks lewat WhatsApp.',
      '"Batalkan transaksi" mengembalikan saldo dan kas laci. Catatannya tetap tersimpan.',
    ].join('\n'),
    [
      'Press "Print slip" for the receipt printer, or send it as a picture or text on WhatsApp.',
      '"Cancel transaction" puts the balance and the drawer cash back. The record is kept.',
    ].join('\n'),
  ],

  'help.konter.history.title': ['Riwayat konter', 'Counter history'],
  'help.konter.history.body': [
    'Semua transaksi konter dalam satu hari, termasuk yang dibatalkan, yang tampil dicoret. Pindah hari dengan panah.',
    'Every counter transaction of one day, including canceled ones, which are struck through. Move between days with the arrows.',
  ],
  'help.konter.history.tips': [
    [
      'Ketuk transaksi untuk melihat atau mencetak buktinya.',
      'Laporan lengkapnya ada di tab Laporan: "Semua laporan", bagian "Konter".',
    ].join('\n'),
    [
      'Tap a transaction to see or print its slip.',
      'The full reports are on the Reports tab: "All reports", under "Counter".',
    ].join('\n'),
  ],

  'help.konter.accounts.title': ['Akun saldo', 'Balance accounts'],
  'help.konter.accounts.body': [
    'Uang Anda di luar laci: rekening bank agen, deposit server pulsa dan e-wallet. Saldo adalah saldo awal ditambah semua mutasinya.',
    'Your money outside the drawer: the agent bank account, the top-up server deposit and e-wallets. A balance is the opening balance plus every movement.',
  ],
  'help.konter.accounts.tips': [
    [
      'Tekan "Tambah akun saldo" dan isi "Saldo awal" sesuai yang tampil di aplikasinya sekarang.',
      'Isi batas peringatan supaya Anda tahu kapan harus top up.',
    ].join('\n'),
    [
      'Press "Add balance account" and enter as "Opening balance" what its app shows now.',
      'Set a warning level so you know when to top up.',
    ].join('\n'),
  ],

  'help.konter.account.id.title': ['Saldo akun', 'Account balance'],
  'help.konter.account.id.body': [
    'Saldo dan mutasi satu akun. Top up dari laci atau akun lain, dan cocokkan saldonya kalau berbeda dengan aplikasi bank atau server.',
    "One account's balance and movements. Top it up from the drawer or another account, and match the balance when it differs from the bank or server app.",
  ],
  'help.konter.account.id.tips': [
    [
      '"Top up saldo" dari "Kas laci" mengurangi uang yang seharusnya ada saat tutup kasir.',
      '"Cocokkan saldo" mencatat selisihnya sebagai koreksi, lengkap dengan alasannya.',
    ].join('\n'),
    [
      '"Top up balance" from the "Drawer cash" lowers the cash expected when the shift is closed.',
      '"Match balance" records the difference as a correction, with its reason.',
    ].join('\n'),
  ],

  'help.konter.fees.title': ['Tarif biaya admin', 'Admin fee tiers'],
  'help.konter.fees.body': [
    'Biaya admin tiap jenis transaksi menurut nominalnya, misalnya sampai Rp 1.000.000 adminnya Rp 5.000. Tingkat tanpa batas berlaku untuk nominal di atas tingkat lainnya.',
    'The admin fee of each type of transaction by amount, for example Rp 5.000 up to Rp 1.000.000. A tier without a cap covers amounts above the other tiers.',
  ],
  'help.konter.fees.tips': [
    [
      'Pilih jenis transaksi di atas, lalu isi tingkatnya lewat "Tambah tingkat".',
      'Tanpa tarif, kasir mengetik biaya adminnya sendiri.',
    ].join('\n'),
    [
      'Pick the type at the top, then set its tiers with "Add tier".',
      'Without tiers, the cashier types the fee.',
    ].join('\n'),
  ],

  'help.konter.prices.title': ['Daftar harga PPOB', 'Top-up price list'],
  'help.konter.prices.body': [
    'Produk pulsa, paket data, token dan top up, dengan modal dari server dan harga jualnya. Saat mencatat transaksi, cukup ketuk produknya.',
    'Phone credit, data, token and top-up products, with their cost from the server and their selling price. When you record a transaction, just tap the product.',
  ],
  'help.konter.prices.tips': [
    [
      'Ketuk produk untuk memperbarui modalnya saat harga server berubah.',
      'Tekan lama produk untuk menghapusnya.',
    ].join('\n'),
    [
      "Tap a product to update its cost when the server's price changes.",
      'Press and hold a product to delete it.',
    ].join('\n'),
  ],

  'help.gold.rates.title': ['Harga emas hari ini', "Today's gold rate"],
  'help.gold.rates.body': [
    'Isi harga jual per gram tiap kadar setiap pagi. Harga tiap barang emas adalah berat × harga hari ini + ongkos + permata. Riwayat harganya tetap tersimpan.',
    "Enter the selling rate per gram of each kadar every morning. Every gold item's price is weight × today's rate + making fee + stone. The history of rates stays stored.",
  ],
  'help.gold.rates.tips': [
    [
      'Isi "Harga jual per gram", lalu tekan "Simpan harga hari ini".',
      'Harga beli kembali dihitung dari persen di "Pengaturan emas", atau diketik kalau Anda memilih begitu.',
      'Kalau harga hari ini belum diisi, kasir memintanya sebelum menjual.',
    ].join('\n'),
    [
      'Fill in "Sell rate per gram", then press "Save today\'s rates".',
      'The buyback rate comes from the percentage in "Gold settings", or is typed if you chose that.',
      "If today's rate is not set, the cashier asks for it before selling.",
    ].join('\n'),
  ],

  'help.gold.buyback-new.title': ['Beli emas (buyback)', 'Buy gold (buyback)'],
  'help.gold.buyback-new.body': [
    'Beli emas dari pelanggan. Harganya berat × harga beli kembali − potongan. Emasnya masuk stok sebagai barang second, atau dilebur.',
    'Buy gold from a customer. Its price is weight × buyback rate − deductions. The gold goes into stock as a second-hand piece, or is melted.',
  ],
  'help.gold.buyback-new.tips': [
    [
      '"Nota toko ini": cari nomor nota atau kode barang, berat dan kadarnya terisi sendiri. Emas dari luar diketik.',
      'Membayar dengan "Uang laci" mengurangi uang yang seharusnya ada saat tutup kasir.',
      'Tukar tambah dimulai dari keranjang, lewat "Tukar tambah (emas lama)".',
    ].join('\n'),
    [
      '"This shop\'s receipt": search the receipt number or item code, and weight and kadar fill in. Gold from elsewhere is typed.',
      'Paying with "Drawer cash" lowers the cash expected when the shift is closed.',
      'A trade-in starts from the cart, with "Trade in old gold".',
    ].join('\n'),
  ],

  'help.gold.buybacks.title': ['Riwayat beli kembali', 'Buyback history'],
  'help.gold.buybacks.body': [
    'Semua emas yang dibeli kembali dari pelanggan, yang terbaru di atas. Emas lama dari tukar tambah juga ada di sini.',
    'All the gold bought back from customers, newest first. Old gold from trade-ins is here too.',
  ],
  'help.gold.buybacks.tips': [
    [
      'Ketuk satu baris untuk melihat atau mencetak notanya.',
      'Tekan "Beli emas (buyback)" untuk mencatat pembelian baru.',
    ].join('\n'),
    [
      'Tap a row to see or print its slip.',
      'Press "Buy gold (buyback)" to record a new one.',
    ].join('\n'),
  ],

  'help.gold.buyback.id.title': ['Nota beli kembali', 'Buyback receipt'],
  'help.gold.buyback.id.body': [
    'Nota ini memuat barang, kadar, berat, harga per gram, potongan dan totalnya. Cetak, atau bagikan sebagai gambar.',
    'The slip shows the item, kadar, weight, rate per gram, deductions and total. Print it, or share it as a picture.',
  ],
  'help.gold.buyback.id.tips': [
    [
      'Minta penjual menandatangani nota yang dicetak.',
      'Kalau emasnya dijual lagi, label barang secondnya bisa langsung dicetak.',
    ].join('\n'),
    [
      'Have the seller sign the printed slip.',
      'If the gold is sold again, the label of the second-hand piece can be printed at once.',
    ].join('\n'),
  ],

  'help.gold.settings.title': ['Pengaturan emas', 'Gold settings'],
  'help.gold.settings.body': [
    'Atur kadar yang Anda jual, cara menghitung harga beli kembali, potongan dan pembulatan. Ketentuan beli kembali dicetak di setiap nota emas.',
    'Set the kadars you sell, how the buyback rate is worked out, deductions and rounding. Your buyback terms are printed on every gold receipt.',
  ],
  'help.gold.settings.tips': [
    [
      'Pilih "Persen dari harga jual" supaya harga beli kembali terisi sendiri, atau "Diketik tiap hari".',
      'Pembulatan ke atas ke Rp 1.000 paling umum di toko emas.',
    ].join('\n'),
    [
      'Choose "Percent of the sell rate" so the buyback rate fills itself in, or "Typed every day".',
      'Rounding up to Rp 1.000 is the most common in gold shops.',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
