declare global {
  var showSaveFilePicker: ((options: { suggestedName: string }) => Promise<FileSystemFileHandle>) | undefined
}

/** Hands on the place that a dialog was open for, or fails: then nothing is written. */
export type PlaceCheck = (place: Promise<FileSystemFileHandle>) => Promise<FileSystemFileHandle>

/** Opens only just after a tap. A dialog that the user closes ends in an `AbortError`. */
export async function saveThroughDialog(file: File, check: PlaceCheck): Promise<void> {
  if (!globalThis.showSaveFilePicker) throw new Error('This browser has no dialog for saving')
  const handle = await check(globalThis.showSaveFilePicker({ suggestedName: file.name }))
  try {
    await file.stream().pipeTo(await handle.createWritable())
  } catch (cause) {
    // A write that the system aborts must not pass for a dialog that the user closed.
    throw new Error('The file could not be written', { cause })
  }
}
