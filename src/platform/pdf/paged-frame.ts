/** An A4 page in whole CSS pixels, so that no rounding adds up from page to page. */
export const PAGE = { width: 794, height: 1123 }

const DEFAULT_MARGIN = '12mm'
const STYLE_ELEMENT = /<style[^>]*>([\s\S]*?)<\/style>/gi

/** Lays the page out in a hidden frame that runs no script. Its sheets stand side by side, `PAGE.width` apart. */
export function withPagedFrame<Result>(
  html: string,
  read: (page: Document) => Promise<Result>,
): Promise<Result> {
  return withFrame(html, (view, sheet) => {
    cutIntoColumns(sheet, view)
    return read(view.document)
  })
}

/** Offers the page to the system's print dialog, and ends when that is closed. */
export function printPage(html: string): Promise<void> {
  return withFrame(html, async (view) => {
    await Promise.all(Array.from(view.document.images, (image) => image.decode()))
    view.print()
  })
}

async function withFrame<Result>(
  html: string,
  use: (view: Window & typeof globalThis, sheet: CSSStyleSheet) => Promise<Result>,
): Promise<Result> {
  const frame = document.createElement('iframe')
  frame.sandbox.add('allow-same-origin', 'allow-modals')
  frame.inert = true
  Object.assign(frame.style, {
    position: 'fixed',
    top: '0',
    left: '0',
    width: `${PAGE.width}px`,
    height: `${PAGE.height}px`,
    border: '0',
    visibility: 'hidden',
  })
  document.body.append(frame)
  try {
    const page = frame.contentDocument
    if (!page?.defaultView) throw new Error('The frame for the page did not open')
    // The content policy blocks style elements here too; a constructed sheet passes.
    page.open()
    page.write(html.replace(STYLE_ELEMENT, ''))
    page.close()
    const sheet = new page.defaultView.CSSStyleSheet()
    sheet.replaceSync(Array.from(html.matchAll(STYLE_ELEMENT), ([, css]) => css).join('\n'))
    page.adoptedStyleSheets = [sheet]
    return await use(page.defaultView, sheet)
  } finally {
    frame.remove()
  }
}

/** Only a print has pages, but columns of their size break at the same places. */
function cutIntoColumns(sheet: CSSStyleSheet, view: typeof globalThis): void {
  const rules = [...sheet.cssRules]
  for (const { style } of rules.filter((rule) => rule instanceof view.CSSStyleRule)) {
    if (style.breakAfter === 'page') style.breakAfter = 'column'
    if (style.breakBefore === 'page') style.breakBefore = 'column'
  }
  const asked = rules.find((rule) => rule instanceof view.CSSPageRule)?.style
  const margin = (side: string) => asked?.getPropertyValue(`margin-${side}`) || DEFAULT_MARGIN
  sheet.insertRule(
    `:root {
      box-sizing: border-box;
      width: ${PAGE.width}px;
      height: ${PAGE.height}px;
      padding: ${['top', 'right', 'bottom', 'left'].map(margin).join(' ')};
      column-width: ${PAGE.width}px;
      column-gap: calc(${margin('left')} + ${margin('right')});
      column-fill: auto;
      overflow: hidden;
      text-size-adjust: none;
    }`,
    rules.length,
  )
}
