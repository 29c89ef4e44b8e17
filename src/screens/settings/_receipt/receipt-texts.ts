/*
 * Holds what is typed in the receipt editor's text fields apart from what is stored, so that a
 * keystroke costs no write. Typing marks the field as unsaved and raises the unload guard; leaving
 * the field, or the page, clears both and stores the trimmed text. The name of the text decides
 * the way: names in LIMITS go into the layout through the editor, the others become a settings
 * patch for keep.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useAppStore } from '../../../core/shop/app-store'
import type { SettingsPatch } from '../../../core/shop/settings-store'
import { guardUnload } from '../../../platform/unload-guard'
import { editLayout, LIMITS } from '../../../print/receipt/receipt-layout'
import type { ReceiptLayout } from '../../../print/receipt/receipt-templates'
import type { LayoutEditor } from './layout-editor'

type LayoutText = keyof typeof LIMITS
type SettingText = 'receiptFooterTitle' | 'receiptFooterMessage' | 'receiptInfo'
type TextName = LayoutText | SettingText

export type ReceiptTexts = ReturnType<typeof useReceiptTexts>

/** The texts of the editor as they are typed. Each is stored, trimmed, when its field or the page is left. */
export function useReceiptTexts(editor: LayoutEditor, keep: (patch: SettingsPatch) => void) {
  const [typed, setTyped] = useState<Record<TextName, string>>(() => {
    const { receiptFooterTitle, receiptFooterMessage, receiptInfo } = useAppStore.getState().settings
    return { receiptFooterTitle, receiptFooterMessage, receiptInfo, ...textsOf(editor.layout) }
  })
  // One name is enough, because leaving a field saves it before the next one is typed in. It is a
  // ref since no drawing depends on it.
  const unsaved = useRef<TextName | null>(null)

  function save(name: TextName) {
    unsaved.current = null
    guardUnload('receipt', false)
    const text = typed[name].trim()
    if (!isLayoutText(name)) return keep({ [name]: text })
    // The comparison is made inside the step, against the layout as stored at that moment.
    // Returning the same object means no write, and a field merely visited does not turn a
    // template into the shop's own layout.
    editor.update((layout) =>
      textsOf(layout)[name] === text
        ? layout
        : editLayout(layout, ({ header, footer }) => {
            if (name === 'taxId' || name === 'topText') header[name] = text
            else footer[name] = text
          }),
    )
  }

  const saveUnsaved = () => void (unsaved.current && save(unsaved.current))
  // The system's Back closes the page without leaving the field.
  const saveLast = useEffectEvent(saveUnsaved)
  // The empty list makes the cleanup run on unmount only, and the effect event lets it see the
  // texts of the last render, not those of the first.
  useEffect(() => () => saveLast(), [])

  return {
    typed,
    saveUnsaved,
    // Typed texts do not follow the stored layout by themselves, so a layout replaced from outside
    // has to be passed in here. The three setting texts stay as typed.
    refill: (layout: ReceiptLayout) => setTyped((earlier) => ({ ...earlier, ...textsOf(layout) })),
    field: (name: TextName) => ({
      value: typed[name],
      onChangeText(text: string) {
        unsaved.current = name
        guardUnload('receipt', true)
        setTyped((earlier) => ({ ...earlier, [name]: text }))
      },
      onBlur: () => save(name),
      ...(isLayoutText(name) && { maxLength: LIMITS[name], hint: `${typed[name].length}/${LIMITS[name]}` }),
    }),
  }
}

const isLayoutText = (name: TextName): name is LayoutText => name in LIMITS

function textsOf({ header: { taxId, topText }, footer: { returnPolicy, social, qrText } }: ReceiptLayout) {
  return { taxId, topText, returnPolicy, social, qrText }
}
