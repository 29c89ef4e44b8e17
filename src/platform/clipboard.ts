/** Rejects when the system refuses, as it may without a press: say "copied" only afterwards. */
export async function copyText(text: string): Promise<void> {
  await navigator.clipboard.writeText(text)
}
