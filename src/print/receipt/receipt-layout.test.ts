/*
 * Pins down how a stored layout is read, edited and measured. Stored texts are damaged on purpose,
 * and each result is compared with the template that should fill the gaps, so the expectations
 * follow the templates when those change. The later tests cover the owner's own changes, the
 * columns per paper and the separators.
 */
import { expect, test } from 'vitest'
import {
  editLayout,
  layoutColumns,
  moveSection,
  parseLayout,
  separatorLine,
  serializeLayout,
  withTemplate,
} from './receipt-layout'
import { TEMPLATE_IDS, templateLayout } from './receipt-templates'

const standar = templateLayout('standar')

// The cases cover no text, broken JSON, JSON that is not an object, and a base that is merely the
// name of a built-in property. The last one would slip through if templates were looked up as keys
// of an object.
test.each(['', undefined, '{', '[1]', '7', 'null', '{"base":"constructor"}'])(
  'a stored %j prints the standard receipt',
  (stored) => expect(parseLayout(stored)).toEqual(standar),
)

// The second expectation leaves out the base: a stored template name alone has to be enough to
// restore the whole layout.
test.each(TEMPLATE_IDS)('the template %s is stored and read back whole', (id) => {
  const layout = templateLayout(id)
  expect(parseLayout(serializeLayout(layout))).toEqual(layout)
  expect(parseLayout(JSON.stringify({ template: id }))).toEqual(layout)
})

// The template stands in for a base that is missing, not for one that is unknown. The stored
// template name itself is still kept.
test('an unknown base falls back to the standard receipt, not to the template', () => {
  expect(parseLayout('{"base":"lama","template":"modern"}')).toEqual({ ...standar, template: 'modern' })
})

test('unusable fields are filled from the base, long texts are cut', () => {
  const layout = parseLayout(
    JSON.stringify({
      base: 'modern',
      template: 'kustom',
      header: { logo: 'ya', align: 'right', topText: 'x'.repeat(130) },
      footer: { qrText: 5 },
      totals: [],
      font: 'huge',
    }),
  )
  // Each bad value falls back alone: 'ya' is no boolean, 'right' is no known alignment, and the
  // empty array for totals counts as no totals at all. The valid top text of 130 characters is
  // kept, but cut to 120.
  const modern = templateLayout('modern')
  expect(layout).toEqual({
    ...modern,
    template: 'kustom',
    header: { ...modern.header, topText: 'x'.repeat(120) },
  })
})

test('every section is there once: those stored first, the missing ones behind', () => {
  const sections = [
    { id: 'totals', visible: 'no', align: 'center' },
    { id: 'order', visible: false },
    { id: 'totals', visible: false },
    { id: 'toString' },
    null,
  ]
  // The first 'totals' wins and the second is dropped. Its visible 'no' is not a boolean and falls
  // back, while its valid alignment is taken. The unknown id and the null are skipped, and the
  // sections not stored follow in the template's order.
  expect(parseLayout(JSON.stringify({ template: 'minimal', sections })).sections).toEqual([
    { id: 'totals', visible: true, align: 'center' },
    { id: 'order', visible: false, align: 'left' },
    { id: 'items', visible: true, align: 'left' },
    { id: 'payment', visible: false, align: 'left' },
    { id: 'extras', visible: false, align: 'left' },
  ])
})

test('a change makes a copy of the owner’s own, which a reset leaves behind', () => {
  const ringkas = templateLayout('ringkas')
  const edited = editLayout(ringkas, (draft) => {
    draft.header.logo = true
  })
  expect(edited).toMatchObject({ template: 'kustom', base: 'ringkas', header: { logo: true } })
  // The layout passed in must stay untouched, as the edit belongs on the copy.
  expect(ringkas).toEqual(templateLayout('ringkas'))
  expect(templateLayout(edited.base)).toEqual(ringkas)
})

test('another template keeps what the owner typed, and takes only its own texts along', () => {
  const lengkap = withTemplate(standar, 'lengkap')
  expect(lengkap).toEqual(templateLayout('lengkap'))
  // Going there and back gives the first template again, so the texts of 'lengkap' must not be
  // mistaken for the owner's.
  expect(withTemplate(lengkap, 'standar')).toEqual(standar)
  const typed = editLayout(lengkap, ({ header, footer }) => {
    header.taxId = 'NPWP 123'
    footer.returnPolicy = ''
    footer.social = '@warung'
  })
  const { header, footer } = templateLayout('modern')
  expect(withTemplate(typed, 'modern')).toEqual({
    ...templateLayout('modern'),
    header: { ...header, taxId: 'NPWP 123' },
    footer: { ...footer, social: '@warung' },
  })
})

test('sections move by places, and not beyond the ends', () => {
  // toBe compares identity: a move beyond the ends returns the very same object, which therefore
  // does not become 'kustom'.
  expect(moveSection(standar, 'order', -1)).toBe(standar)
  expect(moveSection(standar, 'extras', 1)).toBe(standar)
  const moved = moveSection(standar, 'payment', -1)
  expect(moved.template).toBe('kustom')
  expect(moved.sections.map(({ id }) => id)).toEqual(['order', 'items', 'payment', 'totals', 'extras'])
})

test.each([
  { paper: 58, font: 'normal', columns: 32 },
  { paper: 58, font: 'small', columns: 42 },
  { paper: 80, font: 'normal', columns: 48 },
  { paper: 80, font: 'small', columns: 64 },
  { paper: 76, font: 'normal', columns: 32 },
] as const)('$paper mm paper in the $font font has $columns columns', ({ paper, font, columns }) => {
  // The 76 mm case shows that every width other than 80 is given the narrow column count.
  expect(layoutColumns(paper, { ...standar, font })).toBe(columns)
})

test('only the dashed style has a stronger rule', () => {
  const rules = (['dash', 'double', 'stars', 'blank'] as const).map((style) => [
    separatorLine(style, 3),
    separatorLine(style, 3, true),
  ])
  expect(rules).toEqual([
    ['---', '==='],
    ['===', '==='],
    ['***', '***'],
    ['', ''],
  ])
})
