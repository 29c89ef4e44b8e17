/*
 * Explains why the money in the drawer can differ from what a person expects, in three answers
 * that share the 'shift' route. The first separates the sales figure from the cash figure, the
 * second hunts for the cause of a short or over count, and the third recovers from a shift left
 * open overnight. They rest on one rule: reports count by calendar date, while the drawer is
 * counted from the moment the shift was opened. If that rule changes in the app, all three need
 * another look, since each one relies on it in its steps.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Example for the first answer: with 100,000 starting cash, 500,000 in cash sales and 200,000 by
 * QRIS, the sales figure is 700,000 but the drawer should hold 600,000. The second answer warns
 * against booking one withdrawal as both "Cash out" and an expense, since 50,000 taken once would
 * then count as 100,000 gone. In the third, "Close shift" is named twice on purpose: the first
 * press leads to the count, the second confirms it. Opening today's shift comes last, so today's
 * earlier sales belong to the old shift, though reports still keep them under their own date.
 */
export const DRAWER_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-report-vs-cash',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Omzet di laporan tidak sama dengan uang di laci',
      en: 'Sales in the report do not match the cash in the drawer',
    },
    steps: {
      id: [
        '"Omzet" memuat semua penjualan, juga QRIS, transfer dan kasbon. Uang dari ketiganya tidak ada di laci.',
        'Sebaliknya, uang awal, pembayaran kasbon lama dan "Uang masuk" ada di laci tetapi bukan omzet.',
        'Laporan menghitung per tanggal, sedangkan laci dihitung sejak kasir dibuka.',
        'Bandingkan isi laci dengan "Uang di laci seharusnya" di Menu (tab terakhir), "Tutup kasir", bukan dengan omzet.',
      ],
      en: [
        '"Sales" holds every sale, QRIS, transfer and kasbon too. None of those three puts money in the drawer.',
        'The other way round, starting cash, payments of earlier kasbon and "Cash in" are in the drawer but are not sales.',
        'Reports count by date, while the drawer is counted from when the shift was opened.',
        'Compare the drawer with "Cash expected in drawer" in Menu (the last tab), "Close shift", not with the sales figure.',
      ],
    },
    route: 'shift',
    keywords: 'omset laporan uang kas laci beda cocok selisih revenue report cash mismatch',
  },
  {
    slug: 'general-issue-shift-difference',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Uang di laci kurang atau lebih saat tutup kasir',
      en: 'The drawer is short or over when closing the shift',
    },
    steps: {
      id: [
        'Hitung lagi semua uang di laci, termasuk uang awal.',
        'Kurang: catat uang yang diambil dari laci, sebagai "Uang keluar" atau sebagai pengeluaran dari "Uang laci". Jangan dua-duanya.',
        'Periksa di tab Transaksi apakah ada QRIS atau transfer yang tercatat tunai, atau sebaliknya.',
        'Lebih: penjualan sebelum kasir dibuka tidak dihitung ke shift ini. Tambahan uang kembalian dicatat sebagai "Uang masuk".',
        'Kalau tetap selisih, isi jumlah yang sebenarnya dan tulis sebabnya di "Catatan". Shift yang sudah ditutup tidak bisa diubah.',
      ],
      en: [
        'Count all the money in the drawer again, the starting cash included.',
        'Short: record money taken from the drawer, as "Cash out" or as an expense paid from "Cash drawer". Never as both.',
        'Check in the Transactions tab whether a QRIS or transfer sale was recorded as cash, or the other way round.',
        'Over: sales made before the shift was opened do not count toward it. Record extra change as "Cash in".',
        'If it is still off, enter what you really counted and explain it under "Notes". A closed shift cannot be changed.',
      ],
    },
    route: 'shift',
    keywords: 'selisih tekor nombok minus kurang lebih kas shift short over variance drawer',
  },
  {
    slug: 'general-issue-shift-forgot-close',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Lupa tutup kasir, muncul "Tutup kasir kemarin"',
      en: 'I forgot to close and it says "Close yesterday\'s shift"',
    },
    steps: {
      id: [
        'Ketuk ikon peringatan di atas tab Kasir, atau buka Menu (tab terakhir), "Tutup kasir".',
        'Tekan "Tutup kasir" dan isi "Uang yang dihitung" dengan isi laci sekarang. Penjualan hari ini yang sudah terjadi ikut di shift ini.',
        'Tekan "Tutup kasir" dan pastikan, lalu isi "Uang awal di laci" dan tekan "Buka kasir" untuk hari ini.',
        'Laporan tidak terpengaruh: tiap penjualan tetap tercatat pada tanggalnya sendiri.',
      ],
      en: [
        'Tap the warning icon at the top of the Cashier tab, or open Menu (the last tab), "Close shift".',
        'Press "Close shift" and enter what is in the drawer now under "Cash counted". Sales already made today are part of this shift.',
        'Press "Close shift" and confirm, then fill in "Starting cash in drawer" and press "Open shift" for today.',
        'Reports are not affected: every sale stays on its own date.',
      ],
    },
    route: 'shift',
    keywords: 'lupa tutup shift kemarin closing peringatan segitiga forgot close yesterday warning',
  },
]
