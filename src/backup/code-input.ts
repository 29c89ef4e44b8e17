/** For a field that takes the backup code: no keyboard may correct it, and no browser remember it. */
export const CODE_INPUT = {
  autoCapitalize: 'none',
  autoCorrect: 'off',
  autoComplete: 'off',
  spellCheck: false,
  enterKeyHint: 'done',
} as const
