/*
 * Loads the shop's bank accounts and draws a card for each, with a button that copies its number.
 * The same list goes into the message for the buyer, which is put together when the sheet is
 * opened from the button below the cards. The panel owns the copying and its error, and the cards
 * only report a press. Without accounts it draws a prompt to add one.
 */
import { useState } from 'react'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { useAction } from '../../ui/controls/use-action'
import { useCopied } from '../../ui/controls/use-copied'
import { Loaded } from '../../ui/feedback/loaded'
import { Box } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { type BankAccount, cleanAccountNo, groupAccountNo, listBankAccounts } from './bank-account-store'
import { NotSetUp } from './not-set-up'
import { transferMessage } from './transfer-message'
import { WhatsAppSheet } from './whatsapp-sheet'

interface TransferPanelProps {
  /**
   * Goes into the message only; the cards do not show it.
   */
  total: number
  /** Something else pays the rest of the sale. */
  isPart: boolean
  shopName: string
  /**
   * Handed on to the sheet, which looks up the phone number with it. The name is used separately,
   * for the greeting in the message.
   */
  customerId: string | null
  customerName: string | null
}

/** The shop's accounts, to copy or to send to the buyer. */
export function TransferPanel({ total, isPart, shopName, customerId, customerName }: TransferPanelProps) {
  const t = useT()
  const load = useFocusLoad(listBankAccounts)
  // Shared by all the cards: it holds the id of one copied account, so copying a second number
  // takes the tick from the first.
  const [copied, copyText] = useCopied()
  // Wrapped so that a failed copy has an error to show under the cards.
  const copy = useAction(copyText)
  // The sheet is mounted only while this is true. Each opening therefore starts from a fresh
  // message, and edits are gone once it is closed.
  const [isSending, setSending] = useState(false)

  return (
    <Loaded load={load} skeleton={[]}>
      {(accounts) =>
        accounts.length === 0 ? (
          <NotSetUp icon="card-outline" text={t('pay.transferMissing')} action={t('pay.addAccount')} />
        ) : (
          <Box style={PANEL}>
            {accounts.map((account) => (
              <AccountCard
                key={account.id}
                account={account}
                isCopied={copied === account.id}
                onCopy={() => copy.run(account.id, cleanAccountNo(account.accountNo))}
              />
            ))}
            <ErrorText text={copy.error} />
            <AppText tone="secondary">{t('payment.transferHint')}</AppText>
            <Button
              label={t('pay.sendWa')}
              icon="logo-whatsapp"
              variant="secondary"
              onPress={() => setSending(true)}
            />
            {isSending && (
              <WhatsAppSheet
                customerId={customerId}
                message={transferMessage({
                  customerName,
                  shopName,
                  totalText: formatRupiah(total),
                  isPart,
                  accounts,
                })}
                onClose={() => setSending(false)}
              />
            )}
          </Box>
        )
      }
    </Loaded>
  )
}

/**
 * Shows the number grouped for reading, while the parent's `onCopy` copies it cleaned. It keeps no
 * state of its own, so whether it is ticked depends on the parent alone.
 */
function AccountCard({
  account,
  isCopied,
  onCopy,
}: {
  account: BankAccount
  isCopied: boolean
  onCopy: () => void
}) {
  const t = useT()
  const styles = useStyles()
  // Used twice, as the tone of the label and as a key into the styles, so `accent` and `success`
  // must exist in both.
  const tone = isCopied ? 'success' : 'accent'
  const label = t(isCopied ? 'pay.copied' : 'pay.copy')
  // The spoken label adds the bank's name, since the buttons of several cards would otherwise
  // sound alike. The visible label is a polite live region, so the change to the copied text is
  // announced without interrupting.
  return (
    <Card style={ACCOUNT}>
      <Box style={FACTS}>
        <AppText variant="label" tone="accent">
          {account.bankName}
        </AppText>
        <AppText variant="heading" selectable>
          {groupAccountNo(account.accountNo)}
        </AppText>
        <AppText variant="caption" tone="secondary">
          {account.accountName}
        </AppText>
      </Box>
      <PressableScale
        aria-label={`${label} ${account.bankName}`}
        onPress={onCopy}
        style={[styles.copy, styles[tone]]}
      >
        <Icon name={isCopied ? 'checkmark' : 'copy-outline'} size={18} />
        <AppText variant="label" tone={tone} aria-live="polite">
          {label}
        </AppText>
      </PressableScale>
    </Card>
  )
}

const PANEL: Style = { gap: 12 }
const ACCOUNT: Style = { flexDirection: 'row', alignItems: 'center' }
/**
 * Takes the width that the button leaves. The button itself does not shrink, so a long account
 * name gives way first.
 */
const FACTS: Style = { flex: 1, gap: 2 }

const useStyles = makeStyles(({ c, r }) => ({
  copy: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingInline: 12,
    flexShrink: 0,
    borderRadius: r.md,
  },
  accent: { color: c.accent, backgroundColor: c.accentSoft },
  success: { color: c.success, backgroundColor: c.successSoft },
}))
