/** The browser build is served by the service itself, so the page's own origin is the service's. */
export const defaultOrigin = (): string => globalThis.location?.origin || 'http://127.0.0.1';
