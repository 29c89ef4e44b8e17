/*
 * Checks the stored bank accounts against a test shop's database, and the number helpers and the
 * transfer message as plain functions. The message is compared with its full Indonesian wording,
 * so a change of text has to be made here too.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import {
  createBankAccount,
  deleteBankAccount,
  groupAccountNo,
  isValidAccountNo,
  listBankAccounts,
  updateBankAccount,
} from './bank-account-store'
import { transferMessage } from './transfer-message'

const form = (bankName: string) => ({ bankName, accountNo: ' 1234.5678-90 ', accountName: ' Sari ' })

test('accounts keep the order in which they were added', async () => {
  const db = await openTestShop()
  const first = await createBankAccount(db, form('BCA'))
  const second = await createBankAccount(db, form(' BRI '))
  // Deleting before the third is added shows that a gap doesn't disturb the order, and the later
  // update shows that an edited account keeps its place.
  await deleteBankAccount(db, first)
  const third = await createBankAccount(db, form('BNI'))
  await updateBankAccount(db, second, form('Mandiri'))
  expect(await listBankAccounts(db)).toEqual([
    { id: second, bankName: 'Mandiri', accountNo: '1234567890', accountName: 'Sari' },
    { id: third, bankName: 'BNI', accountNo: '1234567890', accountName: 'Sari' },
  ])
})

// Five digits are too few and 21 too many, while a letter isn't stripped and so fails the check.
// Grouping doesn't depend on validity: "12345" is refused, yet still reads "1234 5".
test.each([
  ['12345', false, '1234 5'],
  ['1234 5678', true, '1234 5678'],
  ['1234-5678.90', true, '1234 5678 90'],
  ['1'.repeat(21), false, '1111 1111 1111 1111 1111 1'],
  ['12345x', false, '1234 5x'],
])('%s: an account number %s', (text, isValid, grouped) => {
  expect(isValidAccountNo(text)).toBe(isValid)
  expect(groupAccountNo(text)).toBe(grouped)
})

test('the request for a transfer names every account', () => {
  const account = { id: '1', bankName: 'BCA', accountNo: '123456', accountName: 'Sari' }
  const request = { shopName: ' ', totalText: 'Rp 5.000', accounts: [account] }
  expect(transferMessage(request)).toBe(
    'Halo,\n\nTotal belanja Anda: *Rp 5.000*\n\nSilakan transfer ke rekening berikut:\n\n' +
      '*BCA*\nNo. Rek: 123456\na.n. Sari\n\nMohon kirim bukti transfer setelah membayar. Terima kasih 🙏',
  )
  expect(transferMessage({ ...request, isPart: true })).toContain('\n\nYang perlu ditransfer: *Rp 5.000*\n\n')
  const both = transferMessage({
    ...request,
    customerName: 'Tini',
    shopName: 'Toko',
    accounts: [account, account],
  })
  // The s flag lets the dots run across line breaks, so one pattern covers the greeting, both
  // account blocks and the shop name at the very end.
  expect(both).toMatch(/^Halo Tini,\n.*salah satu rekening berikut:.*Sari\n\n\*BCA\*.*🙏\nToko$/s)
})
