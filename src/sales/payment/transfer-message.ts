import { greeting } from '../../customers/whatsapp'
import { type BankAccount, cleanAccountNo } from './bank-account-store'

/** What a buyer is sent to pay by transfer, in Indonesian whatever the app speaks. */
export function transferMessage({
  customerName,
  shopName,
  totalText,
  isPart = false,
  accounts,
}: {
  customerName?: string | null
  shopName: string
  /** The sum to transfer. */
  totalText: string
  /** A deposit or another method pays the rest of the sale. */
  isPart?: boolean
  accounts: readonly BankAccount[]
}): string {
  const shop = shopName.trim()
  const where = accounts.length > 1 ? 'salah satu rekening' : 'rekening'
  const blocks = [
    greeting(customerName),
    `${isPart ? 'Yang perlu ditransfer' : 'Total belanja Anda'}: *${totalText}*`,
    `Silakan transfer ke ${where} berikut:`,
    ...accounts.map(accountLines),
    `Mohon kirim bukti transfer setelah membayar. Terima kasih 🙏${shop ? `\n${shop}` : ''}`,
  ]
  return blocks.join('\n\n')
}

function accountLines({ bankName, accountNo, accountName }: BankAccount): string {
  return `*${bankName}*\nNo. Rek: ${cleanAccountNo(accountNo)}\na.n. ${accountName}`
}
