/*
 * Supplies the troubleshooting answers for renting out items as static data, covering late
 * returns, fees, deposits, unit availability, mistaken steps and reminders. Each entry is tagged
 * with the module rental and the feature rentals, which sets the group apart by data and not by
 * any logic here. Within an entry the steps mostly read as a cause followed by its remedy, so a
 * reader can stop at the one that fits. Some entries add a bilingual note for a limit or a worked
 * amount that belongs to no single step. The route names one screen per entry, even where the
 * steps visit several.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * The entries share one fee rule, so change them together: lateness past the grace is rounded up
 * to whole rate periods, then multiplied by the fee and the units. At Rp 20.000 per day with 2
 * units, 1 hour late counts as 1 day and gives Rp 40.000; 2 days gives the Rp 80.000 quoted in the
 * note. Deposits follow the same pattern, per unit times units, so Rp 50.000 with 3 units is Rp
 * 150.000. The note field is left out where there is nothing to add. The English label "Tomorrow’s
 * reminders" uses a curly apostrophe, so a search with a straight one misses it.
 */
export const RENTAL_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'rental-issue-not-returned',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: { id: 'Penyewa belum mengembalikan barang', en: 'A renter has not brought the item back' },
    steps: {
      id: [
        'Buka Menu > "Sewa" dan ketuk sewa yang "Terlambat". Lihat "Denda sampai sekarang".',
        'Penyewa lupa: tekan "Ingatkan lewat WhatsApp".',
        'Penyewa masih memakainya: tekan "Perpanjang". Waktu tambahan ditagih sebagai sewa, bukan denda.',
        'Barang tidak akan kembali: tekan "Hilang / tidak dikembalikan".',
      ],
      en: [
        'Open Menu > "Rentals" and tap the rental that is "Late". Look at "Late fee so far".',
        'The renter forgot: press "Remind on WhatsApp".',
        'The renter still needs it: press "Extend". The extra time is billed as rent, not as a late fee.',
        'The item will not come back: press "Lost / not returned".',
      ],
    },
    note: {
      id: 'Selama belum kembali, unitnya tetap dihitung sedang disewa.',
      en: 'Until it is back, its units still count as rented out.',
    },
    keywords: 'belum kembali telat terlambat molor kabur penyewa overdue',
  },
  {
    slug: 'rental-issue-no-late-fee',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'settings/booking',
    title: {
      id: 'Barang telat kembali tetapi tidak kena denda',
      en: 'An item came back late but no fee was charged',
    },
    steps: {
      id: [
        'Keterlambatannya masih dalam toleransi: periksa "Toleransi telat (menit)" di Menu > "Aturan sewa".',
        'Barangnya tidak punya denda: ketuk di tab Barang sewa, isi "Denda telat per hari" (atau per jam, per minggu), lalu simpan.',
        'Sewanya pernah diperpanjang: denda baru dihitung setelah "Jatuh tempo" yang baru.',
        'Jam HP salah: betulkan tanggal dan jam di pengaturan HP.',
      ],
      en: [
        'It was within the grace: check "Late grace (minutes)" in Menu > "Rental rules".',
        'The item has no fee: tap it on the Rental items tab, fill in "Late fee per day" (or per hour, per week), then save.',
        'The rental was extended: the fee only counts after the new "Due back" time.',
        "The phone's clock is wrong: correct the date and time in the phone's settings.",
      ],
    },
    note: {
      id: 'Denda yang baru diisi hanya berlaku untuk sewa baru. Untuk sewa yang sudah berjalan, tagih sebagai "Barang manual" di tab Kasir.',
      en: 'A newly entered fee only applies to new rentals. For one already running, charge a "Custom item" on the Cashier tab.',
    },
    keywords: 'denda nol tidak muncul telat terlambat toleransi late fee',
  },
  {
    slug: 'rental-issue-late-fee-too-big',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'settings/booking',
    title: { id: 'Denda telat terlalu besar', en: 'The late fee is too high' },
    steps: {
      id: [
        'Denda dibulatkan ke atas: pada sewa harian, telat 1 jam dihitung 1 hari.',
        'Denda dikalikan jumlah unit: periksa jumlahnya di sewa itu.',
        'Telatnya hanya sebentar: naikkan "Toleransi telat (menit)" di Menu > "Aturan sewa" sebelum menerima barangnya.',
        'Anda sudah mengizinkannya: tekan "Perpanjang" dulu, supaya waktu itu ditagih dengan tarif sewa.',
      ],
      en: [
        'The fee is rounded up: on a daily rental, 1 hour late counts as 1 day.',
        'The fee is multiplied by the units: check their number on that rental.',
        'It is only a little late: raise "Late grace (minutes)" in Menu > "Rental rules" before taking the item back.',
        'You had allowed it: press "Extend" first, so that time is billed at the rental rate.',
      ],
    },
    note: {
      id: 'Denda tidak bisa diketik sendiri. Contoh: denda Rp 20.000 per hari × 2 unit × telat 2 hari = Rp 80.000.',
      en: 'The fee cannot be typed in. Example: a fee of Rp 20.000 per day × 2 units × 2 days late = Rp 80.000.',
    },
    keywords: 'denda mahal kebesaran salah hitung hapus kurangi telat fee',
  },
  {
    slug: 'rental-issue-wrong-deposit',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'products',
    title: { id: 'Jumlah deposit sewa salah', en: "A rental's deposit is the wrong amount" },
    steps: {
      id: [
        'Deposit adalah "Deposit per unit" dikali "Jumlah unit". Periksa dulu jumlah unit di sewa itu.',
        'Angka barangnya salah: ketuk di tab Barang sewa, betulkan "Deposit per unit", lalu simpan. Ini berlaku untuk sewa baru.',
        'Sewanya masih "Dipesan": tekan "Batalkan sewa", lalu catat lagi.',
        'Yang kembali lebih kecil: denda dan kerusakan sudah dipotong, lihat "Dipotong dari deposit".',
      ],
      en: [
        'The deposit is "Deposit per unit" times "Units". First check the units on that rental.',
        'The item\'s figure is wrong: tap it on the Rental items tab, correct "Deposit per unit", then save. This applies to new rentals.',
        'The rental is still "Booked": press "Cancel rental", then record it again.',
        'Less goes back than was paid: late fees and damage came off, see "Taken from the deposit".',
      ],
    },
    keywords: 'deposit jaminan salah kurang lebih beda ubah dp',
  },
  {
    slug: 'rental-issue-no-units',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: {
      id: 'Muncul "Semua unit sudah disewa di waktu itu"',
      en: 'It says "Every unit is rented out at that time"',
    },
    steps: {
      id: [
        'Unitnya dipakai sewa lain di waktu itu: ganti "Tanggal mulai" atau pendekkan "Lama sewa".',
        '"Hanya N unit tersedia di waktu itu": kurangi "Jumlah unit".',
        'Ada sewa "Terlambat": unitnya tertahan untuk semua tanggal. Catat kembali atau perpanjang sewa itu di Menu > "Sewa".',
        'Unit Anda sebenarnya lebih banyak: naikkan "Jumlah unit" barang itu di tab Barang sewa.',
      ],
      en: [
        'Other rentals hold the units at that time: change "Start date" or shorten the "Length".',
        '"Only N unit(s) free at that time": lower the "Units".',
        'A rental is "Late": it holds its units for every date. Record its return or extend it in Menu > "Rentals".',
        'You really own more: raise that item\'s "Units" on the Rental items tab.',
      ],
    },
    note: {
      id: 'Semua sewa yang menyentuh rentang waktu itu dijumlahkan, juga yang berurutan. Sewa yang panjang bisa dicatat sebagai dua sewa pendek.',
      en: 'Every rental that touches the period is added up, even ones that follow each other. A long rental can be recorded as two short ones.',
    },
    keywords: 'unit habis penuh tidak tersedia stok bentrok gagal simpan sewa',
  },
  {
    slug: 'rental-issue-no-items-to-rent',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'products',
    title: { id: 'Muncul "Belum ada barang sewa"', en: 'It says "No rental items yet"' },
    steps: {
      id: [
        'Belum ada barang sama sekali: buka tab Barang sewa dan tekan tombol tambah "Produk".',
        'Barangnya ada tetapi hanya dijual: ketuk barang itu dan nyalakan "Disewakan".',
        '"Disewakan" tidak bisa dinyalakan: hapus dulu varian barang itu.',
        'Isi tarif dan "Jumlah unit", tekan "Simpan", lalu buka "Sewa baru" lagi.',
      ],
      en: [
        'There are no items at all: open the Rental items tab and press the add button "Product".',
        'The item exists but is only sold: tap it and turn on "For rent".',
        '"For rent" cannot be turned on: remove the item\'s variants first.',
        'Fill in the rate and "Units", press "Save", then open "New rental" again.',
      ],
    },
    keywords: 'barang sewa kosong tidak muncul hilang daftar pilih disewakan',
  },
  {
    slug: 'rental-issue-cant-switch-off',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: { id: '"Disewakan" tidak bisa dimatikan', en: '"For rent" cannot be switched off' },
    steps: {
      id: [
        '"Masih ada N sewa yang belum selesai": buka Menu > "Sewa" dan cari sewa barang itu di "Sedang berjalan".',
        'Tutup satu per satu: "Barang kembali" untuk yang sedang disewa, "Batalkan sewa" untuk yang baru dipesan.',
        'Ketuk lagi barangnya di tab Barang sewa, matikan "Disewakan", lalu tekan "Simpan".',
      ],
      en: [
        '"N rentals of this item are still open": open Menu > "Rentals" and find them under "Open rentals".',
        'Close them one by one: "Item returned" for those that are out, "Cancel rental" for those only booked.',
        'Tap the item again on the Rental items tab, turn off "For rent", then press "Save".',
      ],
    },
    keywords: 'matikan berhenti disewakan terkunci jual barang sewa nonaktif',
  },
  {
    slug: 'rental-issue-undo',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: {
      id: 'Sewa salah dicatat atau tombolnya salah tekan',
      en: 'A rental was recorded wrongly or the wrong button was pressed',
    },
    steps: {
      id: [
        'Masih "Dipesan": tekan "Batalkan sewa", lalu catat lagi dengan benar.',
        'Sudah diambil dan lamanya kurang: tekan "Perpanjang". Lama sewa tidak bisa dipendekkan.',
        'Telanjur "Sudah diambil": tutup dengan "Barang kembali", lalu kembalikan tagihannya dengan "Retur barang" di tab Transaksi.',
        'Telanjur dicatat hilang: naikkan lagi "Jumlah unit" barang itu di tab Barang sewa.',
      ],
      en: [
        'Still "Booked": press "Cancel rental", then record it again correctly.',
        'Picked up and too short: press "Extend". A rental cannot be shortened.',
        '"Picked up" by mistake: close it with "Item returned", then refund its bill with "Return items" on the Transactions tab.',
        'Marked as lost by mistake: raise that item\'s "Units" again on the Rental items tab.',
      ],
    },
    note: {
      id: 'Tidak ada tombol untuk mengurungkan langkah sewa. Kalau sewanya sudah ditutup tetapi barang masih di pelanggan, catat sewa baru.',
      en: "No button undoes a rental's step. If the rental is closed but the customer still has the item, record a new one.",
    },
    keywords: 'salah pencet keliru ubah edit urungkan ralat sewa undo',
  },
  {
    slug: 'rental-issue-return-blocked',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: {
      id: '"Barang kembali" tidak ada atau tidak bisa diselesaikan',
      en: '"Item returned" is missing or cannot be finished',
    },
    steps: {
      id: [
        'Sewanya masih "Dipesan": tekan "Sudah diambil" dulu, baru "Barang kembali" tampil.',
        '"Sewa ini sudah selesai": pengembaliannya sudah tercatat. Cari struknya di tab Transaksi.',
        '"Selesaikan pengembalian" mati: betulkan atau kosongkan angka di "Ganti rugi kerusakan".',
      ],
      en: [
        'The rental is still "Booked": press "Picked up" first, and "Item returned" appears.',
        '"This rental is already closed": its return is already recorded. Find the receipt on the Transactions tab.',
        '"Finish return" is off: correct or clear the amount under "Damage".',
      ],
    },
    keywords: 'pengembalian gagal tombol mati tidak bisa kembali sewa return',
  },
  {
    slug: 'rental-issue-reminder-no-phone',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'customers',
    title: {
      id: 'Pengingat sewa menampilkan "Tanpa nomor HP"',
      en: 'A rental reminder shows "No phone number"',
    },
    steps: {
      id: [
        'Penyewa itu disimpan tanpa nomor: buka Menu > "Pelanggan & kasbon", lalu ketuk namanya.',
        'Isi "No. HP" dengan nomor WhatsApp-nya, lalu tekan "Simpan pelanggan".',
        'Buka lagi Menu > "Pengingat besok", lalu tekan "Ingatkan".',
        'Nomornya hanya ada di kontak HP: buka sewanya di Menu > "Sewa", tekan "Ingatkan lewat WhatsApp", lalu pilih kontaknya di WhatsApp.',
      ],
      en: [
        'That renter was saved without a number: open Menu > "Customers & credit", then tap their name.',
        'Fill in "Phone" with their WhatsApp number, then press "Save customer".',
        'Open Menu > "Tomorrow’s reminders" again, then press "Remind".',
        'The number is only in your phone\'s contacts: open the rental in Menu > "Rentals", press "Remind on WhatsApp", then pick the contact in WhatsApp.',
      ],
    },
    keywords: 'nomor hp telepon wa kosong pengingat penyewa kontak',
  },
  {
    slug: 'rental-issue-deposit-not-in-sales',
    kind: 'issue',
    module: 'rental',
    feature: 'rentals',
    route: 'rentals',
    title: { id: 'Deposit sewa tidak masuk omzet', en: 'Rental deposits do not show in sales' },
    steps: {
      id: [
        'Deposit adalah uang titipan pelanggan, jadi bukan omzet. Jumlahnya ada di "Deposit dipegang" di Menu > "Sewa".',
        'Biaya sewa juga belum masuk: penjualannya baru tercatat saat Anda menekan "Selesaikan pengembalian".',
        'Uang laci lebih besar dari omzet: deposit tunai dihitung sebagai "Uang masuk" di Menu > "Tutup kasir".',
        'Deposit baru menjadi pemasukan kalau dipotong untuk denda, kerusakan, sewa yang hilang, atau ditahan saat batal.',
      ],
      en: [
        'A deposit is the customer\'s money, so it is not sales. The sum is under "Deposits held" in Menu > "Rentals".',
        'The rent is missing too: its sale is only recorded when you press "Finish return".',
        'The drawer holds more than your sales: cash deposits count as "Cash in" in Menu > "Close shift".',
        'A deposit only becomes income when it pays a late fee, damage or a lost rental, or is kept on a cancellation.',
      ],
    },
    keywords: 'deposit jaminan omzet laporan selisih laci pendapatan tidak masuk',
  },
]
