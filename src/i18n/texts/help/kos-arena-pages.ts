/** Help of the pages for rooms and tenants, and for stations billed by time. */
export const helpKosArena = {
  'help.kos.title': ['Kamar & penyewa', 'Rooms & tenants'],
  'help.kos.body': [
    'Semua kamar dan penyewanya: terisi, kosong atau diperbaiki. Tiap halaman ini dibuka, tagihan bulanan yang sudah waktunya dibuat otomatis.',
    'Every room and its tenant: occupied, vacant or under repair. Each time this page opens, the monthly bills that are due are made.',
  ],
  'help.kos.tips': [
    [
      'Kamar merah berarti penyewanya punya tagihan yang lewat jatuh tempo.',
      'Ketuk kamar terisi untuk melihat penyewa dan tagihannya, atau kamar kosong untuk mengubahnya.',
      'Mulai dengan "Tambah kamar", lalu "Check-in penyewa".',
    ].join('\n'),
    [
      'A red room has a tenant with a bill past its due date.',
      'Tap an occupied room for its tenant and bills, or a vacant one to edit it.',
      'Start with "Add room", then "Check in a tenant".',
    ].join('\n'),
  ],

  'help.kos.bills.title': ['Tagihan sewa', 'Rent bills'],
  'help.kos.bills.body': [
    'Tagihan sewa yang belum lunas, yang telat di atas, dan yang sudah dibayar. Tagihan dibuat sekali per periode, tidak pernah dobel.',
    'Unpaid rent bills with the late ones first, and those already paid. A bill is made once per period, never twice.',
  ],
  'help.kos.bills.tips': [
    [
      'Ketuk tagihan untuk menerima pembayaran atau mengingatkan penyewa.',
      'Tekan "Buat tagihan bulan ini" untuk membuat semua tagihan bulan ini lebih awal.',
    ].join('\n'),
    [
      'Tap a bill to take payment or remind the tenant.',
      'Press "Make this month\'s bills" to make all of this month\'s bills ahead of time.',
    ].join('\n'),
  ],

  'help.kos.room.id.title': ['Kamar', 'Room'],
  'help.kos.room.id.body': [
    'Nama, harga sewa, fasilitas dan status satu kamar. Harganya menjadi harga awal saat penyewa check-in.',
    "One room's name, rent, facilities and status. Its price is the starting rent when a tenant checks in.",
  ],
  'help.kos.room.id.tips': [
    [
      'Kamar berstatus "Perbaikan" tidak menerima check-in.',
      'Sudah ada calon penyewa? Tekan "Simpan & check-in penyewa".',
      'Kamar yang sedang ditempati tidak bisa dihapus.',
    ].join('\n'),
    [
      'A room set to "Under repair" takes no check-in.',
      'A tenant is already waiting? Press "Save & check in a tenant".',
      'A room with a tenant cannot be deleted.',
    ].join('\n'),
  ],

  'help.kos.check-in.title': ['Check-in penyewa', 'Check in a tenant'],
  'help.kos.check-in.body': [
    'Catat penyewa baru di kamar kosong, dengan sewa, tanggal tagihan dan jaminannya. Periksa tagihan pertamanya sebelum menyimpan.',
    'Move a new tenant into a vacant room, with their rent, billing day and deposit. Check the first bill before you save.',
  ],
  'help.kos.check-in.tips': [
    [
      '"Tanggal tagihan" 29 sampai 31 jatuh di hari terakhir pada bulan yang lebih pendek.',
      'Masuk di tengah periode? Nyalakan "Bulan pertama dihitung per hari".',
      'Jaminan tunai penyewa baru masuk ke laci kasir yang sedang buka, dan bukan omzet.',
    ].join('\n'),
    [
      'A "Billing day" of 29 to 31 falls on the last day of a shorter month.',
      'Moving in mid-period? Turn on "Charge the first month by the day".',
      "A new tenant's cash deposit goes into the open cash drawer, and is not sales.",
    ].join('\n'),
  ],

  'help.kos.contract.id.title': ['Penyewa', 'Tenant'],
  'help.kos.contract.id.body': [
    'Data satu penyewa: kamar, sewa, jaminan, tunggakan dan semua tagihannya. Ketuk tagihan untuk membukanya.',
    "One tenant's room, rent, deposit, arrears and all their bills. Tap a bill to open it.",
  ],
  'help.kos.contract.id.tips': [
    [
      '"Ubah harga" berlaku untuk tagihan mulai tanggal yang Anda pilih.',
      '"Pindah kamar" hanya bisa ke kamar yang kosong.',
      'Tekan "Check-out" saat penyewa keluar.',
    ].join('\n'),
    [
      '"Change rent" applies to bills from the date you choose.',
      '"Move rooms" works only to an empty room.',
      'Press "Check-out" when the tenant leaves.',
    ].join('\n'),
  ],

  'help.kos.bill.id.title': ['Tagihan', 'Bill'],
  'help.kos.bill.id.body': [
    'Tagihan satu periode sewa. Pembayarannya dicatat sebagai penjualan biasa, jadi masuk ke kas shift dan laporan.',
    "The bill for one period of rent. Payments are recorded as normal sales, so they reach the shift's cash and the reports.",
  ],
  'help.kos.bill.id.tips': [
    [
      'Tambahkan listrik atau air lewat "Biaya tambahan" sebelum ada pembayaran.',
      'Tekan "Terima pembayaran". Kalau dibayar sebagian, sisanya menjadi kasbon penyewa.',
      'Pesan dari "Ingatkan lewat WhatsApp" menyebutkan rekening dan QRIS toko.',
    ].join('\n'),
    [
      'Add electricity or water with "Extra charge" before anything is paid.',
      'Press "Take payment". After a part payment, the rest is the tenant\'s kasbon.',
      'The message of "Remind on WhatsApp" mentions your bank accounts and QRIS.',
    ].join('\n'),
  ],

  'help.kos.checkout.id.title': ['Check-out', 'Check-out'],
  'help.kos.checkout.id.body': [
    'Akhiri sewa dan kosongkan kamarnya. Tunggakan dan kerusakan dibayar dari jaminan, lalu sisanya dikembalikan ke penyewa.',
    'End the tenancy and free the room. Arrears and damage are paid from the deposit, and the rest is handed back.',
  ],
  'help.kos.checkout.id.tips': [
    [
      'Isi "Potongan kerusakan" kalau ada yang harus diperbaiki.',
      'Yang tidak tertutup jaminan tetap tercatat sebagai utang penyewa.',
      'Periksa rinciannya, lalu tekan "Check-out & kosongkan kamar".',
    ].join('\n'),
    [
      'Fill in "Damage deduction" if something needs repair.',
      'What the deposit cannot cover stays owed.',
      'Check the breakdown, then press "Check out & free the room".',
    ].join('\n'),
  ],

  'help.arena.title': ['Papan stasiun', 'Station board'],
  'help.arena.body': [
    'Status tiap stasiun dan biaya yang sedang berjalan. Paket yang hampir habis ditandai, dan HP bergetar sekali. Waktunya tersimpan, jadi tetap benar walau aplikasi ditutup.',
    "Each station's state and its running cost. A package that is running out is flagged, and the phone vibrates once. Times are stored, so they stay right even if the app is closed.",
  ],
  'help.arena.tips': [
    [
      'Ketuk stasiun yang "Siap" untuk mulai main.',
      'Ketuk stasiun yang "Dipakai" untuk menambah jajan atau waktu, atau menyelesaikannya.',
      'Sesi yang sudah berhenti tetapi belum dibayar ada di "Menunggu bayar".',
    ].join('\n'),
    [
      'Tap a station that is "Ready" to start play.',
      'Tap one that is "In use" to add snacks or time, or to finish.',
      'Sessions that have stopped but are not paid stand under "Waiting for payment".',
    ].join('\n'),
  ],

  'help.arena.id.title': ['Sesi main', 'Play session'],
  'help.arena.id.body': [
    'Waktu yang berjalan, rincian biayanya dan jajan satu sesi. "Selesai & bayar" menghentikan waktu, mengosongkan stasiun dan membawa tagihannya ke keranjang.',
    'One session\'s running clock, its time charge and its snacks. "Stop & pay" stops the clock, frees the station and takes the bill to the cart.',
  ],
  'help.arena.id.tips': [
    [
      '"Pindah" membawa waktunya ke stasiun lain. Mulai saat itu tarif stasiun baru yang berlaku.',
      '"Jeda" menghentikan waktu, dan stasiunnya tetap terpakai.',
      'Stok jajan baru berkurang saat dibayar.',
    ].join('\n'),
    [
      '"Move" takes the time along to another station, whose rate applies from then on.',
      '"Pause" stops the clock and keeps the station.',
      'The stock of snacks goes down when they are paid.',
    ].join('\n'),
  ],

  'help.arena.start.title': ['Mulai main', 'Start play'],
  'help.arena.start.body': [
    'Pilih "Main bebas" yang dihitung dari lama main, atau paket dengan lama dan harga tetap. Nama pemain boleh dikosongkan.',
    'Choose "Open play", charged by the time played, or a package with a fixed length and price. The player\'s name may stay empty.',
  ],
  'help.arena.start.tips': [
    [
      'Waktu yang melewati paket ditagih dengan tarif per jam.',
      'Pembulatan waktu diatur pemilik di "Stasiun & tarif".',
      'Kalau stasiunnya sudah dipesan, pilih siapa yang main. "Orang lain" tidak mengubah pesanan itu dan DP-nya.',
    ].join('\n'),
    [
      'Time beyond a package is charged at the hourly rate.',
      'The owner sets how time is rounded under "Stations & rates".',
      'On a station that is booked, choose who is playing. "Someone else" leaves that booking and its DP alone.',
    ].join('\n'),
  ],

  'help.arena.reserve.title': ['Pesan tempat', 'Book a station'],
  'help.arena.reserve.body': [
    'Pesan stasiun untuk nanti: isi waktu, lama main, nama dan DP. Pesanannya muncul di kartu stasiun satu jam sebelumnya.',
    "Book a station for later: enter the time, length, name and DP. The booking shows on the station's card one hour before.",
  ],
  'help.arena.reserve.tips': [
    [
      'DP dipakai lebih dulu untuk membayar tagihannya.',
      'Pesanan yang waktunya bertabrakan di satu stasiun ditolak.',
    ].join('\n'),
    [
      'The DP pays the bill first.',
      'Overlapping bookings on one station are refused.',
    ].join('\n'),
  ],

  'help.arena.stations.title': ['Stasiun & tarif', 'Stations & rates'],
  'help.arena.stations.body': [
    'Atur stasiun, tarif per jam dan paket. Waktu dihitung per menit atau dibulatkan ke atas per 15, 30 atau 60 menit. Minimal tagihan dan peringatan paket juga diatur di sini.',
    'Set up stations, hourly rates and packages. Time is billed by the minute or rounded up to 15, 30 or 60 minutes. The minimum charge and the package warning are set here too.',
  ],
  'help.arena.stations.tips': [
    [
      'Mengubah tarif tidak mengubah harga sesi yang sedang berjalan.',
      'Paket bisa dibatasi untuk satu kelompok stasiun.',
    ].join('\n'),
    [
      'Changing a rate never reprices a running session.',
      'A package can be limited to one group of stations.',
    ].join('\n'),
  ],

  'help.arena.station.id.title': ['Stasiun', 'Station'],
  'help.arena.station.id.body': [
    'Nama, kelompok dan tarif per jam satu stasiun. "Tarif kedua" berlaku di jam tertentu, misalnya mulai 18:00, atau di akhir pekan. Main yang melewati batasnya dihitung per bagian.',
    'One station\'s name, group and hourly rate. A "Second rate" applies at certain hours, such as from 18:00, or at weekends. Play across the boundary is billed in parts.',
  ],
  'help.arena.station.id.tips': [
    [
      'Pilih "Rusak" selama stasiun tidak bisa dipakai.',
      'Sampai jam 24:00 berarti sampai tengah malam.',
    ].join('\n'),
    [
      'Choose "Out of order" while the station cannot be used.',
      'Until 24:00 means until midnight.',
    ].join('\n'),
  ],

  'help.arena.package.id.title': ['Paket', 'Package'],
  'help.arena.package.id.body': [
    'Paket adalah lama main tetap dengan harga tetap, untuk semua stasiun atau satu kelompok. Paket juga dipakai oleh "Tambah waktu".',
    'A package is a fixed length of play at a fixed price, for every station or one group. "Add time" uses packages too.',
  ],
  'help.arena.package.id.tips': [
    [
      'Nama yang dikosongkan diisi dari lamanya, misalnya Paket 2 jam.',
      'Menghapus paket tidak mengubah sesi yang sedang berjalan.',
    ].join('\n'),
    [
      'An empty name is made from its length, such as Paket 2 jam.',
      'Deleting a package leaves running sessions unchanged.',
    ].join('\n'),
  ],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
