/*
 * Offers a button that makes a CSV file and hands it to the share sheet. The file is made at the
 * press, not at a render, and passes through `untilLock` before it is shared; `useShare` turns the
 * whole sequence into the button's action.
 */
import { untilLock } from '../../core/access/until-lock'
import { shareTextFile } from '../../core/support/file-sharing'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { useShare } from '../../ui/controls/use-share'
import { Box } from '../../ui/layout/box'
import './export-button.css'

export interface CsvExport {
  filename: string
  csv: string
}

interface ExportButtonProps {
  /** Of the share sheet. */
  title: string
  /**
   * May answer at once or later, and is called anew for each export.
   */
  exportCsv: () => CsvExport | Promise<CsvExport>
  disabled: boolean
}

export function ExportButton({ title, exportCsv, disabled }: ExportButtonProps) {
  const t = useT()
  const { band } = useStyles()
  const share = useShare(
    async () => {
      // `Promise.resolve` lets both kinds of answer be awaited. An error thrown at once also ends
      // up as a rejection here, since the function is async.
      const { filename, csv } = await untilLock(Promise.resolve(exportCsv()))
      return shareTextFile(filename, csv, title)
    },
    { failureText: 'rs.exportFailed' },
  )
  return (
    <Box data-report-export style={band}>
      <Box style={AREA}>
        <Button
          label={t('rs.export')}
          accessibilityHint={t('rs.exportHint')}
          icon="share-outline"
          variant="secondary"
          disabled={disabled}
          action={share}
        />
      </Box>
    </Box>
  )
}

const AREA: Style = { maxWidth: 420, gap: 8 }
const useStyles = makeStyles(({ c }) => ({
  band: { backgroundColor: c.background },
}))
