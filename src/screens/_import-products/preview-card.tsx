/*
 * Shows what a chosen file would do before anything is imported: how many rows are ready, which
 * columns are ignored, which lines have problems, and which products would be renamed, added or
 * get another stock. The number of usable rows steers the card: with none, it turns to the danger
 * look and offers no import, just the way out. Problems do not block the import as long as some
 * rows are usable.
 */
import { fieldLabel } from '../../catalog/csv/import-field-label'
import type { ImportPreview } from '../../catalog/csv/import-products'
import type { ImportProblem } from '../../catalog/csv/product-csv-reader'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import type { Action } from '../../ui/controls/use-action'
import { Notice } from '../../ui/feedback/notice'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { bringIntoView } from '../../ui/layout/bring-into-view'
import { AppText } from '../../ui/text/app-text'

export interface Preview extends ImportPreview {
  /**
   * The name of the chosen file, not of a product.
   */
  name: string
}

interface PreviewCardProps {
  preview: Preview
  run: Action
  onCancel: () => void
}

/** What a chosen file would bring in, and what is wrong with it. */
export function PreviewCard({ preview, run, onCancel }: PreviewCardProps) {
  const t = useT()
  const { name, rows, problems, ignored, stockChanges, renamed, added } = preview
  // The first renamed product stands as the example in the warning, beside the count of them all.
  // With none renamed it is undefined, and that also hides the warning.
  const [example] = renamed
  // A few new products are all named; of a whole assortment some are enough.
  const names = added.slice(0, added.length > LISTED ? 3 : LISTED).join(', ')
  const count = rows.length
  // `bringIntoView` is handed over as the ref itself. It is the same function at each render, so
  // React calls it when the card is mounted and does not scroll again on every redraw.
  return (
    <Box ref={bringIntoView}>
      <Card outline={count > 0 ? 'accent' : 'danger'}>
        <AppText variant="caption" tone="secondary">
          {t('import.fileName', { name })}
        </AppText>
        {count > 0 ? (
          <StatusChip tone="success" icon="checkmark" label={t('import.ready', { count })} />
        ) : (
          <StatusChip tone="danger" icon="close" label={t('import.nothingToImport')} />
        )}
        {ignored.length > 0 && (
          <AppText variant="caption" tone="secondary">
            {t('polish.import.ignored', { columns: ignored.join(', ') })}
          </AppText>
        )}
        {problems.length > 0 && <Problems problems={problems} />}
        {example && (
          <Notice tone="warning" text={t('import.renamed', { count: renamed.length, ...example })} />
        )}
        {added.length > 0 && <Notice text={t('import.added', { count: added.length, names })} />}
        {stockChanges > 0 && (
          <Notice tone="warning" text={t('import.stockChanges', { count: stockChanges })} />
        )}
        {count > 0 && <Button label={t('import.run', { count })} action={run} />}
        {/* A run cannot be called off, so the button must not seem to do that. */}
        <Button label={t('common.cancel')} variant="ghost" disabled={run.busy} onPress={onCancel} />
      </Card>
    </Box>
  )
}

/**
 * Lists the first problems and sums up the rest in one line. The line in the file is the key, so
 * each line may occur once, with its faulty fields gathered in `fields`. A row without a name gets
 * a dash, so the sentence still reads.
 */
function Problems({ problems }: { problems: readonly ImportProblem[] }) {
  const t = useT()
  return (
    <Box style={LINES}>
      <AppText variant="label" tone="danger">
        {t('import.problems', { count: problems.length })}
      </AppText>
      {problems.slice(0, LISTED).map(({ line, name, fields }) => (
        <AppText key={line} variant="caption" tone="secondary">
          {t('import.problemLine', {
            line,
            name: name || '—',
            fields: fields.map((field) => fieldLabel(t, field)).join(', '),
          })}
        </AppText>
      ))}
      {problems.length > LISTED && (
        <AppText variant="caption" tone="muted">
          {t('import.moreProblems', { count: problems.length - LISTED })}
        </AppText>
      )}
    </Box>
  )
}

/**
 * Limits both lists, in different ways. Six new products are all named, but of seven just the
 * first three are. Of nine problems six are shown, and the last line counts the other 3.
 */
const LISTED = 6
const LINES: Style = { gap: 4 }
