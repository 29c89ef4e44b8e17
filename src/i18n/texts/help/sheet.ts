/**
 * Labels of the help sheet itself, each an Indonesian and English pair in that order, which
 * `satisfies` checks.
 */
export const helpSheet = {
  'help.button': ['Bantuan halaman ini', 'Help for this page'],
  'help.about': ['Tentang halaman ini', 'About this page'],
  'help.tipsTitle': ['Cara pakai', 'How to use it'],
  'help.close': ['Mengerti', 'Got it'],
  'help.more': ['Bantuan lainnya', 'More help'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
