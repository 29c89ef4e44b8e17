/*
 * Feeds printLabels settings and jobs that it has to refuse, and checks both the reason of the
 * error and that the paper link set beforehand recorded no call.
 */
import { afterEach, expect, test } from 'vitest'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { setSerialLink } from '../../platform/serial/current-serial-link'
import { PaperLink } from '../testing/paper-link'
import { printLabels } from './label-printing'

afterEach(() => setSerialLink(null))

// The first row also has no labels, yet expects 'not-configured': the missing address is checked
// first. The last row depends on the 'tspl' in the settings below.
test.each([
  { printerAddress: '', preset: '50x30', qty: 0, reason: 'not-configured' },
  { printerAddress: 'printer', preset: '50x30', qty: 0, reason: 'write-failed' },
  { printerAddress: 'printer', preset: 'a4-3x8', qty: 1, reason: 'write-failed' },
  { printerAddress: 'dialog:', preset: '50x30', qty: 1, reason: 'not-escpos' },
])(
  '$qty of $preset for $printerAddress touch no printer: $reason',
  async ({ printerAddress, preset, qty, reason }) => {
    const link = new PaperLink(printerAddress)
    setSerialLink(link)
    const item = { key: 'tea', name: 'Teh', variantName: null, code: 'TEH', price: 5000 }
    const settings = { ...DEFAULT_SETTINGS, printerAddress, labelLanguage: 'tspl' }
    await expect(printLabels([{ item, qty }], settings, preset)).rejects.toMatchObject({ reason })
    expect(link.calls).toEqual([])
  },
)
