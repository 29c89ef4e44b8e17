/*
 * Checks where a text may break into lines, by rendering the pieces in a notation that can be read
 * at a glance. Joining the marked pieces gives the whole text again, so a lost or doubled
 * character shows up too.
 */
import { expect, test } from 'vitest'
import { piecesOf } from './whole-facts'

/** With "_" for each blank that does not break, and brackets around what moves to the next line whole. */
const shown = (text: string) =>
  piecesOf(text)
    .map((piece, index) => {
      // Splitting by a pattern with one capturing group puts the captured parts at the odd places;
      // a second capturing group in that pattern would upset this count.
      if (index % 2 === 0) return piece
      return piece.endsWith(' ') ? piece.replace(' ', '_') : `[${piece}]`
    })
    .join('')

// Near misses matter as much as hits: "1.250.000 kepada" may still break, and "Room 3" at the
// start of a text stays unmarked.
test.each([
  ['Modal Rp 10.250 · untung Rp 1.750', 'Modal Rp_10.250_· untung Rp_1.750'],
  ['Setor tunai K-20260310-010', 'Setor tunai [K-20260310-010]'],
  ['Pulsa · Elang 10rb · 0852-5550-9021', 'Pulsa_· Elang 10rb_· [0852-5550-9021]'],
  ['Perkiraan selesai 10/03/2026 16:00', 'Perkiraan selesai [10/03/2026] 16:00'],
  ['(Contoh: 2026-10-12)', '(Contoh: [2026-10-12)]'],
  ['Kamis, 5 Maret 2026 pukul 14.05', 'Kamis, 5_Maret_2026 pukul 14.05'],
  ['Air Mineral 600 ml', 'Air Mineral 600_ml'],
  ['B 3412 KLM · Pak Hendra', 'B_3412_KLM_· Pak Hendra'],
  ['Amount due · 5 items · Andi', 'Amount due_· 5_items_· Andi'],
  ['Bayar Rp 1.250.000 kepada Andi', 'Bayar Rp_1.250.000 kepada Andi'],
  ['Gabung: Meja 1 + Meja 12', 'Gabung: [Meja 1] + [Meja 12]'],
  ['Pindah ke "Kamar 3A"?', 'Pindah ke ["Kamar 3A"?]'],
  ['lalu Meja 1 dibuka.', 'lalu [Meja 1]_dibuka.'],
  ['Rental PS · Konsol 2 · 14.05', 'Rental PS_· [Konsol 2]_· 14.05'],
  ['Waktu habis: Konsol 2, Konsol 5', 'Waktu habis: [Konsol 2,] [Konsol 5]'],
  ['Lebih dari 3 kali', 'Lebih dari 3_kali'],
  ['Room 3', 'Room 3'],
  ['Lapangan 1 · sisa 2 jam', 'Lapangan 1_· sisa 2_jam'],
  ['Rekening agen, server pulsa, e-wallet', 'Rekening agen, server pulsa, [e-wallet]'],
  ['Kabel data Type-C 1m', 'Kabel data [Type-C] 1m'],
  ['Gelas-gelas kaca / piring', 'Gelas-gelas kaca / piring'],
  ['0852-5550-9021', '0852-5550-9021'],
])('%s breaks as %s', (text, expected) => {
  expect(shown(text)).toBe(expected)
})
