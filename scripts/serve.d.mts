/*
 * Types `serveBuild` for TypeScript callers; when `answer` returns true, it has dealt with the
 * request itself.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'

export function serveBuild(
  folder: string,
  port?: number,
  options?: { address?: string; answer?(request: IncomingMessage, response: ServerResponse): boolean },
): Promise<{ url: string; stop(): Promise<void> }>
