/*
 * Registers one test that opens a shop as the LOOK variable describes and photographs each listed
 * page in turn.
 */
import { join } from 'node:path'
import type { ShopOptions } from './shop'
import { test } from './test'

/** What `npm run look` was asked for. */
const { folder, paths, options }: { folder: string; paths: string[]; options: ShopOptions } = JSON.parse(
  process.env.LOOK ?? '',
)

test(`pictures in ${folder}`, async ({ openShop }) => {
  test.setTimeout(60_000 * (paths.length + 1))
  const shop = await openShop(options)
  for (const path of paths) {
    await shop.open(path)
    // '/sale/new' gives sale-new, and '/' gives index.
    await shop.shoot(join(folder, path.match(/\w+/g)?.join('-') ?? 'index'))
  }
})
