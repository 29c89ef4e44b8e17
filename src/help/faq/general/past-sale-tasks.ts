/*
 * Guides a shop through work on a sale that is already finished: finding it, taking goods back, or
 * canceling it whole. The three answers share the 'transactions' route, and the later two build on
 * the first, because both start by tapping a sale in the Transactions tab. Returning and canceling
 * are kept apart since they behave differently: a return picks items and a way to pay the money
 * back, while canceling drops the entire sale from reports. Both ask for the owner PIN and neither
 * can be undone, which is why the steps say so in both languages.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Searching covers just the chosen period, so a sale from last month stays hidden under "7 days";
 * the period step therefore comes before typing. On a kasbon return the debt shrinks first: if
 * 70,000 is still owed on a 100,000 sale and goods worth 80,000 come back, the debt drops to 0 and
 * 10,000 is paid out. A return has a switch to keep damaged goods out of stock, whereas canceling
 * puts the stock back and leaves handing over the money to the seller. Cases where canceling is
 * refused are explained in RECORD_ISSUES under 'general-issue-cannot-cancel', so keep the two
 * answers in agreement.
 */
export const PAST_SALE_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-find-sale',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mencari transaksi lama', en: 'How to find an earlier sale' },
    steps: {
      id: [
        'Buka tab Transaksi, lalu pilih "Hari ini", "7 hari", "Bulan ini" atau "Semua".',
        'Ketik nomor transaksi atau nama pelanggan di kotak cari. Yang dicari hanya periode yang dipilih.',
        'Ikon corong ("Urutkan & filter") menyaring yang "Belum lunas", "Ada refund" atau "Dibatalkan".',
        'Ketuk transaksinya untuk melihat barang, pembayaran dan struknya.',
      ],
      en: [
        'Open the Transactions tab, then choose "Today", "7 days", "This month" or "All".',
        "Type the sale number or the customer's name in the search box. Only the chosen period is searched.",
        'The funnel icon ("Sort & filter") narrows the list to "Unpaid", "Refunded" or "Canceled".',
        'Tap the sale to see its items, its payment and its receipt.',
      ],
    },
    route: 'transactions',
    keywords: 'detail riwayat histori nota kemarin lama cari history search find past sale details',
  },
  {
    slug: 'general-refund',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara meretur barang dan mengembalikan uang', en: 'How to take items back and refund them' },
    steps: {
      id: [
        'Di tab Transaksi, ketuk transaksinya, lalu tekan "Retur barang".',
        'Tekan + pada barang yang dikembalikan, atau "Semua".',
        'Di "Uang kembali lewat", pilih "Tunai", "Transfer" atau "Lainnya". Untuk barang rusak, matikan "Kembalikan barang ke stok".',
        'Tekan "Retur ..." lalu masukkan PIN pemilik. Retur tidak bisa dibatalkan.',
        'Pada transaksi kasbon, retur mengurangi utangnya dulu. Hanya sisanya yang dikembalikan sebagai uang.',
      ],
      en: [
        'In the Transactions tab, tap the sale, then press "Return items".',
        'Press + on the items coming back, or "All".',
        'Under "Money goes back by", choose "Cash", "Transfer" or "Other". For damaged goods, turn off "Put the items back in stock".',
        'Press "Refund ..." and enter the owner PIN. A return cannot be undone.',
        'On a kasbon sale the return lowers the debt first. Only the rest is paid back as money.',
      ],
    },
    route: 'transactions',
    keywords: 'retur refund kembalikan pengembalian tukar rusak cacat komplain return exchange money back',
  },
  {
    slug: 'general-void-sale',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara membatalkan transaksi yang salah', en: 'How to cancel a sale made by mistake' },
    steps: {
      id: [
        'Di tab Transaksi, ketuk transaksinya, lalu tekan "Batalkan transaksi".',
        'Isi "Alasan (opsional)" kalau perlu, lalu masukkan PIN pemilik.',
        'Stok kembali dan transaksi tidak dihitung di laporan. Serahkan sendiri uangnya ke pembeli.',
        'Transaksi tetap ada di daftar dengan tanda "Dibatalkan" dan tidak bisa dihidupkan lagi. Buat transaksi baru yang benar.',
      ],
      en: [
        'In the Transactions tab, tap the sale, then press "Cancel sale".',
        'Fill in "Reason (optional)" if you like, then enter the owner PIN.',
        'The stock is put back and the sale no longer counts in reports. Hand the money back to the buyer yourself.',
        'The sale stays in the list marked "Canceled" and cannot be brought back. Make a new sale with the right items.',
      ],
    },
    route: 'transactions',
    keywords: 'batal batalin void hapus salah input keliru dobel cancel delete mistake wrong sale',
  },
]
