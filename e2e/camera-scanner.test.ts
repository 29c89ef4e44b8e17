/*
 * Plays a film of a barcode to a Chromium launched with a camera for it, and checks what the shop
 * does with the code that is read. A film of the default code is made before each test and its
 * file removed afterwards; a test that needs another code puts it before the camera before opening
 * the scanner. Permission is granted at different moments to cover asking, reading and refusal.
 */
import { rmSync } from 'node:fs'
import { expect, type Page } from '@playwright/test'
import { ean13 } from '../src/catalog/codes/barcodes'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { CAMERA_BROWSER, holdBeforeCamera } from './rig/camera-film'
import { test } from './rig/test'

const KOPI = ean13('899100210163')

test.use({ launchOptions: CAMERA_BROWSER })

let film = ''
test.beforeEach(() => {
  film = holdBeforeCamera(KOPI)
})
test.afterEach(() => rmSync(film))

/**
 * The button that opens the scanner has the same name as the dialog, so the role tells them apart.
 */
const scanner = (page: Page) => page.getByRole('dialog', { name: 'Scan barcode' })
const openScanner = (page: Page) => page.getByRole('button', { name: 'Scan barcode' }).tap()

test('the camera sells what it reads, once it is allowed, and is switched off afterwards', async ({
  openShop,
  page,
  context,
}) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Kopi', barcode: KOPI })
  await openScanner(page)
  await expect(scanner(page).getByRole('button', { name: 'Izinkan kamera' })).toBeVisible()
  await context.grantPermissions(['camera'])
  await expect(scanner(page).getByRole('status')).toHaveText('Kopi ditambahkan')
  // The code stays in view and is read again, so the count must rise above one; how far depends on
  // timing.
  await expect(scanner(page)).toContainText(/[2-9] barang dimasukkan/)

  // Taken while the video is still on the page: the handle keeps the stream reachable after the
  // dialog has closed.
  const camera = await page.locator('video').evaluateHandle((video: HTMLVideoElement) => video.srcObject)
  await scanner(page).getByRole('button', { name: 'Selesai' }).last().tap()
  await expect
    .poll(() => camera.evaluate((stream) => stream instanceof MediaStream && stream.active))
    .toBe(false)
  await expect(page.getByRole('button', { name: 'Lihat keranjang' })).toBeVisible()

  holdBeforeCamera('KAOS-01')
  await openScanner(page)
  await expect(scanner(page).getByRole('status')).toHaveText('Kode KAOS-01 tidak ada di daftar produk')
  await expect(scanner(page)).not.toContainText('dimasukkan')
  // The same code is still in view, so it is found as soon as the product exists. With two
  // variants a choice is needed, and the scanner makes way for it.
  await addProduct(shop.db, { name: 'Kaos', barcode: 'KAOS-01', variants: [{ name: 'M' }, { name: 'L' }] })
  await expect(page.getByRole('dialog', { name: 'Kaos' })).toBeVisible()
  await expect(scanner(page)).toBeHidden()
})

test('the product form takes one code from the camera, which then closes', async ({
  openShop,
  page,
  context,
}) => {
  await context.grantPermissions(['camera'])
  const shop = await openShop()
  await shop.open('/products/new')
  // Without exact, this would match "Scan barcode" as well.
  await page.getByRole('button', { name: 'Scan', exact: true }).tap()
  await expect(page.getByRole('textbox', { name: 'Barcode' })).toHaveValue(KOPI)
  await expect(scanner(page)).toBeHidden()
})

test('a camera that is refused says so, and tells the way to allow it', async ({
  openShop,
  page,
  context,
}) => {
  await openShop()
  // Whatever is not among the granted ones is refused.
  await context.grantPermissions([])
  await openScanner(page)
  await expect(scanner(page)).toContainText('Kamera tidak diizinkan')
  await scanner(page).getByRole('button', { name: 'Cara buka pengaturan' }).tap()
  // Nothing was allowed in between, so trying again has to end in the same message.
  await scanner(page).getByRole('button', { name: 'Coba lagi' }).tap()
  await expect(scanner(page)).toContainText('Kamera tidak diizinkan')
  await page.keyboard.press('Escape')
  await expect(scanner(page)).toBeHidden()
})

test('the label of a sold gold piece fills its buyback', async ({ openShop, page, context }) => {
  await context.grantPermissions(['camera'])
  holdBeforeCamera('EM00008')
  const shop = await openShop({ edition: 'emas', demo: true, now: '2026-03-09T14:00' })
  await shop.open('/gold/buyback-new')
  await page.getByRole('button', { name: 'Scan', exact: true }).tap()
  await expect(page.getByRole('button', { name: 'Bayar Rp 5.538.400' })).toBeEnabled()
  await expect(scanner(page)).toBeHidden()
})
