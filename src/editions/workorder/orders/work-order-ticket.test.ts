/*
 * Renders work order tickets to plain text and compares the lines with what a customer should
 * read. ticketText stores an order in a test shop, reads it back, lays the changes of a test over
 * it and splits the printed text into lines. The cases cover a full service note, a canceled order
 * and prices that include tax.
 */
import { expect, test } from 'vitest'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { openTestShop } from '../../../core/testing/test-shop'
import { receiptToText } from '../../../print/receipt/receipt-lines'
import { march } from '../../booking/testing/booking-fixtures'
import { addWorkOrder, readWorkOrder, workLine } from '../testing/work-order-fixtures'
import { buildWorkOrderTicket, type WorkOrderTicketData } from './work-order-ticket'

/**
 * The default of 32 columns stands for narrow paper. `changes` is spread last, so a test can
 * override anything that came from the stored order, even its status.
 */
async function ticketText(changes: Partial<WorkOrderTicketData>, width = 32) {
  const db = await openTestShop()
  const order = await readWorkOrder(db, await addWorkOrder(db, {}, march(10, 9, 5)))
  const bill = { memberPercent: 0, sale: null, tax: NO_TAX }
  const data = { ...order, ...bill, shopName: '', shopPhone: '', wording: 'titipan', ...changes } as const
  return receiptToText(buildWorkOrderTicket(data, width), width).split('\n')
}

test('a service note with all that it can hold fits narrow paper', async () => {
  const lines = await ticketText({
    wording: 'servis',
    promisedAt: march(11, 17),
    customerName: 'Raden Mas Haryo Kusumaningrat',
    servis: {
      vehicleId: 'v',
      plate: 'B 1 A',
      vehicle: 'Bebek 125',
      odometerKm: 12_500,
      complaint: 'Rem bunyi',
      nextServiceAt: null,
      nextServiceKm: null,
    },
    items: [
      workLine({ name: 'Gemuk', qty: 2.5, price: 8000, note: 'Yang merah' }),
      workLine({ name: 'Servis', unit: 'pcs', qty: 1, price: 80_000 }),
    ],
    tax: { ...NO_TAX, taxRate: 2.5, serviceChargeRate: 5, serviceChargeTaxable: false },
    deposit: 110_000,
    note: 'Helm dititip',
  })
  // The lines give 2.5 x 8,000 + 80,000 = 100,000. The 5% service charge adds 5,000 and is not
  // taxed itself, so 2.5% tax is 2,500 and the total 107,500. Of the 110,000 deposit, 107,500 is
  // used and 2,500 goes back.
  expect(lines.slice(4).filter((line) => !line.startsWith('---'))).toEqual([
    'Masuk           10/03/2026 09:05',
    'Selesai         11/03/2026 17:00',
    'Pelanggan        Raden Mas Haryo',
    '                   Kusumaningrat',
    'Plat                       B 1 A',
    'Bebek 125',
    'Km masuk               12.500 km',
    'Keluhan: Rem bunyi',
    'Gemuk',
    '2,5 kg x 8.000            20.000',
    '  * Yang merah',
    'Servis',
    '1 x 80.000                80.000',
    'Subtotal                 100.000',
    'Layanan 5%                 5.000',
    'PPN 2,5%                   2.500',
    'TOTAL                 Rp 107.500',
    'DP                      -107.500',
    'Sisa bayar                  Rp 0',
    'Sisa DP kembali         Rp 2.500',
    'Catatan: Helm dititip',
    '  Bawa nota ini saat mengambil',
    '           kendaraan.',
  ])
})

test('the ticket of a canceled order says so, and asks for nothing', async () => {
  const text = (await ticketText({ status: 'CANCELED', deposit: 20_000 })).join('\n')
  expect(text).toMatch(/TIKET\n.+\n +\*\*\* DIBATALKAN \*\*\*\n/)
  // Without the m flag, $ matches only at the end of the whole text, so this also proves that no
  // deposit line and no closing words follow the total.
  expect(text).toMatch(/TOTAL {18}Rp 50.000$/)
})

test('tax that is in the prices stands under the total, and nothing stands for no deposit', async () => {
  const text = (
    await ticketText({ wording: 'po', tax: { ...NO_TAX, taxRate: 25, taxInclusive: true } }, 48)
  ).join('\n')
  // With 25% inside the price, the tax in 50,000 is 50,000 x 25 / 125 = 10,000. The rule directly
  // after the tax line shows that no deposit lines were printed.
  expect(text).toMatch(
    /PESANAN \(PO\)[\s\S]+TOTAL {34}Rp 50.000\nSudah termasuk PPN Rp 10.000\n-{48}\n +Tunjukkan/,
  )
  expect(text).not.toMatch(/Subtotal|Tgl ambil|HP/)
})
