/** Help of the pages for rentals, containers, deliveries and building materials. */
export const helpRentalTrade = {
  'help.rentals.title': ['Sewa', 'Rentals'],
  'help.rentals.body': [
    'Semua barang yang dipesan atau sedang disewa. Bagian "Jatuh tempo" berisi yang terlambat atau harus kembali hari ini, dihitung tiap halaman dibuka. Deposit yang dipegang akan dikembalikan, jadi bukan omzet.',
    'Everything that is booked or out. The "Due" section lists what is late or due back today, worked out each time the page opens. Deposits held are given back later, so they are not sales.',
  ],
  'help.rentals.tips': [
    [
      '1. Periksa "Jatuh tempo" lebih dulu.',
      '2. Tekan "Sewa baru" untuk mencatat sewa.',
      '3. Saat pelanggan datang mengambil, buka sewanya dan tekan "Sudah diambil".',
      '4. Tekan "Ingatkan lewat WhatsApp" untuk yang hampir atau sudah terlambat.',
      '5. Saat dikembalikan, buka sewanya dan tekan "Barang kembali". Yang tidak diambil ada di "Jatuh tempo", yang hilang di "Hilang".',
    ].join('\n'),
    [
      '1. Check "Due" first.',
      '2. Press "New rental" to record a rental.',
      '3. When the customer comes for it, open the rental and press "Picked up".',
      '4. Press "Remind on WhatsApp" for one that is almost or already late.',
      '5. When it comes back, open the rental and press "Item returned". Never-collected ones are under "Due", lost ones under "Lost".',
    ].join('\n'),
  ],

  'help.rental.new.title': ['Sewa baru', 'New rental'],
  'help.rental.new.body': [
    'Pilih barang, pelanggan, jumlah unit, waktu mulai dan lama sewa. Biaya sewa, deposit dan unit yang tersedia dihitung sambil Anda mengisi. Deposit diterima sekarang, sewanya dibayar saat barang kembali.',
    'Pick the item, customer, units, start and length. The rent, deposit and free units are worked out as you type. The deposit is taken now, and the rent is paid at return.',
  ],
  'help.rental.new.tips': [
    [
      '1. Pilih barangnya, lalu pelanggannya.',
      '2. Isi "Jumlah unit", tanggal seperti 2026-10-05, jam seperti 09:30, dan lama sewanya.',
      '3. Periksa biaya sewa, deposit dan unit tersedia. Unit yang disewa di waktu yang sama tidak bisa dipesan.',
      '4. Pilih caranya di "Deposit diterima lewat".',
      '5. Tekan "Simpan sewa".',
    ].join('\n'),
    [
      '1. Pick the item, then the customer.',
      '2. Fill in "Units", a date like 2026-10-05, a time like 09:30, and the length.',
      '3. Check the rent, deposit and free units. Units that are out at the same time cannot be booked.',
      '4. Choose a method under "Deposit taken by".',
      '5. Press "Save rental".',
    ].join('\n'),
  ],

  'help.rental.id.title': ['Detail sewa', 'Rental'],
  'help.rental.id.body': [
    'Waktu, biaya, deposit dan status satu sewa. Dari sini Anda menandai barang diambil, mencatat pengembalian, membatalkan pesanan yang tidak diambil atau mengirim pengingat WhatsApp.',
    "One rental's period, rent, deposit and status. From here you mark it picked up, record the return, cancel a booking that was never collected or send a WhatsApp reminder.",
  ],
  'help.rental.id.tips': [
    [
      '1. Tekan "Sudah diambil" saat barang dibawa pelanggan.',
      '2. Tekan "Perpanjang" kalau sewanya ditambah.',
      '3. Tekan "Barang kembali" saat barang dikembalikan.',
      '4. Tidak jadi? Tekan "Batalkan sewa" atau "Tidak diambil". Deposit kembali, kecuali yang ditahan aturan toko.',
      '5. "Hilang / tidak dikembalikan" menagih sewanya dan menutupnya dengan deposit.',
      '6. Tekan "Ingatkan lewat WhatsApp" menjelang jatuh tempo.',
    ].join('\n'),
    [
      '1. Press "Picked up" when the customer takes the item.',
      '2. Press "Extend" if they keep it longer.',
      '3. Press "Item returned" when it comes back.',
      '4. Never collected? Press "Cancel rental" or "Not picked up". The deposit goes back, except for what the shop\'s rule keeps.',
      '5. "Lost / not returned" bills the rent and settles it with the deposit.',
      '6. Press "Remind on WhatsApp" as the due time nears.',
    ].join('\n'),
  ],

  'help.rental.return.id.title': ['Barang kembali', 'Item returned'],
  'help.rental.return.id.body': [
    'Halaman ini menghitung keterlambatan, denda dan ganti rugi. Denda dan ganti rugi dipotong dari deposit, sisanya kembali ke pelanggan. Sewanya dibayar sekarang sebagai penjualan biasa.',
    'This page works out lateness, the late fee and damage. Fee and damage come out of the deposit, and the rest goes back to the customer. The rent is paid now as an ordinary sale.',
  ],
  'help.rental.return.id.tips': [
    [
      '1. Periksa lama sewa dan keterlambatannya. Selama masih dalam toleransi, tidak ada denda.',
      '2. Ada yang rusak? Isi "Ganti rugi kerusakan", dengan catatan dan fotonya.',
      '3. Baca rinciannya bersama pelanggan.',
      '4. Pilih caranya di "Bayar dengan", atau nyalakan "Catat sebagai kasbon".',
      '5. Tekan "Selesaikan pengembalian". Struknya memuat masa sewa dan deposit yang dikembalikan.',
    ].join('\n'),
    [
      '1. Check the length and the lateness. Within the grace time there is no late fee.',
      '2. Something is broken? Fill in "Damage", with a note and a photo.',
      '3. Go through the breakdown with the customer.',
      '4. Choose a method under "Pay with", or turn on "Put on kasbon".',
      '5. Press "Finish return". The receipt shows the rental period and the deposit given back.',
    ].join('\n'),
  ],

  'help.containers.title': ['Kemasan beredar', 'Containers out'],
  'help.containers.body': [
    'Pelanggan yang membawa pulang kemasan baru, berapa yang masih dipegang, dan jaminannya. Jaminan adalah uang titipan yang dikembalikan saat kemasan kembali, bukan omzet.',
    'Customers who took new containers home, how many they still hold, and their deposit. The deposit is held for them and given back when the container returns; it is not sales.',
  ],
  'help.containers.tips': [
    [
      '1. Cari pelanggannya di daftar.',
      '2. Tekan "Kembalikan kosong" saat kemasan kembali. Jaminan dikembalikan per unit.',
      '3. Sudah lama belum kembali? Tekan "Ingatkan lewat WhatsApp".',
      '4. Tidak akan kembali? Tekan "Hilang / jaminan hangus". Jaminannya menjadi pendapatan toko.',
      '5. Kosong menumpuk? Tekan "Tukar ke depot". Pinjaman yang sudah beres ada di "Riwayat peminjaman selesai".',
    ].join('\n'),
    [
      '1. Find the customer in the list.',
      '2. Press "Return empties" when containers come back. The deposit goes back per unit.',
      '3. Out for a long time? Press "Remind on WhatsApp".',
      '4. Never coming back? Press "Lost / forfeit deposit". The deposit becomes shop income.',
      '5. Empties piling up? Press "Swap at the depot". Finished loans are under "Closed loans".',
    ].join('\n'),
  ],

  'help.depot.title': ['Tukar ke depot', 'Swap at the depot'],
  'help.depot.body': [
    'Catat kemasan kosong yang dibawa ke depot atau agen besar dan kembali berisi. Yang kosong berkurang dan stok isi bertambah sebanyak itu, dan semuanya tercatat di riwayat stok.',
    'Record empties that go to the depot or a bigger agent and come back full. The empties go down and the full stock goes up by the same number, and the stock history records it.',
  ],
  'help.depot.tips': [
    [
      '1. Pilih barangnya.',
      '2. Isi "Jumlah kosong yang ditukar", paling banyak sejumlah yang kosong di toko.',
      '3. Tekan "Tukar ... kosong jadi isi".',
    ].join('\n'),
    [
      '1. Pick the item.',
      '2. Fill in "Empties swapped", never more than the shop has.',
      '3. Press "Swap ... empties for full".',
    ].join('\n'),
  ],

  'help.deliveries.title': ['Antaran', 'Deliveries'],
  'help.deliveries.body': [
    'Pesanan yang harus diantar. Antaran dimulai saat pembayaran dengan sakelar "Antar", alamat dan ongkosnya, dan tetap di sini sampai ditandai "Sudah diantar". Pesanan kasbon juga bisa diantar.',
    'The orders to deliver. A delivery starts at payment with the "Deliver" switch, the address and the fee, and stays here until it is marked "Delivered". Kasbon orders can be delivered too.',
  ],
  'help.deliveries.tips': [
    [
      '1. Nyalakan "Antar" saat pembayaran. Pesanannya muncul di "Belum diantar".',
      '2. Tekan "Ubah" untuk memilih kurir dan jam antar. "Per kurir" menjumlahkan bawaan tiap kurir.',
      '3. Kabari pelanggan lewat "WhatsApp", atau ketuk pesanan untuk rincian dan struknya.',
      '4. Tekan "Sudah diantar" saat barang sampai. Pesanan pindah ke "Sudah diantar hari ini".',
      '5. Tidak sampai? Tekan "Gagal diantar", lalu "Antar lagi" saat dicoba lagi.',
    ].join('\n'),
    [
      '1. Turn on "Deliver" at payment. The order then shows under "To deliver".',
      '2. Press "Edit" to set the courier and time. "By courier" sums up each courier\'s load.',
      '3. Tell the customer with "WhatsApp", or tap the order for its details and receipt.',
      '4. Press "Delivered" when the goods arrive. The order moves under "Delivered today".',
      '5. It did not arrive? Press "Delivery failed", and later "Deliver again".',
    ].join('\n'),
  ],

  'help.surat-jalan.id.title': ['Surat jalan', 'Delivery note'],
  'help.surat-jalan.id.body': [
    'Surat jalan memuat nomor, pelanggan, alamat, sopir, kendaraan, serta barang dan jumlahnya tanpa harga. Di bawahnya ada tempat tanda tangan pengirim dan penerima.',
    'A delivery note carries its number, the customer, address, driver and vehicle, and the items and quantities without prices. Below are places for the sender and the receiver to sign.',
  ],
  'help.surat-jalan.id.tips': [
    [
      'Isi "Sopir / kurir" dan "Nomor kendaraan", lalu tekan "Simpan data pengiriman".',
      'Nomornya dibuat sekali dan tetap sama saat dicetak ulang.',
      'Nama proyek diambil dari catatan penjualan.',
    ].join('\n'),
    [
      'Fill in "Driver / courier" and "Vehicle plate", then press "Save delivery details".',
      'The number is made once and stays the same on reprints.',
      'The project name comes from the note of the sale.',
    ].join('\n'),
  ],

  'help.tempo.title': ['Tempo proyek', 'Project credit'],
  'help.tempo.body': [
    'Kontraktor, mandor dan pelanggan lain yang membeli dengan tempo dan belum lunas, dirinci per proyek. Limit dan tagihan yang lewat jatuh tempo ikut terlihat.',
    'Contractors, foremen and other customers who bought on credit and have not paid in full, split by project. Credit limits and bills past their due date show too.',
  ],
  'help.tempo.tips': [
    [
      'Ketuk pelanggan untuk mencatat cicilan atau pelunasan.',
      'Saat menjual dengan tempo, tulis nama proyeknya di "Catatan / nama proyek".',
      '"Batas kasbon" diisi di halaman pelanggan, setelah pemilik menyalakan batasnya di "QRIS & rekening".',
    ].join('\n'),
    [
      'Tap a customer to record an instalment or a full payment.',
      'When you sell on credit, write the project\'s name in "Note / project name".',
      'The "Kasbon limit" is set on the customer\'s page, once the owner turns limits on under "QRIS & bank accounts".',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
