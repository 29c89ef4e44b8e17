export function serveBuild(folder: string, port?: number): Promise<{ url: string; stop(): Promise<void> }>
