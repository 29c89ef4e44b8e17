/** Help of the pages for work orders, pre-orders and the workshop. */
export const helpWorkOrders = {
  'help.work-orders.title': ['Titipan', 'Work orders'],
  'help.work-orders.body': [
    'Barang pelanggan yang ada di toko: diterima, dikerjakan atau siap diambil. Yang siap ada di atas, lalu urut janji selesai. Yang lewat janji ditandai merah.',
    "Customers' items in the shop: received, in progress or ready. Ready ones come first, then by promised time. Those past their promised time are marked red.",
  ],
  'help.work-orders.tips': [
    [
      'Tekan "Titipan baru" saat pelanggan menitipkan barang.',
      'Ketuk titipan untuk memajukan statusnya atau mencetak tiketnya.',
      'Saat siap, tekan "Kabari lewat WhatsApp". Saat diambil, tekan "Diambil & bayar".',
      '"Lewat janji" berarti pekerjaannya telat. "Belum diambil ... hari" berarti sudah lama siap tetapi belum dijemput.',
    ].join('\n'),
    [
      'Press "New work order" when a customer drops something off.',
      'Tap a work order to move its status on or print its ticket.',
      'When it is ready, press "Tell them on WhatsApp". At pickup, press "Picked up & pay".',
      '"Past the promised time" means the work is late. "Not collected for ... days" means it has been ready for a long time.',
    ].join('\n'),
  ],

  'help.work-order.new.title': ['Titipan baru', 'New work order'],
  'help.work-order.new.body': [
    'Catat pelanggan, layanan dengan jumlah dan harga yang disepakati, janji selesai, DP dan catatan. Jumlah boleh pecahan, misalnya 2,5 kg cucian. Setelah disimpan, tiket bernomor bisa dicetak.',
    'Record the customer, the services with quantity and agreed price, the promised time, a DP and a note. A quantity may be decimal, such as 2.5 kg of laundry. Once saved, a numbered ticket can be printed.',
  ],
  'help.work-order.new.tips': [
    [
      'Pilih pelanggannya.',
      'Pilih layanan, isi "Jumlah" dan "Harga", lalu tekan "Tambahkan ke daftar".',
      'Isi "Janji selesai": tanggal seperti 2026-10-07 dan jam seperti 17:00.',
      'Isi DP dan catatan kalau ada, lalu tekan "Simpan titipan".',
      'DP baru menjadi omzet saat barang diambil dan dibayar.',
    ].join('\n'),
    [
      'Pick the customer.',
      'Pick a service, fill in "Quantity" and "Price", then press "Add to the list".',
      'Fill in "Promised for": a date like 2026-10-07 and a time like 17:00.',
      'Add a DP and a note if there are any, then press "Save work order".',
      'The DP counts as sales only when the item is picked up and paid.',
    ].join('\n'),
  ],

  'help.work-order.id.title': ['Detail titipan', 'Work order'],
  'help.work-order.id.body': [
    'Status, layanan, DP dan sisa bayar satu titipan. Satu tombol memajukan statusnya. Saat diambil, keranjang terbuka dan DP dipotong dari tagihan.',
    "One work order's status, services, DP and amount left. One button moves its status on. At pickup the cart opens with the DP taken off.",
  ],
  'help.work-order.id.tips': [
    [
      'Tekan "Mulai dikerjakan", lalu "Tandai siap diambil" setelah selesai.',
      'Tekan "Kabari lewat WhatsApp" supaya pelanggan tahu barangnya siap.',
      'Tekan "Cetak tiket" untuk pelanggan. Nomornya dipakai saat mengambil.',
      'Tekan "Diambil & bayar" saat diambil. Sisanya boleh dibayar dengan kasbon.',
      '"Batalkan titipan" mengembalikan DP, kecuali bagian yang ditahan aturan toko.',
    ].join('\n'),
    [
      'Press "Start work", then "Mark ready for pickup" when it is done.',
      'Press "Tell them on WhatsApp" to let the customer know it is ready.',
      'Press "Print ticket" for the customer. Its number is used at pickup.',
      'Press "Picked up & pay" at pickup. The rest may go on kasbon.',
      '"Cancel work order" gives the DP back, except for what the shop\'s rule keeps.',
    ].join('\n'),
  ],

  'help.work-orders.title.preorder': ['Pesanan (PO)', 'Pre-orders (PO)'],
  'help.work-orders.body.preorder': [
    'Pesanan yang belum diambil atau diantar: diterima, disiapkan atau siap. Yang siap ada di atas, lalu urut tanggal ambil. Yang lewat tanggal ambil ditandai merah.',
    'Orders not yet picked up or delivered: received, being prepared or ready. Ready ones come first, then by pickup date. Those past their pickup date are marked red.',
  ],
  'help.work-orders.tips.preorder': [
    [
      '1. Tekan "Pesanan baru" saat pelanggan memesan untuk nanti, misalnya kue ulang tahun atau nasi kotak.',
      '2. Ketuk pesanan untuk memajukan statusnya atau menekan "Cetak bukti pesanan".',
      '3. Saat siap, tekan "Kabari lewat WhatsApp". Saat diserahkan, tekan "Diambil/diantar & bayar".',
      'Pembeli yang langsung membawa barangnya tetap dilayani di tab Kasir.',
    ].join('\n'),
    [
      '1. Press "New pre-order" when a customer orders ahead, such as a birthday cake or rice boxes.',
      '2. Tap an order to move its status on or press "Print order slip".',
      '3. When it is ready, press "Tell them on WhatsApp". On handing it over, press "Picked up/delivered & pay".',
      'Walk-in sales still go through the Cashier tab.',
    ].join('\n'),
  ],

  'help.work-order.new.title.preorder': ['Pesanan (PO) baru', 'New pre-order (PO)'],
  'help.work-order.new.body.preorder': [
    'Catat pelanggan, produk dengan jumlah dan harga yang disepakati, kapan diambil atau diantar, DP, dan catatan seperti tulisan di kue atau alamat antar. Setelah disimpan, bukti pesanan bernomor bisa dicetak.',
    'Record the customer, the products with quantity and agreed price, when it is picked up or delivered, the DP, and a note such as the text on a cake or the address. Once saved, a numbered order slip can be printed.',
  ],
  'help.work-order.new.tips.preorder': [
    [
      '1. Pilih pelanggannya.',
      '2. Pilih produk, isi jumlah dan harganya, lalu tekan "Tambahkan ke daftar".',
      '3. Isi "Tanggal ambil": tanggal seperti 2026-10-07 dan jam seperti 10:00.',
      '4. Isi DP dan catatan, lalu tekan "Simpan pesanan".',
      'DP belum menjadi omzet sampai pesanan diambil dan dibayar.',
    ].join('\n'),
    [
      '1. Pick the customer.',
      '2. Pick a product, fill in its quantity and price, then press "Add to the list".',
      '3. Fill in "Pickup date": a date like 2026-10-07 and a time like 10:00.',
      '4. Add the DP and a note, then press "Save pre-order".',
      'The DP is not sales until the order is picked up and paid.',
    ].join('\n'),
  ],

  'help.work-order.id.title.preorder': ['Detail pesanan', 'Pre-order'],
  'help.work-order.id.body.preorder': [
    'Status, produk, DP dan sisa bayar satu pesanan. Satu tombol memajukan statusnya, dan pelanggan bisa dikabari lewat WhatsApp saat siap. Saat diambil, keranjang terbuka dan DP dipotong dari tagihan.',
    "One order's status, products, DP and amount left. One button moves its status on, and the customer can be told on WhatsApp when it is ready. At pickup the cart opens with the DP taken off.",
  ],
  'help.work-order.id.tips.preorder': [
    [
      '1. Tekan "Mulai disiapkan", lalu "Tandai siap diambil/diantar".',
      '2. Tekan "Kabari lewat WhatsApp" supaya pelanggan tahu pesanannya siap.',
      '3. Tekan "Diambil/diantar & bayar" saat diserahkan.',
      'Tekan "Cetak bukti pesanan" untuk pelanggan. Nomornya dipakai saat mengambil.',
      'Sisanya boleh kasbon. "Batalkan pesanan" mengembalikan DP.',
    ].join('\n'),
    [
      '1. Press "Start preparing", then "Mark ready for pickup/delivery".',
      '2. Press "Tell them on WhatsApp" to let the customer know it is ready.',
      '3. Press "Picked up/delivered & pay" when you hand it over.',
      'Press "Print order slip" for the customer. Its number is used at pickup.',
      'The rest may go on kasbon. "Cancel pre-order" gives the DP back.',
    ].join('\n'),
  ],

  'help.work-orders.title.bengkel': ['Servis', 'Services'],
  'help.work-orders.body.bengkel': [
    'Kendaraan yang ada di bengkel: diterima, dikerjakan, atau selesai dan siap diambil. Yang siap ada di atas, dan yang lewat perkiraan selesai ditandai merah.',
    'Vehicles in the workshop: received, in progress, or done and ready for pickup. Ready ones come first, and those past their estimate are marked red.',
  ],
  'help.work-orders.tips.bengkel': [
    [
      'Tekan "Servis baru" saat pelanggan datang, lalu cari plat nomornya.',
      'Ketuk servis untuk memajukan statusnya atau menekan "Cetak nota servis".',
      'Sparepart tanpa servis dijual di tab Kasir.',
    ].join('\n'),
    [
      'Press "New service" when a customer arrives, then search for the plate.',
      'Tap a service to move its status on or press "Print service note".',
      'Parts without a service are sold on the Cashier tab.',
    ].join('\n'),
  ],

  'help.work-order.new.title.bengkel': ['Servis baru', 'New service'],
  'help.work-order.new.body.bengkel': [
    'Pilih kendaraan dari plat nomornya, dan pemiliknya terisi sendiri. Catat keluhan dan km masuk, tambahkan jasa dan sparepart dengan harga yang disepakati, lalu pilih mekanik dan isi DP.',
    'Choose the vehicle by its plate, and its owner fills in. Note the complaint and the odometer, add labour and parts at the agreed price, then pick the mechanic and enter a DP.',
  ],
  'help.work-order.new.tips.bengkel': [
    [
      'Plat belum terdaftar? Tambahkan langsung bersama pemiliknya, lalu tekan "Simpan & pakai".',
      'Stok sparepart baru berkurang saat servis dibayar.',
      'Harga boleh diubah untuk servis ini saja.',
    ].join('\n'),
    [
      'Plate not registered? Add it on the spot with its owner, then press "Save & use".',
      'The stock of parts goes down only when the service is paid.',
      'Prices can be changed for this service alone.',
    ].join('\n'),
  ],

  'help.work-order.id.title.bengkel': ['Nota servis', 'Service note'],
  'help.work-order.id.body.bengkel': [
    'Kendaraan, keluhan, jasa, sparepart, DP dan sisa bayar satu servis. Saat servis selesai, jadwal berikutnya disimpan untuk pengingat. Saat diambil, keranjang terbuka dan DP dipotong.',
    "One service's vehicle, complaint, labour, parts, DP and amount left. When it is done, the next service date is stored for the reminder. At pickup the cart opens with the DP taken off.",
  ],
  'help.work-order.id.tips.bengkel': [
    [
      'Tekan "Kabari lewat WhatsApp" saat kendaraan siap diambil.',
      'Sisa tagihan boleh dibayar dengan kasbon.',
      'Sparepart yang diretur dengan "Kembalikan barang ke stok" masuk stok lagi.',
    ].join('\n'),
    [
      'Press "Tell them on WhatsApp" when the vehicle is ready.',
      'The rest of the bill may go on kasbon.',
      'A part returned with "Put the items back in stock" goes back into stock.',
    ].join('\n'),
  ],

  'help.vehicles.title': ['Kendaraan', 'Vehicles'],
  'help.vehicles.body': [
    'Semua kendaraan pelanggan, dicari dari plat atau pemiliknya. Yang lewat atau dekat jadwal servis ada di atas, ditandai merah dan kuning.',
    "All your customers' vehicles, found by plate or owner. Those past or close to their service date come first, marked red and yellow.",
  ],
  'help.vehicles.tips': [
    [
      'Ketik sebagian plat nomor untuk menemukannya dengan cepat.',
      'Ketuk kendaraan untuk melihat riwayat dan jadwal servis berikutnya.',
      'Kendaraan baru juga bisa ditambahkan dari "Servis baru".',
    ].join('\n'),
    [
      'Type part of the plate to find it fast.',
      'Tap a vehicle for its history and its next service.',
      'New vehicles can also be added from "New service".',
    ].join('\n'),
  ],

  'help.vehicle.id.title': ['Kendaraan', 'Vehicle'],
  'help.vehicle.id.body': [
    'Data satu kendaraan: pemilik, plat, merk, km terakhir, jadwal servis berikutnya, dan riwayat semua servisnya lengkap dengan jasa, sparepart dan totalnya.',
    "One vehicle's owner, plate, make, last odometer and next service date, and the history of all its services with labour, parts and totals.",
  ],
  'help.vehicle.id.tips': [
    [
      'Tekan "Servis baru" saat kendaraan ini masuk lagi.',
      'Jadwal servis berikutnya bisa diubah atau dikosongkan di sini.',
      'Kirim pengingat WhatsApp saat jadwalnya sudah dekat.',
    ].join('\n'),
    [
      'Press "New service" when this vehicle comes in again.',
      'The next service date can be changed or cleared here.',
      'Send a WhatsApp reminder when the date is near.',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
