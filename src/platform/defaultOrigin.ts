/** A host that can never answer, so that a build without a service fails plainly. */
export const defaultOrigin = (): string => 'https://service.pembra.invalid';
