// Shows what a change does to a receipt, without a printer. Give the width of the paper and a file:
//   node scripts/draw-receipt.mjs 58 receipt.png
import { writeFile } from 'node:fs/promises'
import { runnerImport } from 'vite'

const [width = '58', file = 'receipt.png'] = process.argv.slice(2)
const { module } = await runnerImport('./src/print/testing/draw-receipt.ts')
await writeFile(file, module.drawReceipt(Number(width)))
