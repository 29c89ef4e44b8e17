export function cachedBuild(name: 'switcher' | 'retail'): string
