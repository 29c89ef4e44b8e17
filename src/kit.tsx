/*
 * Draws the gallery of interface parts with the chart and report samples. Rendering waits for the
 * fonts and both languages, since texts are looked up synchronously while drawing.
 */
import { createRoot } from 'react-dom/client'
import { loadTexts } from './i18n/translate'
import { ChartSamples } from './reports/gallery/chart-samples'
import { ReportSample } from './reports/gallery/report-sample'
import { loadFonts } from './theme/font-faces'
import { KitGallery } from './ui/gallery/kit-gallery'

await Promise.all([loadFonts(), loadTexts('id'), loadTexts('en')])

const root = document.getElementById('root')
if (root)
  createRoot(root).render(
    <KitGallery
      more={[
        ['charts', ChartSamples],
        ['report', ReportSample],
      ]}
    />,
  )
