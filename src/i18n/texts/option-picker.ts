/**
 * Wording for choosing a product's variant and options, from the required or optional marks to the
 * add button with its total. Placeholders match across both languages: with 3 for `{count}`,
 * `picker.chooseUpTo` reads "Choose up to 3".
 */
export const optionPicker = {
  'picker.variant': ['Pilih varian', 'Choose a variant'],
  'picker.required': ['Wajib', 'Required'],
  'picker.optional': ['Pilihan', 'Optional'],
  'picker.chooseOne': ['Pilih 1', 'Choose 1'],
  'picker.chooseUpTo': ['Pilih maks. {count}', 'Choose up to {count}'],
  'picker.outOfStock': ['Habis', 'Out'],
  'picker.stock': ['Stok {qty}', 'Stock {qty}'],
  'picker.missing': ['Lengkapi: {names}', 'Complete: {names}'],
  'picker.pickVariant': ['Pilih varian dulu', 'Choose a variant first'],
  'picker.add': ['Tambah · {total}', 'Add · {total}'],
  'picker.close': ['Tutup', 'Close'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
