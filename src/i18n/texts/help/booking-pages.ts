/** Help of the pages for the kitchen, queues, appointments, sessions and reminders. */
export const helpBooking = {
  'help.ticket.title': ['Tiket dapur', 'Kitchen ticket'],
  'help.ticket.body': [
    'Tiket dapur memberi tahu dapur meja atau nomor antreannya, jenis pesanan, dan tiap menu dengan varian, tambahan dan catatannya. Harga tidak dicetak, dan hanya menu yang belum dikirim yang muncul.',
    'The kitchen ticket tells the kitchen the table or queue number, the order type, and each item with its variant, add-ons and notes. Prices are not printed, and only unsent items appear.',
  ],
  'help.ticket.tips': [
    [
      'Tekan "Cetak tiket" untuk mencetaknya di printer Bluetooth.',
      'Tanpa printer, tunjukkan layar ini ke dapur lalu tekan "Tandai sudah dikirim".',
      'Kalau meja menambah pesanan, tiket berikutnya hanya berisi menu yang baru.',
    ].join('\n'),
    [
      'Press "Print ticket" to print it on the Bluetooth printer.',
      'Without a printer, show this screen to the kitchen and press "Mark as sent".',
      'When a table orders more, the next ticket lists only the new items.',
    ].join('\n'),
  ],

  'help.antrean.title': ['Antrean', 'Queue'],
  'help.antrean.body': [
    'Penjualan hari ini yang mendapat nomor antrean: bungkus, antar atau tanpa meja. Tandai "Siap" saat selesai dibuat dan "Sudah diambil" saat diserahkan.',
    'Today\'s sales that took a queue number: takeaway, delivery or no table. Mark each "Ready" when it is made and "Picked up" when it is handed over.',
  ],
  'help.antrean.tips': [
    [
      'Tekan "Siap" saat pesanan jadi. Pesanan yang siap naik ke atas.',
      'Panggil nomornya, serahkan, lalu tekan "Sudah diambil".',
      'Pesanan yang langsung diserahkan bisa ditandai diambil tanpa ditandai siap dulu.',
      'Pesanan makan di meja tidak masuk daftar ini.',
      'Tiap hari daftar mulai kosong dan nomor mulai lagi dari 1.',
    ].join('\n'),
    [
      'Press "Ready" when an order is made. Ready orders move to the top.',
      'Call its number, hand it over and press "Picked up".',
      'An order handed over at the counter can be marked picked up without being marked ready.',
      'Dine-in tables are not listed here.',
      'Each day the list starts empty and the numbers start again at 1.',
    ].join('\n'),
  ],

  'help.settings.booking.title': ['Cara kerja & petugas', 'Working mode & staff'],
  'help.settings.booking.body': [
    'Atur cara toko melayani pelanggan. Menu dan tombol di kasir mengikuti cara kerja yang dipilih, dan data tidak hilang saat diganti.',
    "Set how your shop serves its customers. The menu and the cashier's buttons follow the working mode, and no data is lost when you switch.",
  ],
  'help.settings.booking.tips': [
    [
      '1. Pilih "Cara kerja toko" yang paling cocok.',
      '2. Isi "Jumlah kursi / bay": berapa pelanggan bisa dilayani bersamaan.',
      '3. Tulis nama petugas, satu per baris.',
      '4. Untuk janji temu, pilih di "Jadwal bentrok" apakah bentrok hanya diperingatkan atau ditolak.',
      '5. Di "Tidak datang & pembatalan", atur apakah DP dikembalikan atau ditahan, lalu tekan "Simpan".',
    ].join('\n'),
    [
      '1. Choose what fits best under "How the shop works".',
      '2. Fill in "Chairs / bays": how many customers can be served at once.',
      '3. Write the staff names, one per line.',
      '4. For appointments, choose under "Double booking" whether a clash is only warned about or refused.',
      '5. Under "No-show & cancellation", set whether the DP goes back or is kept, then press "Save".',
    ].join('\n'),
  ],

  'help.settings.booking.title.laundry': ['Petugas', 'Staff'],
  'help.settings.booking.body.laundry': [
    'Petugas yang menerima atau mengerjakan cucian. Namanya dipilih di keranjang dan saat titipan baru, lalu laporan menampilkan omzet per petugas. Daftar ini boleh kosong.',
    'The staff who take in or handle the laundry. They are picked in the cart and on a new work order, and reports show the sales of each. The list may stay empty.',
  ],
  'help.settings.booking.tips.laundry': [
    [
      'Tulis satu nama petugas per baris.',
      'Tanpa nama, kasir tidak menampilkan pilihan petugas.',
    ].join('\n'),
    [
      'Write one staff name per line.',
      'Without names, the cashier shows no choice of staff.',
    ].join('\n'),
  ],

  'help.settings.booking.title.bengkel': ['Mekanik & servis', 'Mechanics & service'],
  'help.settings.booking.body.bengkel': [
    'Nama mekanik, dan jarak servis berkala dalam bulan dan km. Jarak ini mengisi jadwal servis berikutnya saat sebuah servis selesai.',
    "Your mechanics' names, and the regular service interval in months and km. The interval fills in the next service date when a service is done.",
  ],
  'help.settings.booking.tips.bengkel': [
    [
      'Di "Nama mekanik", tulis satu nama per baris.',
      'Isi 0 di "Jarak servis (bulan)" kalau tidak perlu pengingat servis.',
    ].join('\n'),
    [
      'Under "Mechanic names", write one name per line.',
      'Enter 0 under "Service interval (months)" for no service reminders.',
    ].join('\n'),
  ],

  'help.settings.booking.title.rental': ['Aturan sewa', 'Rental rules'],
  'help.settings.booking.body.rental': [
    'Aturan untuk barang yang telat kembali, dan untuk deposit sewa yang batal atau tidak diambil.',
    'The rules for items that come back late, and for the deposit of a booking that is canceled or never collected.',
  ],
  'help.settings.booking.tips.rental': [
    [
      'Isi "Toleransi telat (menit)". Telat selama itu atau kurang tidak kena denda.',
      'Di "Tidak datang & pembatalan", atur apakah deposit dikembalikan atau ditahan, lalu tekan "Simpan".',
    ].join('\n'),
    [
      'Fill in "Late grace (minutes)". Being that late or less costs no fee.',
      'Under "No-show & cancellation", set whether the deposit goes back or is kept, then press "Save".',
    ].join('\n'),
  ],

  'help.settings.booking.title.agen': ['Kurir antar', 'Delivery couriers'],
  'help.settings.booking.body.agen': [
    'Nama kurir yang mengantar pesanan. Kurir dipilih di daftar antaran, yang juga menjumlahkan antaran tiap kurir.',
    "The couriers who deliver your orders. They are picked in the list of deliveries, which also sums up each courier's load.",
  ],
  'help.settings.booking.tips.agen': [
    [
      'Di "Daftar kurir", tulis satu nama per baris, lalu tekan "Simpan".',
      'Tanpa nama, antaran tidak menampilkan pilihan kurir.',
    ].join('\n'),
    [
      'Under "Couriers", write one name per line, then press "Save".',
      'Without names, deliveries show no choice of courier.',
    ].join('\n'),
  ],

  'help.settings.booking.title.bangunan': ['Kurir antar', 'Delivery couriers'],
  'help.settings.booking.body.bangunan': [
    'Nama sopir atau kurir yang mengantar barang. Namanya dipilih di daftar antaran, yang juga menjumlahkan antaran tiap orang.',
    "The drivers or couriers who deliver your goods. They are picked in the list of deliveries, which also sums up each one's load.",
  ],
  'help.settings.booking.tips.bangunan': [
    [
      'Di "Daftar kurir", tulis satu nama per baris, lalu tekan "Simpan".',
      'Tanpa nama, antaran tidak menampilkan pilihan kurir.',
    ].join('\n'),
    [
      'Under "Couriers", write one name per line, then press "Save".',
      'Without names, deliveries show no choice of courier.',
    ].join('\n'),
  ],

  'help.queue.title': ['Antrean', 'Queue'],
  'help.queue.body': [
    'Pelanggan yang menunggu dan yang sedang dilayani, urut nomor. Nomor mulai lagi dari 1 setiap pagi.',
    'Customers who are waiting or being served, in number order. Numbers start again at 1 every morning.',
  ],
  'help.queue.tips': [
    [
      '1. Tekan "Antrean baru" saat pelanggan datang.',
      '2. Tekan "Mulai" saat gilirannya tiba.',
      '3. Tekan "Selesai". Keranjang terbuka berisi layanannya, siap dibayar.',
      '4. Pelanggan pergi? Tekan "Batalkan".',
      '5. Kalau ada sisa dari hari sebelumnya, tekan "Tutup antrean kemarin".',
    ].join('\n'),
    [
      '1. Press "New ticket" when a customer arrives.',
      '2. Press "Start" when it is their turn.',
      '3. Press "Done". The cart opens with the service, ready to be paid.',
      '4. The customer left? Press "Cancel".',
      '5. If tickets from earlier days are still open, press "Close earlier tickets".',
    ].join('\n'),
  ],

  'help.queue.new.title': ['Antrean baru', 'New queue ticket'],
  'help.queue.new.body': [
    'Masukkan pelanggan ke antrean hari ini. Nomornya diberikan otomatis, dan pembayarannya nanti setelah dilayani.',
    "Put a customer in today's queue. The number is given automatically, and they pay after being served.",
  ],
  'help.queue.new.tips': [
    [
      '1. Isi "Nama pelanggan" kalau perlu. Boleh dikosongkan.',
      '2. Pilih "Layanan", dan variannya kalau ada ukuran atau jenis kendaraan.',
      '3. Pilih petugas dan tulis catatan kalau perlu.',
      '4. Tekan "Ambil nomor antrean".',
    ].join('\n'),
    [
      '1. Fill in "Customer name" if you like. It may stay empty.',
      '2. Pick the "Service", and its variant for a size or vehicle type.',
      '3. Pick who serves and add a note if needed.',
      '4. Press "Give a queue number".',
    ].join('\n'),
  ],

  'help.appointments.title': ['Janji temu', 'Appointments'],
  'help.appointments.body': [
    'Janji temu per hari, urut jam. Janji yang melebihi jumlah kursi ditandai bentrok. Saat janji dicatat, kursi penuh atau petugas yang sudah punya janji diperingatkan atau ditolak, sesuai pengaturan.',
    'Appointments by day, in order of time. More appointments than chairs are marked as a clash. When you book, full chairs or a staff member who is already booked get a warning or are refused, as the settings say.',
  ],
  'help.appointments.tips': [
    [
      'Pindah hari dengan panah, dan kembali dengan "Hari ini".',
      'Tekan "Janji baru" untuk mencatat janji di hari yang tampil.',
      'Ketuk janji untuk mengubah, menyelesaikan atau membatalkannya.',
      'Jumlah kursi dan aturan bentrok diatur di "Cara kerja & petugas" pada tab Menu.',
    ].join('\n'),
    [
      'Change the day with the arrows, and come back with "Today".',
      'Press "New appointment" to book one on the day shown.',
      'Tap an appointment to change, finish or cancel it.',
      'Chairs and the clash rule are set under "Working mode & staff" on the Menu tab.',
    ].join('\n'),
  ],

  'help.appointment.id.title': ['Detail janji', 'Appointment'],
  'help.appointment.id.body': [
    'Satu janji: pelanggan, layanan, waktu, petugas, DP dan catatan. Jam selesainya mengikuti lama layanan. Saat diselesaikan, keranjang terbuka dan DP dipotong dari tagihan.',
    'One appointment: customer, service, time, staff, DP and note. Its end follows the length of the service. Finishing it opens the cart with the DP taken off.',
  ],
  'help.appointment.id.tips': [
    [
      'Pilih pelanggan dan "Layanan".',
      'Isi "Tanggal" seperti 2026-10-06 dan "Jam" seperti 14:00.',
      'Isi "DP (uang muka)" kalau ada, lalu tekan "Simpan janji".',
      'Pada harinya, tekan "Ingatkan lewat WhatsApp", lalu "Selesai & bayar" setelah dilayani.',
      'DP belum menjadi omzet sampai dibayar. Kalau batal atau tidak datang, DP kembali, kecuali aturan toko menahannya.',
    ].join('\n'),
    [
      'Pick the customer and the "Service".',
      'Fill in "Date" like 2026-10-06 and "Time" like 14:00.',
      'Fill in "Down payment (DP)" if there is one, then press "Save appointment".',
      'On the day, press "Remind on WhatsApp", then "Done & pay" once they are served.',
      "The DP is not sales until the bill is paid. On a cancellation or no-show it goes back, unless the shop's rule keeps it.",
    ].join('\n'),
  ],

  'help.sessions.title': ['Sesi', 'Sessions'],
  'help.sessions.body': [
    'Sesi adalah jadwal dengan jam dan jumlah kursi tetap, misalnya kelas atau sewa studio. Daftarnya per hari, dengan jumlah kursi yang terisi.',
    'A session is a slot with a fixed time and number of seats, such as a class or a studio rental. They are listed by day, with the seats taken.',
  ],
  'help.sessions.tips': [
    [
      'Pindah hari dengan panah, dan kembali dengan "Ke hari ini".',
      'Tekan "Sesi baru", atau isi jadwal mingguan di halaman layanannya supaya sesi dibuat otomatis.',
      'Ketuk sesi untuk mendaftarkan peserta, menerima pembayaran atau membatalkannya.',
      'Sesi yang "Penuh" tidak menerima peserta lagi, tetapi pelanggan bisa masuk daftar tunggu.',
    ].join('\n'),
    [
      'Change the day with the arrows, and come back with "Go to today".',
      'Press "New session", or set a weekly schedule on the service so sessions are made for you.',
      'Tap a session to book customers, charge them or cancel it.',
      'A "Full" session takes no more customers, but they can join the waitlist.',
    ].join('\n'),
  ],

  'help.session.id.title': ['Sesi baru / ubah sesi', 'New session / edit session'],
  'help.session.id.body': [
    'Pilih layanan, tanggal, jam mulai dan jumlah kursi, lalu daftarkan pelanggan. Satu pendaftaran memakai satu kursi atau lebih.',
    'Pick the service, date, start time and seats, then book customers. Each booking takes one seat or more.',
  ],
  'help.session.id.tips': [
    [
      'Isi data sesinya, lalu tekan "Simpan sesi".',
      'Di "Tambah peserta", pilih pelanggan dan jumlah kursinya, lalu tekan "Daftarkan".',
      '"Hadir & bayar" membuka keranjang sebanyak kursi yang dipesan.',
      'Sesi penuh? Tekan "Masuk daftar tunggu". Saat ada kursi, tekan "Kabari kursi kosong" lalu "Pindahkan ke sesi".',
      '"Tidak datang" dan "Batalkan" mengosongkan kursinya. Jumlah kursi tidak bisa kurang dari yang terisi.',
    ].join('\n'),
    [
      'Fill in the session, then press "Save session".',
      'Under "Add customer", pick the customer and their seats, then press "Book".',
      '"Arrived & pay" opens the cart with as many seats as were booked.',
      'Session full? Press "Join the waitlist". When a seat is free, press "Tell them a seat is free" and "Move into the session".',
      '"No-show" and "Cancel" free the seats. The number of seats cannot go below those taken.',
    ].join('\n'),
  ],

  'help.reminders.title': ['Pengingat besok', 'Tomorrow’s reminders'],
  'help.reminders.body': [
    'Janji temu, peserta sesi dan sewa yang jatuh tempo besok, masing-masing dengan pesan WhatsApp yang siap kirim. Yang sudah diingatkan ditandai, supaya tidak ada yang dikirimi dua kali.',
    'Appointments, session bookings and rentals due tomorrow, each with a ready WhatsApp message. Those already reminded are marked, so nobody gets two.',
  ],
  'help.reminders.tips': [
    [
      'Buka halaman ini sekali sehari, misalnya sebelum tutup.',
      'Tekan "Ingatkan". WhatsApp terbuka dengan pesannya, tinggal dikirim.',
      '"Kirim semua" membuka pelanggan satu per satu. Yang sudah ditandai "Terkirim" bisa diulang dengan "Kirim lagi".',
      'Pelanggan tanpa nomor HP baru bisa diingatkan setelah nomornya diisi.',
    ].join('\n'),
    [
      'Open this page once a day, for example before closing.',
      'Press "Remind". WhatsApp opens with the message filled in, ready to send.',
      '"Send all" goes through the customers one by one. One marked "Sent" can be repeated with "Send again".',
      'A customer without a phone number cannot be reminded until you add it.',
    ].join('\n'),
  ],

  'help.reminders.title.kos': ['Pengingat besok', 'Tomorrow’s reminders'],
  'help.reminders.body.kos': [
    'Tagihan sewa yang sudah telat atau jatuh tempo dalam tiga hari, masing-masing dengan pesan WhatsApp yang siap kirim. Yang sudah diingatkan ditandai, supaya tidak dikirimi dua kali.',
    'Rent bills that are late or due within three days, each with a ready WhatsApp message. Those already reminded are marked, so nobody gets two.',
  ],
  'help.reminders.tips.kos': [
    [
      'Tekan "Ingatkan" untuk satu penyewa, atau "Kirim semua" untuk semuanya bergiliran.',
      'Yang sudah ditandai "Terkirim" bisa diulang dengan "Kirim lagi".',
      'Penyewa tanpa nomor HP baru bisa diingatkan setelah nomornya diisi.',
    ].join('\n'),
    [
      'Press "Remind" for one tenant, or "Send all" for all of them in turn.',
      'One marked "Sent" can be repeated with "Send again".',
      'A tenant without a phone number cannot be reminded until you add it.',
    ].join('\n'),
  ],

  'help.reminders.title.bengkel': ['Pengingat servis', 'Service reminders'],
  'help.reminders.body.bengkel': [
    'Kendaraan yang jadwal servisnya sampai besok atau sudah lewat paling lama sebulan, masing-masing dengan pesan WhatsApp yang siap kirim. Yang sudah diingatkan ditandai, supaya tidak dikirimi dua kali.',
    'Vehicles due for service by tomorrow or overdue by up to a month, each with a ready WhatsApp message. Those already reminded are marked, so none is sent twice.',
  ],
  'help.reminders.tips.bengkel': [
    [
      'Tekan "Ingatkan" untuk satu pelanggan, atau "Kirim semua" untuk semuanya bergiliran.',
      'Jadwal servis berikutnya disimpan saat Anda menekan "Servis selesai".',
      'Pelanggan tanpa nomor HP tidak bisa diingatkan.',
    ].join('\n'),
    [
      'Press "Remind" for one customer, or "Send all" for all of them in turn.',
      'The next service date is set when you press "Service done".',
      'Customers without a phone number cannot be reminded.',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
