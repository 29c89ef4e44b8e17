/*
 * Grows a large shop in one call and, in another, reopens it and gives two steps that share the
 * database handle and the bytes of the last backup. The backup step has to come first, as the
 * restore reads the file that it left behind. Twenty sales timed beforehand give the quiet
 * reference.
 */
import { createBackupBytes, restoreBackup } from '../src/backup/backup-service'
import { getBackupPassphrase } from '../src/backup/passphrase-store'
import { createSale } from '../src/sales/checkout/create-sale'
import { openBenchDatabase } from './bench-database'
import { median, timeOf } from './compare'
import { BIG, openGrownShop, saleOf20Lines } from './measure-shop'

/** Between two sales, in milliseconds. */
const PAUSE = 200

export async function growBackupShop(): Promise<void> {
  const { close } = await openGrownShop('backup', BIG)
  await close()
}

/** Opens the grown shop and gives the steps that are measured in it, to be taken in their order. */
export async function openBackupShop() {
  const { db } = await openBenchDatabase('backup')
  const input = await saleOf20Lines(db)
  const sell = () => timeOf(() => createSale(db, input))
  const quietSales = []
  for (let count = 0; count < 20; count++) quietSales.push(await sell())
  const quietSale = median(quietSales)
  let file = new Uint8Array()

  return {
    async backUpWhileSelling() {
      const sales: number[] = []
      let isDone = false
      const backup = timeOf(async () => {
        file = (await createBackupBytes(db)).bytes
      }).finally(() => {
        isDone = true
      })
      // The flag is still down on the first pass, so at least one sale is timed however short the
      // backup is. It goes up in finally, so a failed backup ends the loop too and is thrown by
      // the await below.
      while (!isDone) {
        sales.push(await sell())
        await new Promise((resolve) => setTimeout(resolve, PAUSE))
      }
      return { time: await backup, size: file.length, quietSale, sales }
    },
    async restore() {
      // Fetched before the clock starts, so that the time is that of the restore alone.
      const { passphrase } = await getBackupPassphrase(db)
      return timeOf(() => restoreBackup(db, file, passphrase))
    },
  }
}
