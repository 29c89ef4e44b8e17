import { decodeText } from './text-encoding'

/** Null when the user picks nothing. Like every picker, it has to be called in answer to a tap. */
export async function pickTextFile(): Promise<{ name: string; text: string } | null> {
  const file = await pickFile({ accept: TEXT_TYPES })
  return file && { name: file.name, text: decodeText(await file.arrayBuffer()) }
}

export async function pickBinaryFile(): Promise<{ name: string; bytes: Uint8Array<ArrayBuffer> } | null> {
  const file = await pickFile()
  return file && { name: file.name, bytes: new Uint8Array(await file.arrayBuffer()) }
}

/** The file unread, for one that is large or a picture. `capture` opens a phone's camera instead. */
export function pickFile({ accept = '', capture = false } = {}): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    const finish = () => {
      input.remove()
      resolve(input.files?.[0] ?? null)
    }
    input.type = 'file'
    input.accept = accept
    input.hidden = true
    if (capture) input.setAttribute('capture', 'environment')
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    // Outside the document it may be collected while the picker is open, and then never answers.
    document.body.append(input)
    input.click()
  })
}

const TEXT_TYPES =
  '.csv,text/csv,text/comma-separated-values,application/csv,text/plain,application/vnd.ms-excel'
