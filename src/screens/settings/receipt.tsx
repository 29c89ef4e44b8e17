import { useMemo } from 'react'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { PaperPreview } from '../../print/paper/paper-page'
import { withTemplate } from '../../print/receipt/receipt-layout'
import { type ReceiptLayout, templateLayout } from '../../print/receipt/receipt-templates'
import { renderReceiptLines, shopFrom } from '../../print/receipt/render-receipt'
import { sampleReceiptData } from '../../print/receipt/sample-receipt'
import { useKeepChoice } from '../../settings/keep-choice'
import type { Style } from '../../theme/style'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { Box } from '../../ui/layout/box'
import { Scroller } from '../../ui/layout/scroller'
import { useLayout } from '../../ui/layout/use-layout'
import { Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { FooterCard, HeaderCard, StyleCard } from './_receipt/layout-cards'
import { useLayoutEditor } from './_receipt/layout-editor'
import { useReceiptTexts } from './_receipt/receipt-texts'
import { SectionCard } from './_receipt/section-card'
import { TemplateCards } from './_receipt/template-cards'

/** Shapes the receipt, with a made-up sale as its preview. Every change is kept at once. */
export function ReceiptLayoutScreen() {
  const t = useT()
  const settings = useAppStore((state) => state.settings)
  const hasRoomBeside = useLayout().width >= TWO_COLUMNS_FROM
  const editor = useLayoutEditor()
  const { layout } = editor
  const { keep, error } = useKeepChoice()
  const texts = useReceiptTexts(editor, keep)
  const sample = useMemo(
    () =>
      sampleReceiptData({
        shop: shopFrom(settings),
        tableAndQueue: hasFeature('tables') || hasFeature('queue'),
        orderType: hasFeature('orderType'),
      }),
    [settings],
  )
  const paper = useMemo(() => renderReceiptLines(sample, settings, layout), [sample, settings, layout])
  const failure = editor.error ?? error

  const Preview = hasRoomBeside ? Scroller : Box

  function applyTemplate(change: (layout: ReceiptLayout) => ReceiptLayout) {
    texts.saveUnsaved()
    editor.update((before) => {
      const next = change(before)
      texts.refill(next)
      return next
    })
  }

  return (
    <Screen scroll defer edges={['bottom']} footer={failure && <ErrorText text={failure} />}>
      <Box style={[COLUMN, hasRoomBeside && SIDE_BY_SIDE]}>
        <Preview style={[COLUMN, hasRoomBeside && IN_SIGHT]}>
          <SectionTitle
            title={t('rl.preview')}
            body={t('rl.paperNote', { mm: settings.paperWidthMm, cols: paper.width })}
          />
          <PaperPreview paper={paper} title={t('rl.preview')} />
        </Preview>
        <Box style={COLUMN}>
          <SectionTitle title={t('rl.templates')} body={t('rl.templatesBody')} />
          <TemplateCards
            layout={layout}
            sample={sample}
            onApply={(id) => applyTemplate((before) => withTemplate(before, id))}
          />
          {layout.template === 'kustom' && (
            <Button
              label={t('rl.reset', { name: t(`rl.t.${layout.base}`) })}
              variant="secondary"
              onPress={() => applyTemplate(({ base }) => templateLayout(base))}
            />
          )}
          <HeaderCard editor={editor} texts={texts} />
          <SectionTitle title={t('rl.sections')} body={t('rl.sectionsBody')} />
          {layout.sections.map((section) => (
            <SectionCard key={section.id} editor={editor} section={section} />
          ))}
          <FooterCard editor={editor} texts={texts} keep={keep} />
          <StyleCard editor={editor} />
        </Box>
      </Box>
    </Screen>
  )
}

const TWO_COLUMNS_FROM = 840

const COLUMN: Style = { gap: 16 }
const SIDE_BY_SIDE: Style = { display: 'grid', gridTemplateColumns: '384px minmax(0, 1fr)', gap: 32 }
// Stays beside the controls, so that each change is seen as it is made.
const IN_SIGHT: Style = {
  position: 'sticky',
  top: 16,
  paddingInline: 8,
  alignSelf: 'start',
  maxHeight: 'calc(100dvh - 112px)',
  overflowY: 'auto',
}
