/**
 * Types the policy for TypeScript: one string, its directives joined by semicolons.
 */
export const CONTENT_POLICY: string
