import type { ReactNode } from 'react'
import type { Load } from '../../core/database/use-focus-load'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../controls/button'
import { Box, Row } from '../layout/box'
import { AppText } from '../text/app-text'
import { EmptyState } from './empty-state'
import { Skeleton } from './placeholders'

export interface LoadedProps<Data> {
  load: Load<Data | null>
  /** Drawn once the answer is there, and kept while it is read again. */
  children: (data: Data) => ReactNode
  /** The heights of the blocks that stand there until then. */
  skeleton?: readonly number[] | undefined
  /** What to say when the answer is null. */
  notFound?: string
  /** For lists: what earlier arguments gave stays in sight until the new answer is there. */
  keepEarlier?: boolean
  /** Puts what stands in for the content into a frame. */
  frame?: (standIn: ReactNode) => ReactNode
}

/** Turns a load into placeholders, a failure with a retry, "not found" or the content. */
export function Loaded<Data>({
  load,
  children,
  skeleton = ROWS,
  notFound,
  keepEarlier = false,
  frame = (standIn) => standIn,
}: LoadedProps<Data>) {
  const t = useT()
  const data = load.data === undefined && keepEarlier ? load.earlier : load.data
  if (data === null) return frame(<EmptyState art="search" title={notFound ?? t('common.notFound')} />)
  if (data === undefined && !load.failed) return frame(<Blocks heights={skeleton} />)
  if (data === undefined) {
    const retry = <Button label={t('common.retry')} variant="secondary" onPress={load.reload} />
    return frame(<EmptyState tone="orange" title={t('common.error')} action={retry} />)
  }
  return (
    <>
      {load.failed && <OutOfDate onRetry={load.reload} />}
      {children(data)}
    </>
  )
}

function Blocks({ heights }: { heights: readonly number[] }) {
  return (
    <Box aria-busy style={BLOCKS}>
      {heights.map((height, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a block has nothing but its place
        <Skeleton key={index} height={height} radius={16} />
      ))}
    </Box>
  )
}

/** Over content that could not be read again. */
function OutOfDate({ onRetry }: { onRetry: () => Promise<void> }) {
  const t = useT()
  const styles = useStyles()
  return (
    <Row role="alert" style={styles.outOfDate}>
      <AppText variant="caption" style={styles.message}>
        {t('common.error')}
      </AppText>
      <Button label={t('common.retry')} variant="ghost" onPress={onRetry} />
    </Row>
  )
}

const ROWS = [72, 72, 72]
const BLOCKS: Style = { gap: 12 }

const useStyles = makeStyles(({ c, r }) => ({
  message: { flex: 1, color: c.dangerText },
  outOfDate: {
    flexShrink: 0,
    alignSelf: 'center',
    width: 'calc(100% - 32px)',
    maxWidth: 728,
    marginTop: 12,
    paddingLeft: 16,
    borderRadius: r.md,
    backgroundColor: c.dangerSoft,
  },
}))
