/*
 * Supplies troubleshooting entries for buying weighed commodities from farmers and for the
 * delivery notes that go with sales. It is static data with no logic: each entry pairs a symptom
 * in its title with possible causes in its steps, written in Indonesian and English. Unlike a
 * how-to, the steps are mostly alternatives, each naming a cause or an on-screen message and then
 * the remedy, so a reader may need just one of them. The texts state calculation rules, limits and
 * button labels as literals, so nothing here updates by itself when the screens they describe
 * change.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * Keep id and en steps matched by index, but localise numbers: 1000,5 in id is 1000.5 in en. The
 * figures are worked by hand. Moisture: (25 - 14) / (100 - 14) = 11 / 86 = 12.79%, because the dry
 * matter stays constant while water leaves. Total: 1000 kg less 5% is 950 kg, times Rp 6.000 gives
 * Rp 5.700.000. The 50% ceiling appears in two entries and must match in both. Some order matters:
 * typing the deduction comes last because a moisture change recalculates it, and "Still different"
 * follows the specific debt causes. "Total berat" stays Indonesian in the English text too.
 */
export const DEVUVERUV_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'devuveruv-issue-no-commodity',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'products',
    title: {
      id: 'Komoditas tidak muncul saat membeli dari petani',
      en: 'A commodity is missing when buying from a farmer',
    },
    steps: {
      id: [
        '"Belum ada komoditas": buka tab Komoditas dan tekan tombol tambah "Produk".',
        'Stoknya tidak dihitung: ketuk komoditasnya, nyalakan "Hitung stok", lalu tekan "Simpan".',
        'Komoditasnya punya varian: buat satu komoditas tanpa varian untuk tiap mutu.',
        'Daftarnya panjang: geser pilihan "Komoditas" ke samping.',
      ],
      en: [
        '"No commodities yet": open the Commodities tab and press the add button "Product".',
        'Its stock is not tracked: tap the commodity, turn on "Track stock", then press "Save".',
        'The commodity has variants: make one commodity without variants for each grade.',
        'The list is long: slide the "Commodity" choices sideways.',
      ],
    },
    keywords: 'komoditas kosong hilang tidak muncul pilih gabah beli',
  },
  {
    slug: 'devuveruv-issue-save-disabled',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: {
      id: 'Tombol simpan mati dan bertulisan "Isi berat dan harga"',
      en: 'The save button is off and reads "Enter weight and price"',
    },
    steps: {
      id: [
        'Beratnya belum ada: isi "Berat kotor (kg)" dengan angka lebih dari 0.',
        'Harganya belum ada: isi "Harga beli per kg".',
        'Potongannya terlalu besar: "Potongan (%)" harus 0 sampai 50.',
        'Angkanya tidak terbaca: tulis tanpa titik ribuan, misalnya 1000,5. Tombolnya lalu menjadi "Simpan pembelian · ...".',
      ],
      en: [
        'There is no weight: fill in "Gross weight (kg)" with a number above 0.',
        'There is no price: fill in "Buying price per kg".',
        'The deduction is too large: "Deduction (%)" must be from 0 to 50.',
        'A number cannot be read: type no thousands separator, for example 1000.5. The button then reads "Save purchase · ...".',
      ],
    },
    keywords: 'tombol simpan mati abu tidak bisa pembelian gagal',
  },
  {
    slug: 'devuveruv-issue-deduction-too-high',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: { id: 'Potongan pembelian terlalu besar', en: 'The deduction on a purchase is too high' },
    steps: {
      id: [
        'Standarnya terlalu rendah: periksa "Kadar air standar (%)", yang diingat dari pembelian sebelumnya.',
        'Angka alat ukur salah ketik: periksa "Kadar air terukur (%)".',
        'Kotoran ikut dipotong setelah kadar air: kosongkan "Kotoran (%)" kalau tidak dipakai.',
        'Anda sepakat angka lain: ketik langsung di "Potongan (%)". Lakukan terakhir, karena mengubah kadar air menghitungnya lagi.',
        'Potongan di atas 50 tidak bisa disimpan: turunkan sampai 50 atau kurang.',
      ],
      en: [
        'The standard is too low: check "Standard moisture (%)", which is remembered from the last purchase.',
        'The meter\'s reading was mistyped: check "Measured moisture (%)".',
        'Dirt is taken off after the moisture: clear "Dirt (%)" if you do not use it.',
        'You agreed on another figure: type it into "Deduction (%)". Do this last, as changing the moisture works it out again.',
        'A deduction above 50 cannot be saved: lower it to 50 or less.',
      ],
    },
    note: {
      id: 'Potongan air bukan selisih biasa: terukur 25 dan standar 14 memberi 12,79%, bukan 11%.',
      en: 'The moisture deduction is not a plain difference: 25 measured against a standard of 14 gives 12.79%, not 11%.',
    },
    keywords: 'potongan rafaksi kebesaran susut kadar air salah protes petani',
  },
  {
    slug: 'devuveruv-issue-total-not-match',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: {
      id: 'Total pembelian beda dengan hitungan sendiri',
      en: "A purchase's total differs from your own sum",
    },
    steps: {
      id: [
        'Total memakai "Berat bersih", bukan berat kotor: 1000 kg dipotong 5% × Rp 6.000 = Rp 5.700.000.',
        'Potongan dalam persen, bukan kg: bandingkan "Susut" dengan potongan Anda.',
        'Harga harus per kg: bagi harga per kuintal dengan 100 sebelum mengisi "Harga beli per kg".',
        'Bedanya kecil: berat bersih tidak dibulatkan ke kg utuh, dan total dibulatkan ke rupiah terdekat.',
      ],
      en: [
        'The total uses "Net weight", not the gross weight: 1000 kg less 5% × Rp 6.000 = Rp 5.700.000.',
        'The deduction is in percent, not kg: compare "Shrinkage" with your own deduction.',
        'The price must be per kg: divide a price per quintal by 100 before filling in "Buying price per kg".',
        'The difference is small: the net weight is not rounded to whole kilos, and the total is rounded to the nearest rupiah.',
      ],
    },
    keywords: 'total beda selisih salah hitung kalkulator netto bruto harga',
  },
  {
    slug: 'devuveruv-issue-farmer-debt-wrong',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/farmers',
    title: { id: 'Jumlah utang ke petani tidak sesuai', en: 'What you owe a farmer looks wrong' },
    steps: {
      id: [
        'Namanya ditulis berbeda: Pak Budi dan Budi dihitung dua petani. Cari keduanya di Menu > "Utang ke petani".',
        'Namanya tidak diisi: utangnya terkumpul di "Tanpa nama".',
        'Utangnya tidak ada: "Dibayar sekarang" dibiarkan kosong, jadi pembelian tercatat lunas.',
        'Pembayaran belum dicatat: ketuk petaninya, isi "Jumlah dibayar", lalu tekan "Bayar petani".',
        'Masih beda: tekan "Kirim rekap ke petani" dan cocokkan pembeliannya satu per satu.',
      ],
      en: [
        'The name was written differently: Pak Budi and Budi count as two farmers. Look for both in Menu > "Owed to farmers".',
        'No name was entered: that debt is gathered under "No name".',
        'The debt is missing: "Paid now" was left empty, so the purchase was recorded as paid.',
        'A payment was not recorded: tap the farmer, fill in "Amount paid", then press "Pay the farmer".',
        'Still different: press "Send statement to farmer" and compare the purchases one by one.',
      ],
    },
    note: {
      id: 'Huruf besar dan kecil tidak membedakan nama. Pembayaran yang melebihi utang tidak disimpan sebagai uang muka.',
      en: 'Capitals make no difference to a name. A payment above the debt is not kept as an advance.',
    },
    keywords: 'utang hutang petani salah beda dobel nama selisih bon',
  },
  {
    slug: 'devuveruv-issue-wrong-purchase',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/farmers',
    title: {
      id: 'Pembelian dari petani telanjur salah disimpan',
      en: 'A purchase from a farmer was saved with a mistake',
    },
    steps: {
      id: [
        'Beratnya kurang: catat kekurangannya sebagai pembelian baru dengan nama petani yang sama.',
        'Beratnya lebih atau komoditasnya salah: betulkan stoknya di Menu > "Stok opname".',
        'Ada utang yang sebenarnya tidak ada: tutup di Menu > "Utang ke petani" dengan "Transfer", supaya laci tidak berubah.',
        'Uang tunainya tidak benar-benar keluar: catat selisihnya sebagai "Uang masuk" di Menu > "Tutup kasir".',
      ],
      en: [
        "Too little weight: record what is missing as a new purchase under the same farmer's name.",
        'Too much weight or the wrong commodity: correct the stock in Menu > "Stock count".',
        'It left a debt that is not real: settle it in Menu > "Owed to farmers" by "Transfer", so the drawer does not change.',
        'The cash did not really leave: record the difference as "Cash in" in Menu > "Close shift".',
      ],
    },
    note: {
      id: 'Pembelian tidak bisa diubah atau dihapus, dan tetap terhitung di laporan pembelian. Periksa juga "Harga modal" komoditasnya.',
      en: 'A purchase cannot be changed or deleted, and still counts in the purchases report. Also check the commodity\'s "Cost price".',
    },
    keywords: 'salah input ketik ubah edit hapus batal pembelian ralat',
  },
  {
    slug: 'devuveruv-issue-cash-not-in-drawer',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'shift',
    title: {
      id: 'Pembayaran ke petani tidak mengurangi uang laci',
      en: 'A payment to a farmer did not lower the drawer cash',
    },
    steps: {
      id: [
        'Dibayar dengan "Transfer": hanya "Tunai" yang keluar dari laci.',
        'Kasir belum dibuka saat itu: pembayarannya tidak masuk shift mana pun. Tekan "Buka kasir" di Menu > "Tutup kasir" sebelum membeli.',
        'Baru dibayar sebagian: hanya jumlah "Dibayar sekarang" yang keluar, sisanya saat utang dibayar.',
        'Uangnya memang dari laci shift ini tetapi tidak tercatat: tekan "Uang keluar" di Menu > "Tutup kasir".',
      ],
      en: [
        'It was paid by "Transfer": only "Cash" leaves the drawer.',
        'No shift was open then: the payment belongs to no shift. Press "Open shift" in Menu > "Close shift" before buying.',
        'Only part was paid: just the "Paid now" amount leaves, the rest when the debt is paid.',
        'The money did come from this shift\'s drawer but is not listed: press "Cash out" in Menu > "Close shift".',
      ],
    },
    keywords: 'laci kas selisih kurang tunai shift bayar petani',
  },
  {
    slug: 'devuveruv-issue-delivery-note-missing',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'deliveryNote',
    route: 'transactions',
    title: { id: 'Tombol "Surat jalan" tidak ditemukan', en: 'The "Delivery note" button cannot be found' },
    steps: {
      id: [
        'Tombolnya tidak ada di layar "Transaksi berhasil": buka tab Transaksi, ketuk penjualannya, lalu gulir ke bawah.',
        'Pesanannya baru disimpan: lanjutkan dari Menu > "Pesanan tersimpan" dan bayar dulu, boleh dengan kasbon.',
        'Penjualannya "Dibatalkan": surat jalan tidak bisa dibuat. Catat penjualan baru.',
        'Itu pembelian dari petani: surat jalan hanya ada untuk penjualan.',
      ],
      en: [
        'It is not on the "Sale complete" screen: open the Transactions tab, tap the sale, then scroll down.',
        'The order is only saved: resume it from Menu > "Saved orders" and take payment first, on kasbon if you like.',
        'The sale is "Canceled": no delivery note can be made. Record a new sale.',
        'It is a purchase from a farmer: delivery notes exist for sales only.',
      ],
    },
    keywords: 'surat jalan sj tombol hilang tidak ada cari',
  },
  {
    slug: 'devuveruv-issue-delivery-note-weight',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'deliveryNote',
    route: 'products',
    title: {
      id: '"Total berat" di surat jalan salah atau tidak ada',
      en: '"Total berat" on the delivery note is wrong or missing',
    },
    steps: {
      id: [
        '"Total berat" hanya menjumlahkan barang bersatuan gram, ons, kg, kwintal atau ton. Karung dan satuan lain tidak ikut.',
        'Satuannya salah: ketuk komoditasnya di tab Komoditas, ganti "Satuan" menjadi kg, lalu simpan sebelum menjual lagi.',
        'Jumlah yang dijual salah: surat jalan mengikuti penjualannya. Batalkan transaksinya, lalu jual lagi.',
        'Anda menjual per karung: tulis beratnya di "Catatan pesanan" di keranjang; catatan itu ikut tercetak.',
      ],
      en: [
        '"Total berat" only adds up goods counted in gram, ons, kg, kwintal or ton. Sacks and other units are left out.',
        'The unit is wrong: tap the commodity on the Commodities tab, change "Unit" to kg, then save before selling again.',
        'The quantity sold is wrong: the note follows its sale. Cancel the sale, then sell it again.',
        'You sell by the sack: write the weight under "Order note" in the cart; that note is printed too.',
      ],
    },
    keywords: 'berat total tonase kg ton karung satuan surat jalan',
  },
  {
    slug: 'devuveruv-issue-delivery-note-print',
    kind: 'issue',
    module: 'devuveruv',
    feature: 'deliveryNote',
    route: 'settings/printer',
    title: { id: 'Surat jalan tidak tercetak', en: 'The delivery note does not print' },
    steps: {
      id: [
        '"Belum ada printer": buka Menu > "Printer & struk", lalu tekan "Pilih printer".',
        '"Tidak bisa terhubung ke printer": nyalakan printer dan Bluetooth, periksa kertasnya, lalu tekan "Cetak percobaan".',
        'Truk harus segera berangkat: bagikan surat jalan dari layarnya ke WhatsApp sopir.',
      ],
      en: [
        '"No printer yet": open Menu > "Printer & receipt", then press "Choose printer".',
        '"Couldn\'t connect to the printer": turn on the printer and Bluetooth, check the paper, then press "Test print".',
        "The truck has to leave now: share the delivery note from its screen to the driver's WhatsApp.",
      ],
    },
    keywords: 'surat jalan cetak gagal printer bluetooth macet print',
  },
]
