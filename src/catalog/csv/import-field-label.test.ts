/*
 * Tests how an internal field name becomes the words that the owner reads, through the real
 * English texts.
 */
import { expect, test } from 'vitest'
import { loadTexts, translate } from '../../i18n/translate'
import { fieldLabel } from './import-field-label'

test('the fields of a wrong row read as the owner knows them', async () => {
  // The texts are loaded on demand and have to be there before `translate` is called. Of the
  // fields below, "sku" has no text and shows itself, and the BPOM label takes its 40 from the
  // limit that the reader checks.
  await loadTexts('en')
  const fields = ['sku', 'price', 'bpomNo']
  expect(fields.map((field) => fieldLabel((key, params) => translate('en', key, params), field))).toEqual([
    'sku',
    'Selling price',
    'BPOM registration number (at most 40 characters)',
  ])
})
