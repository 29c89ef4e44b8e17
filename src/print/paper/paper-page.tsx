import type { ReactNode } from 'react'
import { untilLock } from '../../core/access/until-lock'
import { useAppStore } from '../../core/shop/app-store'
import { shareReceiptText } from '../../core/support/file-sharing'
import { useTermT } from '../../i18n/use-t'
import { Radius } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { useShare } from '../../ui/controls/use-share'
import { Box } from '../../ui/layout/box'
import { ScrollRow } from '../../ui/layout/scroll-row'
import { useIsTypingLow } from '../../ui/layout/use-is-typing-low'
import { FadeIn } from '../../ui/motion/entrances'
import { Screen } from '../../ui/page/screen'
import { PrintButton } from '../printer/print-button'
import type { PrintJob } from '../printer/use-print-job'
import { receiptToText } from '../receipt/receipt-lines'
import type { RenderedLines } from '../receipt/render-receipt'
import { shareReceiptImage } from './paper-image'
import type { Paper } from './paper-measures'
import { ReceiptPaper } from './receipt-paper'

interface PaperProps {
  paper: RenderedLines
  /** What the paper is, for a screen reader and the share sheet. */
  title: string
}

interface SharePaperProps extends PaperProps {
  /** Without its ending. */
  fileName: string
  /** In place of the receipt's own labels; false leaves the button out. */
  imageLabel?: string | false
  textLabel?: string | false
  /** A button that shares the line of the one for the picture. */
  besideImage?: { label: string; onPress: () => void | Promise<void> }
  /** For a paper with fields: stores what was typed, before it is shared. */
  prepare?: () => Promise<void>
}

interface PaperPageProps extends SharePaperProps {
  job: PrintJob
  printLabel: string
  doneText?: string
  /** Above the paper. */
  children?: ReactNode
}

/** The page of one receipt, ticket or slip: shows it, prints it, and shares it as a picture or as text. */
export function PaperPage({ job, printLabel, doneText, children, ...sharing }: PaperPageProps) {
  // Four buttons would leave a single field in sight above the keyboard of a small phone.
  const isTypingLow = useIsTypingLow()
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <PrintButton job={job} label={printLabel} doneText={doneText} />
          {!isTypingLow && <SharePaperButtons {...sharing} />}
        </>
      }
    >
      {children}
      <PaperPreview paper={sharing.paper} title={sharing.title} />
    </Screen>
  )
}

/** The lines on the shop's paper; one that is wider than the page scrolls sideways. */
export function PaperPreview({ paper, title }: PaperProps) {
  const styles = useStyles()
  return (
    <Box style={BLEED}>
      <ScrollRow style={STRIP}>
        <FadeIn style={styles.card}>
          <ReceiptPaper {...useShopPaper(paper)} label={title} />
        </FadeIn>
      </ScrollRow>
    </Box>
  )
}

export function SharePaperButtons(props: SharePaperProps) {
  const { paper, title, fileName, imageLabel, textLabel, besideImage, prepare } = props
  const t = useTermT()
  const sheet = useShopPaper(paper)
  const asImage = useShare(
    async () => {
      if (prepare) await untilLock(prepare())
      return shareReceiptImage(sheet, `${fileName}.jpg`, title)
    },
    { failureText: 'receipt.shareImageFailed' },
  )
  const asText = useShare(async () => {
    if (prepare) await untilLock(prepare())
    return shareReceiptText(receiptToText(paper.lines, paper.width), `${fileName}.txt`, title)
  })
  return (
    <>
      {imageLabel !== false && (
        <ButtonRow>
          <Button label={imageLabel ?? t('receipt.shareImage')} variant="secondary" action={asImage} />
          {besideImage && <Button {...besideImage} variant="secondary" />}
        </ButtonRow>
      )}
      {textLabel !== false && (
        <Button
          label={textLabel ?? t('receipt.share')}
          variant={imageLabel === false ? 'secondary' : 'ghost'}
          action={asText}
        />
      )}
    </>
  )
}

function useShopPaper({ lines, width }: RenderedLines): Paper {
  const paperMm = useAppStore(({ settings }) => settings.paperWidthMm)
  const logoUri = useAppStore(({ settings }) => settings.shopLogo)
  return { lines, columns: width, paperMm, logoUri }
}

// 80 mm paper is a little wider than what the margins of a phone's page leave.
const BLEED: Style = { marginInline: -8, flexShrink: 0 }
const STRIP: Style = { justifyContent: 'safe center' }

const useStyles = makeStyles(({ c }) => ({
  card: { flexShrink: 0, overflow: 'hidden', borderRadius: Radius.md, border: `1px solid ${c.border}` },
}))
